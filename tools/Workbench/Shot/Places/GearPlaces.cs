/*
 * Brings the game to the anvil and the pages around it. GearStock writes gear straight into the
 * player's record, and the places build on that: those that want a filled bag or an offered piece
 * go through GoToAnvil or Offer, then press on to the bag, merging, rarity or a comparison.
 * GearWaitingPlace, GearEmptyPlace and GearClosedPlace open the feature themselves. State has to
 * be written before a page opens, so that the page is built from it.
 */
using HammerHatch.Gear;
using HammerHatch.Guide;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>What somebody has at the anvil after a day or two.</summary>
internal static class GearStock
{
    /// <summary>Levels after which somebody has forged a piece for each place.</summary>
    private const int LevelsWonUntilDressed = 7;

    /// <summary>Levels after which nothing common is left of it.</summary>
    private const int LevelsWonUntilFine = 60;

    /// <summary>
    /// Names stand without the prefix "battle_gear_", which Add puts on. One row for each place on
    /// the body, since a second piece of a kind would contend for the same place in Dress.
    /// </summary>
    private static readonly (string Name, Rarity Rarity, int Level)[] Worn =
    [
        ("weapon_b_0001", Rarity.Uncommon, 22), ("helmet_0001", Rarity.Uncommon, 13), ("armor_0001", Rarity.Common, 41), ("ring_0001", Rarity.Common, 38), ("necklace_0002", Rarity.Rare, 2),
    ];

    /// <summary>The same after some weeks.</summary>
    private static readonly (string Name, Rarity Rarity, int Level)[] WornLater =
    [
        ("weapon_b_0002", Rarity.Rare, 34), ("helmet_0002", Rarity.Rare, 31), ("armor_0002", Rarity.Rare, 36), ("ring_0002", Rarity.Rare, 30), ("necklace_0002", Rarity.Epic, 28),
    ];

    /// <summary>
    /// The order counts, because Fill picks rows by index: 0 and 7 (weapon_d_0002 and
    /// weapon_a_0001) are marked new, 1 and 12 (the uncommon helmet and the common armor of level
    /// 33) are locked. A row put in between moves those marks to other pieces.
    /// </summary>
    private static readonly (string Name, Rarity Rarity, int Level)[] Stored =
    [
        ("weapon_d_0002", Rarity.Rare, 1), ("helmet_0001", Rarity.Uncommon, 9), ("necklace_0001", Rarity.Uncommon, 7), ("weapon_c_0001", Rarity.Uncommon, 4), ("ring_0001", Rarity.Uncommon, 6),
        ("armor_0001", Rarity.Uncommon, 2), ("weapon_b_0001", Rarity.Common, 40), ("weapon_a_0001", Rarity.Common, 41), ("helmet_0001", Rarity.Common, 37), ("ring_0001", Rarity.Common, 35),
        ("necklace_0001", Rarity.Common, 34), ("weapon_f_0001", Rarity.Common, 34), ("armor_0001", Rarity.Common, 33), ("weapon_e_0001", Rarity.Common, 31), ("helmet_0001", Rarity.Common, 30),
        ("ring_0001", Rarity.Common, 29), ("weapon_d_0001", Rarity.Common, 28), ("necklace_0001", Rarity.Common, 26), ("armor_0001", Rarity.Common, 25), ("weapon_b_0001", Rarity.Common, 22),
    ];

    /// <summary>Whoever has come so far does not walk about bareheaded, and whom he meets wears as much as he does.</summary>
    public static void Dress(int levelsWon)
    {
        // Up to 6 levels won the record stays untouched; 7 to 59 give Worn, 60 and more WornLater.
        if (levelsWon < LevelsWonUntilDressed) return;
        UserGear record = GearSystem.userdata;
        // Both are set before the pieces go on, so that the record already counts the starter
        // forges as granted and the sequence for a complete loadout as queued when TryEquipGear
        // runs.
        record.starterForgeGrantedTypeMask = UserGear.StarterForgeGuaranteeAllTypeMask;
        record.hasQueuedStarterLoadoutCompleteSequence = true;
        foreach ((string name, Rarity rarity, int level) in levelsWon < LevelsWonUntilFine ? Worn : WornLater)
            GearSystem.Instance.TryEquipGear(GearTab.Unit, Add(name, rarity, level).instanceId);
    }

    /// <summary>A bag full of more.</summary>
    /// <param name="knowsMerging">Marl does not begin to explain it.</param>
    public static void Fill(bool knowsMerging = true)
    {
        // Claiming the one-shot id beforehand is what keeps the lesson away; with false it stays
        // unclaimed and Marl may begin.
        if (knowsMerging) SequenceTaskSystem.userdata.listClaimedOneShotId!.Add(GearSystem.MergeTutorialOneShotId);
        GearSystem.userdata.forgeRarityLevel = 12;
        int i = 0;
        foreach ((string name, Rarity rarity, int level) in Stored)
        {
            UserGearArgs gear = Add(name, rarity, level);
            if (i is 0 or 7) GearSystem.Instance.MarkGearNew(gear);
            gear.isLocked = i is 1 or 12;
            i++;
        }
        // The pieces went into the storage directly, so the dot is refreshed by hand, once the
        // whole bag is there to be counted.
        RedDotControl.Refresh("red_dot_gear_merge");
    }

    /// <summary>
    /// The result is taken to be there: should AddGear give null for a name, Dress would fail at
    /// instanceId.
    /// </summary>
    private static UserGearArgs Add(string name, Rarity rarity, int level) => GearSystem.userdata.storage.AddGear("battle_gear_" + name, rarity, 100, null, level)!;

    /// <summary>
    /// Call it once for a shot, since every Fill adds the twenty stored pieces again. With an empty
    /// bag Fill is left out altogether, and knowsMerging then has no effect.
    /// </summary>
    public static void GoToAnvil(ShotGame game, bool isBagEmpty = false, bool knowsMerging = true)
    {
        if (!isBagEmpty) Fill(knowsMerging);
        FeatureUtility.OnFeature(GearSystem.FeatureName);
        game.Wait(2);
    }

    /// <summary>Puts a piece on the anvil that waits for a decision.</summary>
    public static void Offer(ShotGame game, string name, Rarity rarity, int level)
    {
        GoToAnvil(game);
        // The game forges a piece of its own first, so that one is really waiting; its name,
        // rarity, level and attributes are then overwritten before the comparison opens, which is
        // given no more than the instance id. A rare weapon_f_0002 gets one crit attribute of
        // 0.06, a common weapon_a_0001 none. The forge has to succeed, for forged is used without
        // a check.
        GearSystem.Instance.TryForgeRandomGear(out UserGearArgs? forged);
        (forged!.gearName, forged.rarity, forged.level, forged.attributes) =
            ("battle_gear_" + name, rarity, level, rarity == Rarity.Common ? [] : [new UserAttributeValue { attributeName = "attribute_crit_rate", value = 0.06f }]);
        GearSystem.Instance.OpenGearComparison(forged.instanceId);
        game.Until(() => PopupControl.HasActivePopup, "the comparison opens");
        game.Wait(1);
    }
}

/// <summary>
/// The words can be combined and take effect in a fixed order: lesson, weapon, late, hurried,
/// stroke. "hurried stroke" thus forges and sells ten pieces and leaves the eleventh stroke under
/// way, as nothing waits after the last tap.
/// </summary>
internal sealed class GearPlace : IShotPlace
{
    public string Name => "gear";

    /// <param name="game">The game.</param>
    /// <param name="args">"lesson": Marl has seen the first five that can be merged.</param>
    public void Go(ShotGame game, string[] args)
    {
        GearStock.GoToAnvil(game, knowsMerging: !args.Contains("lesson"));
        // "gear stroke weapon_d_0002": with another weapon in his hand.
        if (Array.Find(args, word => word.StartsWith("weapon_", StringComparison.Ordinal)) is { } weapon)
        {
            // No level is passed here, so the piece has whatever AddGear gives by default. It must
            // be in the storage before it can be equipped by its instance id.
            GearSystem.Instance.TryEquipGear(GearTab.Unit, GearSystem.userdata.storage.AddGear("battle_gear_" + weapon, Rarity.Rare, 100, null)!.instanceId);
            game.Wait(4);
        }
        // After months, when rare pieces come off the anvil.
        if (args.Contains("late")) GearSystem.userdata.forgeRarityLevel = GearRarityProgression.MaxLevel;
        // The tenth piece in a row comes faster.
        if (args.Contains("hurried")) for (int i = 0; i < 10; i++) ForgeAndSell(game);
        if (args.Contains("stroke")) game.Tap("btn_forge");
    }

    /// <summary>
    /// Returns only when the popup has gone. The next round waits for an active popup and would
    /// otherwise take the old one for its own.
    /// </summary>
    private static void ForgeAndSell(ShotGame game)
    {
        game.Tap("btn_forge");
        game.Until(() => PopupControl.HasActivePopup, "the comparison opens");
        game.Wait(0.5f);
        game.Press("btn_sell");
        // The second question does not come for every piece, so it is answered only if it shows.
        if (game.Shows("btn_sell_anyway")) game.Press("btn_sell_anyway");
        game.Until(() => !PopupControl.HasActivePopup, "it closes");
    }
}

/// <summary>Somebody left before he had decided about a piece.</summary>
internal sealed class GearWaitingPlace : IShotPlace
{
    public string Name => "gear-waiting";

    public void Go(ShotGame game, string[] args)
    {
        GearStock.Fill();
        // Forged before the page opens, and the piece is dropped here without being sold or worn,
        // so the page finds it still undecided.
        GearSystem.Instance.TryForgeRandomGear(out _);
        FeatureUtility.OnFeature(GearSystem.FeatureName);
        game.Wait(2);
    }
}

/// <summary>The first day, without hammers.</summary>
internal sealed class GearEmptyPlace : IShotPlace
{
    public string Name => "gear-empty";

    public int Progress => 4;

    public void Go(ShotGame game, string[] args)
    {
        // Emptied before the page opens, so that it comes up with no hammers at all.
        ItemControl.EmptyItem(ItemConstant.CURRENCY_HAMMER);
        FeatureUtility.OnFeature(GearSystem.FeatureName);
        game.Wait(2);
    }
}

/// <summary>Before the first defeat: somebody is too early.</summary>
internal sealed class GearClosedPlace : IShotPlace
{
    public string Name => "gear-closed";

    public int Progress => 2;

    public void Go(ShotGame game, string[] args)
    {
        // The same call as for an open anvil; what differs is the Progress of 2, with nothing else
        // prepared.
        FeatureUtility.OnFeature(GearSystem.FeatureName);
        game.Wait(2);
    }
}

internal sealed class GearComparePlace : IShotPlace
{
    public string Name => "gear-compare";

    public string? Popup => "popup_gear_comparison";

    public void Go(ShotGame game, string[] args)
    {
        GearStock.Offer(game, "weapon_f_0002", Rarity.Rare, 2);
        if (args.Contains("worn")) game.Tap("btn_wear");
        if (args.Contains("sell")) game.Press("btn_sell");
    }
}

/// <summary>
/// Offers a common piece of level 41 without attributes. "kept" presses sell by itself before it
/// taps keep, so it is given without "sell", which would press that button a first time.
/// </summary>
internal sealed class GearCompareWorsePlace : IShotPlace
{
    public string Name => "gear-compare-worse";

    public void Go(ShotGame game, string[] args)
    {
        GearStock.Offer(game, "weapon_a_0001", Rarity.Common, 41);
        if (args.Contains("worn")) game.Tap("btn_wear");
        if (args.Contains("sell")) game.Press("btn_sell");
        if (!args.Contains("kept")) return;
        game.Press("btn_sell");
        game.Tap("btn_keep");
    }
}

/// <summary>"shot bag opening --at 0.02,0.1,0.2,0.4": as the page comes; "shot bag empty": with nothing in it.</summary>
internal sealed class BagPlace : IShotPlace
{
    public string Name => "bag";

    public void Go(ShotGame game, string[] args)
    {
        GearStock.GoToAnvil(game, args.Contains("empty"));
        // Returns straight after the tap, so that the page is still on its way when Go ends; the
        // other words wait until it stands.
        if (args.Contains("opening"))
        {
            game.Tap("btn_bag");
            return;
        }
        game.Press("btn_bag");
        game.Wait(1);
        // Without a word the first look goes to one piece. "all" leaves the bag as it is, and an
        // empty bag has no cell to press.
        if (!args.Contains("all") && !args.Contains("empty")) game.Press("cell");
    }
}

internal sealed class GearMergePlace : IShotPlace
{
    public string Name => "gear-merge";

    public string? Popup => "popup_gear_merge";

    public void Go(ShotGame game, string[] args)
    {
        GearStock.GoToAnvil(game, args.Contains("empty"));
        GearSystem.Instance.OpenGearMerge(GearTab.Unit);
        game.Wait(1);
        // With an empty bag there are no five pieces to put in, so it ends before the button.
        if (args.Contains("empty")) return;
        game.Press("btn_add_five");
        if (args.Contains("merged")) game.Tap("btn_merge_five");
    }
}

/// <summary>"shot rarity running": while the anvil learns; "shot rarity ready": when it has.</summary>
internal sealed class GearRarityPlace : IShotPlace
{
    public string Name => "rarity";

    public string[] Moments => ["running", "ready"];

    public string? Popup => "popup_shared_rarity";

    public void Go(ShotGame game, string[] args)
    {
        GearStock.GoToAnvil(game);
        // Any word starts the upgrade, and only "ready" is looked at by name; "running" is simply
        // a word that is not "ready".
        if (args.Length > 0)
        {
            // The coins come first, so that the upgrade does not fail for want of them.
            ItemControl.GainItem(ItemConstant.CURRENCY_COIN, 100_000);
            GearSystem.Instance.TryStartForgeRarityUpgrade();
            UserGear record = GearSystem.userdata;
            // Moving start and finish back by the same amount keeps the length and makes time seem
            // to have passed. With a length of 1000, "running" moves both by 400 and leaves 600 to
            // go; "ready" moves both by 1000, so the finish falls on the old start. Multiplying
            // before dividing keeps the whole-number division from losing more than the last
            // fraction.
            long length = record.forgeRarityUpgradeFinishTimestamp - record.forgeRarityUpgradeStartTimestamp, passed = args.Contains("ready") ? length : length * 2 / 5;
            record.forgeRarityUpgradeStartTimestamp -= passed;
            record.forgeRarityUpgradeFinishTimestamp -= passed;
        }
        GearSystem.Instance.OpenGearRarity();
        game.Wait(1);
    }
}
