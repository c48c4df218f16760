using System.Collections;
using System.Reflection;
using HammerHatch.Battle;
using HammerHatch.Engine.Assets;
using HammerHatch.Start;

namespace HammerHatch.Play.Tests.Start;

/// <summary>
/// What a player did must not reach the next one through static state. All static fields of the game are compared: those of a new
/// player, and those of a new player after battles and a reset. A subject forgets its own in its module's Reset.
/// </summary>
public sealed class StaticLeftoverTests
{
    /// <summary>What the program has loaded or learned by now; nothing that a player did.</summary>
    private static readonly string[] Caches =
    [
        "Assets.GameAsset._audioHandles", "Assets.GameAsset._prefabHandles", "Assets.GameAsset._spriteHandles", "Core.EventManager._bufferPool",
        "Core.RuntimeTimeStartupState.InitialTimestamp", "Core.SaveText.spare", "Ui.KitArt.Known",
    ];

    /// <summary>Numbers of these names only go up, so that what began under an older one can tell that it is over.</summary>
    private static readonly string[] Counters = ["Version", "Frame", "Session", "Ticket", "Id"];

    [Fact]
    public void AResetLeavesNothingOfTheLastPlayer()
    {
        using var game = new PlayedGame();
        WaitForTheStory(game);
        Dictionary<string, string> before = Statics();

        // The same player without the story, which has no place here.
        GameReloader.Restart();
        game.Run(() => !game.Program.IsHome);
        game.Run(() => GameData.userData != null);
        UserDataManager.entries["SequenceTask"].resetter();
        game.Run(() => game.Program.IsHome);
        ItemControl.GainItem(ItemConstant.CURRENCY_HAMMER, 20);
        Fight(game);
        game.Run(() => game.Hand.Shows("btn_claim") || game.Hand.Shows("btn_confirm"));
        game.Hand.Wait(30);
        game.Hand.Click(game.Hand.Shows("btn_claim") ? "btn_claim" : "btn_confirm");
        game.Run(() => !BattleData.isBattleRunning && game.Program.IsHome);
        game.Hand.Wait(60);
        Fight(game);
        game.Hand.Wait(300);
        GameReloader.ResetUserData();
        game.Run(() => !game.Program.IsHome);
        WaitForTheStory(game);

        Dictionary<string, string> after = Statics();
        string[] leftovers = [.. before.Keys.Union(after.Keys)
            .Where(name => before.GetValueOrDefault(name) != after.GetValueOrDefault(name) && !Caches.Contains(name) && !IsCounter(name, after))
            .Select(name => $"{name}: {before.GetValueOrDefault(name)}, then {after.GetValueOrDefault(name)}").Order(StringComparer.Ordinal)];
        Assert.True(leftovers.Length == 0, "What a restart does not forget:\n" + string.Join('\n', leftovers));
    }

    private static bool IsCounter(string name, Dictionary<string, string> values) =>
        long.TryParse(values.GetValueOrDefault(name), out _) && Array.Exists(Counters, ending => name.EndsWith(ending, StringComparison.OrdinalIgnoreCase));

    /// <summary>A new player stands in the lobby and somebody speaks to him.</summary>
    private static void WaitForTheStory(PlayedGame game)
    {
        game.Run(() => game.Program.IsHome && game.Hand.Shows("ui_plot/tap"));
        game.Hand.Wait(230);
    }

    private static void Fight(PlayedGame game)
    {
        game.Run(() => game.Hand.Reaches("btn_fight"));
        game.Hand.Click("btn_fight");
        game.Run(() => BattleData.isBattleRunning);
    }

    private static Dictionary<string, string> Statics()
    {
        var all = new Dictionary<string, string>(StringComparer.Ordinal);
        foreach (Type type in typeof(GameData).Assembly.GetTypes().Where(type => !type.ContainsGenericParameters && !type.Name.StartsWith('<')))
            foreach (FieldInfo field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (!field.IsLiteral) all[$"{type.FullName!["HammerHatch.".Length..]}.{NameOf(field)}"] = Describe(field.GetValue(null));
        return all;
    }

    private static string NameOf(FieldInfo field) => field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name;

    private static string Describe(object? value) => value switch
    {
        null => "null",
        string text => $"'{text}'",
        ICollection collection => $"{collection.Count} entries",
        Delegate listeners => $"{listeners.GetInvocationList().Length} listeners",
        DataAsset row => row.Name,
        _ when value.GetType().IsPrimitive || value.GetType().IsEnum => value.ToString()!,
        _ => "an object",
    };
}
