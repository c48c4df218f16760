/*
 * Runs the search for eggs: shows progress and price in the summon hub, draws an egg on request
 * and plays the shuffle before the reward. OnSummonRequested commits the draw first and then
 * starts Unwrap, so closing the popup during the shuffle costs the player nothing. isDrawing spans
 * that time and blocks a second draw, the element info and the rarity details. RefreshHub runs on
 * Refresh, on a change of tokens and right after a draw.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Gear;
using HammerHatch.Rewards;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

/// <summary>The search for eggs: a hundred tokens, one egg, nobody knows whose. The other file builds the popup.</summary>
public sealed partial class PopupPetGacha : PopupBase
{
    /// <summary>From the draw until the egg is shown.</summary>
    private bool isDrawing;

    public required UISharedHubSummon summonHub { get; init; }

    public required PopupPetGachaInfo gachaInfo { get; init; }

    /// <summary>Says which eggs turn up next.</summary>
    public required Label Outlook { get; init; }

    public required EggCups Cups { get; init; }

    /// <summary>The hero, who listens to eggs.</summary>
    public required PuppetView Searcher { get; init; }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        // A popup closed in the middle of a shuffle may still have this set, and it would block
        // the new visit.
        isDrawing = false;
        gachaInfo.Hide();
        Searcher.Figure = PageHero.Dressed();
        Listen<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, changed =>
        {
            if (changed?.itemName == ItemConstant.TOKEN_GACHA) RefreshHub();
        });
    }

    public override void OnEscape()
    {
        // Escape closes the overlay first and the popup at the next press.
        if (gachaInfo.Object.Active) gachaInfo.Hide();
        else base.OnEscape();
    }

    public override void Refresh()
    {
        RefreshHub();
        gachaInfo.Refresh();
    }

    /// <summary>Shows who may be inside the eggs of an element.</summary>
    public void ShowGachaInfo(UnitElement element)
    {
        if (!isDrawing) gachaInfo.Show(element);
    }

    /// <summary>How often the player has searched on this level, and how often he has to.</summary>
    public static (int Done, int Needed) CountDraws(PetGachaProgressSnapshot? progress, GrowPetConfig? config)
    {
        // At least 1, since it divides below; a missing config counts as 1 too.
        int perDraw = Math.Max(1, config?.gachaExperiencePerDraw ?? 1);
        if (progress == null) return (0, 0);
        // Whole draws only: 250 experience at 100 for each draw are 2.
        int done = Math.Max(0, progress.experience) / perDraw;
        if (progress.isMaxLevel) return (done, 0);
        int needed = GrowPetFormula.GetGachaRequiredDrawCount(progress.level, config);
        // Where the formula gives no positive count, the required experience is turned into draws,
        // rounded up: 250 at 100 gives (250 + 99) / 100 = 3.
        return (done, needed > 0 ? needed : (Math.Max(0, progress.requiredExperience) + perDraw - 1) / perDraw);
    }

    private void RefreshHub()
    {
        PetGachaProgressSnapshot? progress = null;
        // Stops at the first failure. Without the system or its snapshot progress stays null, and
        // the hub shows level 1 with a disabled button.
        bool canDraw = GrowPetSystem.TryGetInstance(out GrowPetSystem? system) && system.TryGetGachaProgressSnapshot(out progress) && system.CanGachaAnyEgg();
        (int done, int needed) = CountDraws(progress, GrowPetConfig.Current);
        summonHub.Init(new UISharedHubSummonArgs
        {
            level = progress?.level ?? 1, experience = done, requiredExperience = needed, isMaxLevel = progress?.isMaxLevel ?? false, costItemName = ItemConstant.TOKEN_GACHA,
            options = [new UISharedHubSummonOptionArgs(1, GrowPetSystem.GachaTokenCostPerDraw, interactable: canDraw)],
        }, OnSummonRequested, OpenRarityDetail);
        Rarity next = NextRarity(progress?.level ?? 1);
        // Hides the line when no rarity is left to unlock or there is no config; the config is
        // therefore present where it is read below.
        Outlook.Object.Active = next != Rarity.None;
        if (next != Rarity.None)
            Outlook.Text = LocalForm.Sentence("pet:find.next",
                LocalizationResolver.GetLocalization(RarityUtility.GetDisplayKey(next)), GrowPetConfig.Current!.GetGachaRarityUnlockLevel(next).ToString(System.Globalization.CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Takes the first supported rarity whose unlock level lies above this one. If they unlocked at
    /// 1, 3 and 6, level 3 would give the last, as a rarity unlocked right now is no longer next.
    /// </summary>
    private static Rarity NextRarity(int level) => GrowPetConfig.Current is { } config
        ? EggCategoryUtility.SupportedRarities.FirstOrDefault(rarity => config.GetGachaRarityUnlockLevel(rarity) > level) : Rarity.None;

    private void OnSummonRequested(int count)
    {
        if (count != 1 || isDrawing) return;
        // Both are fetched before the draw, so that no egg is paid for without a way to show it.
        if (!GrowPetSystem.TryGetInstance(out GrowPetSystem? system) || !RewardSystem.TryGetInstance(out RewardSystem? rewards))
        {
            GLog.LogError("=== PopupPetGacha: GrowPetSystem 或 RewardSystem 尚未初始化 ===");
            return;
        }
        // Set before the draw and kept on success; Unwrap clears it after the shuffle, a failed
        // draw at once.
        isDrawing = true;
        if (system.TryGachaEgg(out UnitElement element, out EggData? egg, out _)) Unwrap(rewards, element, egg).Forget();
        else
        {
            isDrawing = false;
            GLog.LogError("=== PopupPetGacha: 随机抽取提交失败 ===");
        }
    }

    /// <summary>The egg is the player's already; it is shown also if this popup is gone by then.</summary>
    private async Task Unwrap(RewardSystem rewards, UnitElement element, EggData egg)
    {
        // Shows the new count before the shuffle; the listener answers to tokens alone, not to
        // progress.
        RefreshHub();
        AudioManager.PlayEffect("sfx_ui_summon", AudioSFXChannel.UI);
        // Returns early when the popup is no longer seen, so the reward below still comes.
        await Cups.Shuffle(element);
        isDrawing = false;
        rewards.Show([new RewardDisplayData(egg.EggId, egg.Shell, egg.rarity, 1, showQuantity: true, showShard: false) { customViewPrefab = RewardCreatureView.Template }], RewardViewType.Overlay, 0);
    }

    private void OpenRarityDetail()
    {
        if (!isDrawing) PopupControl.OpenInternal(PopupRarityUtility.CreateReadOnlyArgs(DescribeChances));
    }

    /// <summary>
    /// Null while config, system or progress is missing. The weights are passed as a function of
    /// level and rarity, so levels other than the player's can be asked for.
    /// </summary>
    private static PopupRaritySnapshot? DescribeChances() =>
        GrowPetConfig.Current is { } config && GrowPetSystem.TryGetInstance(out GrowPetSystem? system) && system.TryGetGachaProgressSnapshot(out PetGachaProgressSnapshot? progress)
            ? PopupRarityUtility.CreateSummonSnapshot(progress.level, config.gachaMaxLevel, EggCategoryUtility.SupportedRarities, (level, rarity) => GrowPetFormula.GetGachaRarityWeight(level, rarity, config))
            : null;
}
