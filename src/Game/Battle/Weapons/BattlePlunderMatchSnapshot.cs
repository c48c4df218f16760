namespace HammerHatch.Battle.Weapons;

/// <summary>Both sides of a duel against another player's hero. Nobody sets one up yet.</summary>
public sealed class BattlePlunderMatchSnapshot
{
    public BattlePlunderMatchSnapshot Clone() => new();
}
