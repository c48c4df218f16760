/*
 * Shows the page of tunes, the sheet of a single tune and the result of a summon. Songbook holds
 * the player that they share: Write builds his record, and Open stores it, unlocks the page and
 * opens it. The places call Open first and then act on the page. StatsPlace and Riches use Write
 * alone, without opening anything.
 */
using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Spells;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>Somebody who has hummed for some weeks.</summary>
internal static class Songbook
{
    /// <summary>
    /// Copies becomes the entry's experience: ("0002", 5, 3) is written as battle_spell_0002 at
    /// level 5 with experience 3.
    /// </summary>
    private static readonly (string Code, int Level, int Copies)[] Learned =
    [
        ("1001", 2, 1), ("0001", 6, 1), ("0002", 5, 3), ("0003", 4, 2), ("1004", 1, 1), ("0004", 4, 1), ("0005", 3, 1), ("0006", 3, 0), ("1002", 1, 0), ("1005", 1, 0), ("1003", 1, 0),
    ];

    /// <summary>
    /// Builds a new record at every call, so a caller such as Riches can change its equipped tunes
    /// without touching another's.
    /// </summary>
    public static UserSpell Write() => new()
    {
        summonLevel = 6,
        summonExperience = 15,
        ownedSpells = [.. Learned.Select(tune => new UserSpellEntry { spellName = "battle_spell_" + tune.Code, level = tune.Level, experience = tune.Copies })],
        equippedSpellNames = ["battle_spell_1001", "battle_spell_0001"],
    };

    public static void Open(ShotGame game)
    {
        GrowSpellSystem.SetUserData(Write());
        ItemControl.GainItem(ItemConstant.TOKEN_SPELL, 140);
        foreach (string feature in new[] { GrowNavigationSystem.FeatureName, GrowSpellSystem.FeatureName }) AllFeature.Find(feature)!.unlockConditionType = FeatureUnlockConditionType.None;
        // The lifted conditions need not take effect at once, so the game runs until the feature
        // has its action; only then is the page opened.
        game.Until(() => FeatureUtility.HasFeatureAction(GrowNavigationSystem.FeatureName), "the page stands");
        GrowControl.Open(GrowViewType.Spell);
        game.Wait(1.5f);
    }
}

internal sealed class SpellsPlace : IShotPlace
{
    public string Name => "spells";

    public int Progress => 25;

    /// <param name="game">The game.</param>
    /// <param name="args">"best": he has just picked the best.</param>
    public void Go(ShotGame game, string[] args)
    {
        Songbook.Open(game);
        // Nothing is waited for after the tap, so the time of the picture counts from it.
        if (args.Contains("best")) game.Tap("btn_auto_equip");
    }
}

internal sealed class SpellDetailPlace : IShotPlace
{
    public string Name => "spell-detail";

    public int Progress => 25;

    public string? Popup => GrowSpellViewInfo.Address;

    /// <param name="game">The game.</param>
    /// <param name="args">Number of the tune, "0002" for Warm Milk; "playing" for the moment at which its effect shows, "improved" for one level more.</param>
    public void Go(ShotGame game, string[] args)
    {
        Songbook.Open(game);
        // The first word made of digits is the tune, wherever it stands: "playing 0003" gives
        // battle_spell_0003.
        string name = "battle_spell_" + (Array.Find(args, static word => word.All(char.IsAsciiDigit)) ?? "0002");
        // Makes sure of tunes that Songbook does not list, such as 2001. They are not equipped, so
        // the two chosen ones stay.
        GrowSpellSystem.Instance.TryGrantSpell(name, equipIfPossible: false);
        PopupControl.OpenInternal(new GrowSpellInfoArgs { spellName = name });
        game.Until(() => PopupControl.HasActivePopup, "the tune opens");
        // A hundredth of a second keeps close to the opening for "playing"; otherwise six seconds
        // pass first.
        game.Wait(args.Contains("playing") ? 0.01f : 6);
        if (!args.Contains("improved")) return;
        // The experience must come before the tap on btn_upgrade, which uses it for the next
        // level.
        GrowSpellSystem.Instance.TryAddExperience(name, 10);
        game.Tap("btn_upgrade");
    }
}

/// <summary>Five new tunes.</summary>
internal sealed class SpellSummonPlace : IShotPlace
{
    public string Name => "spell-summon";

    public int Progress => 25;

    public void Go(ShotGame game, string[] args)
    {
        Songbook.Open(game);
        game.Tap("btn_summon_x5");
        // The summon is answered by a popup, so the game runs until one is active.
        game.Until(() => PopupControl.HasActivePopup, "the tunes are shown");
        game.Wait(1.5f);
    }
}
