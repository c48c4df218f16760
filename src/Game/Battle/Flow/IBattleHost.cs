namespace HammerHatch.Battle;

/// <summary>The game around the battles: it owns the pages, and knows whether the player is at home or fighting.</summary>
public interface IBattleHost
{
    /// <summary>Takes the player to the battle that waits in <see cref="BattleEntryService"/>.</summary>
    void GoToBattle();

    /// <summary>Brings him home. Whoever is there already gets back the world that was torn down.</summary>
    void GoHome();
}
