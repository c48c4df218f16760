/*
 * Sets up shots of a hero in company. The base class has Friends.Join bring the pets and the mount
 * first and only then runs the delegate that a subclass hands to its constructor, so a subclass is
 * no more than a name and the steps that lead to its screen.
 */
using HammerHatch.Battle;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>Somewhere with three pets and a ridden mount. Behind the name stands which mount, or "none".</summary>
internal abstract class FriendsPlace(string name, Action<ShotGame> go) : IShotPlace
{
    public string Name => "friends-" + name;

    public int Progress => 50;

    // What stands behind the name is no level.
    public int ProgressFor(string[] args) => Progress;

    public float BestMoment(string[] args) => name == "battle" ? 3 : 0.5f;

    public void Go(ShotGame game, string[] args)
    {
        string mount = args.FirstOrDefault("mount_001");
        // No argument means mount_001; the word "none" becomes null, and any other word is passed
        // on as it is.
        Friends.Join(game, mount == "none" ? null : mount);
        go(game);
    }
}

internal sealed class FriendsLobbyPlace() : FriendsPlace("lobby", static _ => { });

internal sealed class FriendsAnvilPlace() : FriendsPlace("anvil", static game => GearStock.GoToAnvil(game));

internal sealed class FriendsBattlePlace() : FriendsPlace("battle", static game =>
{
    Crowd.Fight(game);
    Crowd.Besiege(game, count: 3, health: 400);
});

internal sealed class FriendsResultPlace() : FriendsPlace("result", static game =>
{
    Crowd.Fight(game);
    /// <summary>
    /// Declares the victory at once instead of waiting for the fight to be won; either button may
    /// then show, so the wait accepts both.
    /// </summary>
    BattleSystem.Instance.OnBattleEnd(BattleEndResultType.CloseCallVictory);
    game.Until(() => game.Shows("btn_confirm") || game.Shows("btn_claim"), "the battle is won");
    game.Wait(1);
});
