using HammerHatch.Battle;
using HammerHatch.Engine.Desktop.Window;
using HammerHatch.Workbench.Shot;

namespace HammerHatch.Workbench.Bench;

/// <summary>
/// The game of a player who has everything: the lobby with all marks lit, then a fight with three pets, a mount and three tunes against a
/// crowd. Both without a window and in one, there with what the graphics driver does.
/// </summary>
internal static class RichBench
{
    private const int Enemies = 20;

    /// <summary>Milliseconds of a frame with its painting, on a machine on which the reference takes one.</summary>
    private const double PaintingBudget = 6;

    public static bool Run()
    {
        Log.ToConsole = false;
        using var game = new ShotGame(Riches.Progress);
        Riches.Give(game);
        bool good = Measure(game, "rich_lobby");
        Crowd.Fight(game, health: 1e6f, damage: 0.01f);
        Crowd.Besiege(game, Enemies, health: 1e6f);
        good &= Measure(game, "rich_fight");
        Console.WriteLine($"rich_fight_pets {BattlePetControl.CurrentPets.Count} pets");
        Console.WriteLine($"rich_fight_tunes {BattleSpellSystem.RuntimeStates.Count} tunes");
        return good;
    }

    private static bool Measure(ShotGame game, string name)
    {
        bool good = FrameMeter.Measure(name, 3000, 1200, game.Program.Runtime, null);
        using DesktopWindow? window = FrameMeter.OpenWindow(name, game.Program.Runtime);
        return window != null && FrameMeter.Measure(name + "_window", 300, 300, game.Program.Runtime, window, paintingBudget: PaintingBudget) && good;
    }
}
