/*
 * Compares two snapshots of the game's static fields: one of a fresh player, one after a long play
 * and a reset. The long play taps through the shop, pets, mounts, spells and several battles, so
 * that many subjects have something to forget. Statics turns each field into a short text, and
 * both snapshots are taken at the same moment of the story, which WaitForTheStory finds.
 * Differences are reported by field name, except for the names in Caches and for numbers that
 * IsCounter recognises.
 */
using System.Collections;
using System.Reflection;
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Engine.Assets;
using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Mounts;
using HammerHatch.Play.Tests.Home;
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

    /// <summary>
    /// The order matters: the first snapshot comes before the player has done anything, the second
    /// after the reset has led back to the same scene.
    /// </summary>
    [Fact]
    public void AResetLeavesNothingOfTheLastPlayer()
    {
        using var game = new PlayedGame();
        WaitForTheStory(game);
        Dictionary<string, string> before = Statics();

        // The same player, many stages later.
        GameReloader.Restart();
        // Both waits are needed. The old user data is still there at first and would satisfy the
        // second wait at once.
        game.Run(() => GameData.userData == null);
        game.Run(() => GameData.userData != null);
        game.ToHome(static () =>
        {
            UserDataManager.entries["SequenceTask"].resetter();
            CampaignSystem.userdata.completedLevelCount = 45;
            CampaignSystem.userdata.hasCompletedFirstDefeat = true;
        });
        // The helpers below share this one home and go on from the screen where the last one
        // stopped, so each has to close what it opened.
        var home = new HomeGame(game);
        foreach (string item in (string[])[ItemConstant.CURRENCY_HAMMER, ItemConstant.CURRENCY_GEM, ItemConstant.TOKEN_GACHA, ItemConstant.TOKEN_MOUNT, ItemConstant.TOKEN_SPELL])
            ItemControl.GainItem(item, 1000);
        BuyABundle(home);
        HatchAnEgg(home);
        BuyAMount(home);
        LearnTunes(home);
        RunAnErrand(home);
        StealLunch(home);
        ClimbTheLadder(home);
        Fight(home);
        home.TakeResult();
        // The next fight may start only when the last battle is over and home is back.
        game.Run(() => !BattleData.isBattleRunning && game.Program.IsHome);
        home.Hand.Wait(60);
        // This battle is left running, so the reset also has to clear away a fight in progress.
        Fight(home);
        home.Hand.Wait(300);
        GameReloader.ResetUserData();
        // Waits until the old home is gone; otherwise the wait for the story could be met by the
        // home of the last player.
        game.Run(() => !game.Program.IsHome);
        WaitForTheStory(game);

        Dictionary<string, string> after = Statics();
        // The union of names also catches a field that is in one snapshot only: its missing value
        // reads as null and differs from any text. Sorting keeps the report the same from run to
        // run.
        string[] leftovers = [.. before.Keys.Union(after.Keys)
            .Where(name => before.GetValueOrDefault(name) != after.GetValueOrDefault(name) && !Caches.Contains(name) && !IsCounter(name, after))
            .Select(name => $"{name}: {before.GetValueOrDefault(name)}, then {after.GetValueOrDefault(name)}").Order(StringComparer.Ordinal)];
        Assert.True(leftovers.Length == 0, "What a restart does not forget:\n" + string.Join('\n', leftovers));
    }

    /// <summary>
    /// The value must be a whole number and the name must end in one of the words, in any case. A
    /// field isValid ends in "id" too, but True is no number, so it is still compared.
    /// </summary>
    private static bool IsCounter(string name, Dictionary<string, string> values) =>
        long.TryParse(values.GetValueOrDefault(name), out _) && Array.Exists(Counters, ending => name.EndsWith(ending, StringComparison.OrdinalIgnoreCase));

    /// <summary>A new player stands in the lobby and somebody speaks to him.</summary>
    private static void WaitForTheStory(PlayedGame game)
    {
        // Both snapshots go through this wait, and the fixed frames after it let the scene settle
        // to the same point.
        game.Run(() => game.Program.IsHome && game.Hand.Shows("ui_plot/tap"));
        game.Hand.Wait(230);
    }

    private static void BuyABundle(HomeGame home)
    {
        home.Tap("tab_shop");
        home.Tap("daily_1/btn_buy");
        Pay(home);
    }

    private static void HatchAnEgg(HomeGame home)
    {
        // Opened directly, not by a tap, so this step does not depend on which tab the shop left
        // open.
        GrowControl.Open(GrowViewType.Pet);
        home.Hand.Wait(60);
        home.Tap("btn_find_eggs", 60);
        home.Tap("btn_summon_x1");
        Take(home);
        GoBack(home);
        // He lays it into the nest, pays for the warmth, and takes out who hatches.
        foreach (string button in (string[])["btn_nest_0", "btn_hatch", "btn_nest_0", "btn_skip", "btn_hatch"]) home.Tap(button, 60);
        Take(home);
        // Looked up through the tutorial's targets. The lookup must find it, so the hatched pet
        // has to be taken before this step.
        home.Hand.Click(TutorialButtonTarget.Find("btn_pet_recommended_unequipped")!.Object);
        home.Hand.Wait(60);
        home.Tap("btn_formation", 60);
        GoBack(home);
    }

    private static void BuyAMount(HomeGame home)
    {
        UIMount.Open();
        home.Hand.Wait(60);
        home.Tap("btn_summon");
        Take(home);
        // Two things are bought here: a summon, which the tokens given earlier pay for, and the
        // promotion, which goes through Pay.
        home.Tap("btn_promo/button", 60);
        home.Tap("btn_buy", 60);
        Pay(home);
        GoBack(home);
    }

    private static void LearnTunes(HomeGame home)
    {
        home.Tap("tab_grow");
        home.Tap("tab_spell");
        home.Tap("btn_summon_x5");
        Take(home);
        home.Tap("tunes/list/content/cell", 60);
        home.Tap("btn_equip", 60);
        GoBack(home);
    }

    private static void RunAnErrand(HomeGame home)
    {
        home.Tap("tab_rush", 60);
        home.Tap("dungeon_pet/btn_knock", 60);
        Win(home, "popup_dungeon_info/body/panel/btn_play");
    }

    private static void StealLunch(HomeGame home)
    {
        home.Tap("tab_lobby", 60);
        Win(home, "feature_entrance_plunder/button");
        // The result has been taken and home is back, but the button to open the loot may take
        // some frames until it can be reached.
        home.Game.Run(() => home.Hand.Reaches("btn_open"));
        home.Tap("btn_open", 240);
        // A click at a bare point of the screen instead of a named button.
        home.Hand.Click(new Vector2(540, 300));
        home.Hand.Wait(30);
    }

    private static void ClimbTheLadder(HomeGame home)
    {
        home.Tap("feature_entrance_feature_arena/button", 90);
        home.Tap("btn_start", 10);
        // The list of rivals is not there at once, so the fixed wait of ten frames is followed by
        // a wait for the button itself.
        home.Game.Run(() => home.Shows("btn_challenge"));
        home.Tap("btn_challenge", 60);
        Win(home, "rival/btn_challenge");
        GoBack(home);
    }

    private static void GoBack(HomeGame home)
    {
        // Types no text, only the escape key; the wait gives the view time to close before the
        // next tap.
        home.Hand.Type("", InputKeys.Escape);
        home.Hand.Wait(60);
    }

    /// <summary>Agrees to pretend, then takes what has come.</summary>
    private static void Pay(HomeGame home)
    {
        home.Tap("btn_pretend");
        Take(home);
    }

    private static void Take(HomeGame home)
    {
        // What was bought or drawn may arrive after any number of frames, so it is waited for
        // before the fixed delay.
        home.Game.Run(() => home.Shows("btn_take"));
        home.Hand.Wait(60);
        home.Tap("btn_take", 90);
    }

    /// <summary>
    /// Enters a battle by the given button and ends it as a victory without playing it out. The
    /// fight must have reached FightRun before it is ended, and the method returns only when home
    /// is back, so the next step finds its buttons.
    /// </summary>
    private static void Win(HomeGame home, string entrance)
    {
        home.Game.Run(() => home.Hand.Reaches(entrance));
        home.Hand.Click(entrance);
        home.Game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
        home.Hand.Wait(60);
        BattleSystem.Instance.OnBattleEnd(BattleEndResultType.CloseCallVictory);
        home.TakeResult();
        home.Game.Run(() => home.Game.Program.IsHome);
        home.Hand.Wait(90);
    }

    /// <summary>
    /// Returns while the battle still runs; the caller has to end it or leave it to the reset.
    /// </summary>
    private static void Fight(HomeGame home)
    {
        home.Game.Run(() => home.Hand.Reaches("btn_fight"));
        home.Hand.Click("btn_fight");
        home.Game.Run(() => BattleData.isBattleRunning);
    }

    /// <summary>
    /// Constants are left out because they cannot change, and open generic types because their
    /// fields have no value to read. Reading a field also initialises its type, so a type first
    /// used during the play does not differ for that reason alone. The leading "HammerHatch." is
    /// cut from the keys, and the names in Caches have to be written in that form.
    /// </summary>
    private static Dictionary<string, string> Statics()
    {
        var all = new Dictionary<string, string>(StringComparer.Ordinal);
        foreach (Type type in typeof(GameData).Assembly.GetTypes().Where(type => !type.ContainsGenericParameters && !type.Name.StartsWith('<')))
            foreach (FieldInfo field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (!field.IsLiteral) all[$"{type.FullName!["HammerHatch.".Length..]}.{NameOf(field)}"] = Describe(field.GetValue(null));
        return all;
    }

    /// <summary>
    /// The field behind an automatic property has the property's name in angle brackets. Only that
    /// name is kept, so Caches and Counters can be matched against it.
    /// </summary>
    private static string NameOf(FieldInfo field) => field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name;

    /// <summary>
    /// Describes by kind and size: a collection by its count, a delegate by its number of
    /// listeners, a row by its name. For other objects only null or not null counts, since a new
    /// player may well get a new object of the same kind.
    /// </summary>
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
