namespace HammerHatch.Battle;

/// <summary>Opens the page from which a battle was begun. The way home ends in the lobby already.</summary>
public static class BattleReturnRouter
{
    private static readonly Dictionary<BattleReturnDestination, Action> pages = [];

    public static void Register(BattleReturnDestination destination, Action open) => pages[destination] = open;

    public static void Open(BattleReturnDestination destination) => pages.GetValueOrDefault(destination)?.Invoke();
}
