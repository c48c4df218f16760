/*
 * Runs the page of tunes: it shows the state of GrowSpellSystem and passes the player's wishes
 * back to it. Refresh reads everything anew and keeps no copy of its own beyond what the views
 * hold. The button methods call a Try method of the system and answer with a sound or a toast;
 * redrawing is left to the listeners set up in OnShow. Tapping a tune, in the list or on a line,
 * opens its popup through Open.
 */
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Gear;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Spells;

/// <summary>The tunes: what the hero hums, what he has learned, and how he learns more.</summary>
public sealed partial class GrowSpellView : TabPage
{
    private const float ArrivalStep = 0.14f;

    private const string SummonSound = "sfx_ui_summon", ImproveSound = "sfx_ui_level_up";

    public required PuppetView Hero { get; init; }

    /// <summary>The places on the lines of the sheet.</summary>
    public required GrowSpellEquipSlotView[] Lines { get; init; }

    public required ListView<GrowSpellEntry, GrowSpellSlotView> Tunes { get; init; }

    public required SceneObject UpgradeAllLock { get; init; }

    public required UISharedHubSummon SummonHub { get; init; }

    /// <summary>How many sheets of music the player holds.</summary>
    public required Label Sheets { get; init; }

    /// <summary>Shows drawn tunes among rewards.</summary>
    public required Template RewardView { get; init; }

    public override void Refresh()
    {
        if (!GrowSpellSystem.TryGetInstance(out GrowSpellSystem? system)) return;
        RefreshSummonProgress(system);
        UpgradeAllLock.Active = !system.CanUpgradeAnySpell();
        Tunes.Fill(system.GetOwnedSpells());
        List<GrowSpellEntry> equipped = system.GetEquippedSpells();
        // The list of equipped tunes may be shorter than the row of places. With two equipped, the
        // third place gets null and shows a plus if it is open, or its lock and required level if
        // not.
        for (int i = 0; i < Lines.Length; i++)
            Lines[i].Bind(system.IsEquipSlotUnlocked(i), system.GetEquipSlotUnlockLevelLabel(i), i < equipped.Count ? equipped[i] : null, OnEquipSlotClicked);
    }

    public void OnButtonUpgradeAll()
    {
        if (GrowSpellSystem.Instance.TryUpgradeAll(out _)) Assets.AudioManager.PlayEffect(ImproveSound);
        else ToastManager.Say("spell:no_upgrade_available");
    }

    public void OnButtonAutoEquip()
    {
        // A refusal has two readings: the player owns tunes but none would be an improvement, or
        // he owns none at all.
        if (!GrowSpellSystem.Instance.TryAutoEquip()) ToastManager.Say(GrowSpellSystem.Instance.GetOwnedSpells().Count > 0 ? "spell:nothing_better" : "stats:no_spells");
    }

    /// <summary>Draws tunes and shows them.</summary>
    public void TrySummon(int count, int tokenCost)
    {
        // A refused draw ends here without a word from this page, and neither sound nor reward is
        // shown.
        if (!GrowSpellSystem.Instance.TrySummon(count, tokenCost, out List<GrowSpellData> drawn)) return;
        Assets.AudioManager.PlayEffect(SummonSound);
        // Each drawn tune becomes a reward of its own with quantity 1, so the same tune drawn
        // twice appears twice. Draws without battle data are dropped: five draws with one such
        // leave four rewards.
        RewardSystem.Instance.Show([.. drawn.Select(data => data.battleSpellData).OfType<BattleSpellData>().Select(tune =>
            new RewardDisplayData(tune.spellName, tune.icon, tune.rarity, 1, showQuantity: false, showShard: false) { customViewPrefab = RewardView })], RewardViewType.Overlay, 0);
    }

    protected override void OnShow()
    {
        Listen<GrowSpellChangedArgs>(EventNameSpell.EVENT_GROW_SPELL_CHANGED, args =>
        {
            // Must come before the arrivals: it binds the new entries to the lines, and
            // PlayArrivals picks its lines by those entries.
            Refresh();
            if (args.changeType == GrowSpellChangeType.Equipped) PlayArrivals(args.spellName);
        });
        Listen<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, args =>
        {
            // Tokens touch only the hub and the count of sheets, so the list and the places are
            // left alone.
            if (args.itemName == ItemConstant.TOKEN_SPELL && GrowSpellSystem.TryGetInstance(out GrowSpellSystem? system)) RefreshSummonProgress(system);
        });
        Hero.Figure = PageHero.Dressed(hatless: true);
    }

    /// <summary>The new tune falls onto its line; several fall one after the other.</summary>
    /// <param name="spellName">"" for all.</param>
    private void PlayArrivals(string spellName)
    {
        float delay = 0;
        foreach (GrowSpellEquipSlotView line in Lines)
        {
            // Empty lines are passed over, and so are other tunes if a name is given; && binds
            // tighter than ||. A skipped line adds no delay, so the first one that falls has delay
            // 0 and is the one that hums.
            if (line.Entry?.BattleSpellData is not { } tune || spellName.Length > 0 && tune.spellName != spellName) continue;
            line.PlayArrival(delay);
            // Three arrivals start at 0, 0.14 and 0.28 seconds.
            delay += ArrivalStep;
        }
    }

    /// <summary>
    /// A free place has no entry, and Open does nothing with null.
    /// </summary>
    private static void OnEquipSlotClicked(GrowSpellEquipSlotView slot) => Open(slot.Entry);

    private static void Open(GrowSpellEntry? entry)
    {
        if (entry?.BattleSpellData is { } tune) PopupControl.OpenInternal(new GrowSpellInfoArgs { spellName = tune.spellName });
    }

    private void RefreshSummonProgress(GrowSpellSystem system)
    {
        GrowSpellSummonProgressSnapshot progress = system.GetSummonProgress();
        SummonHub.Init(new UISharedHubSummonArgs
        {
            level = progress.Level, experience = progress.Experience, requiredExperience = progress.RequiredExperience, isMaxLevel = progress.IsMaxLevel, costItemName = ItemConstant.TOKEN_SPELL,
            options = [new UISharedHubSummonOptionArgs(GrowSpellSystem.SummonX5Count, GrowSpellSystem.SummonX5TokenCost)],
        }, OnSummonRequested, OnSummonInfoRequested);
        Sheets.Text = UtilityTextFormat.GetNumFormat(ItemControl.GetItemNum(ItemConstant.TOKEN_SPELL));
    }

    private void OnSummonRequested(int count)
    {
        // The hub reports only the count, so the price is looked up here. A count other than the
        // one offered is ignored.
        if (count == GrowSpellSystem.SummonX5Count) TrySummon(count, GrowSpellSystem.SummonX5TokenCost);
    }

    /// <summary>
    /// The snapshot is made inside a callback, from the summon level at the time it is called. It
    /// is null while the config or the system is missing.
    /// </summary>
    private static void OnSummonInfoRequested() => PopupControl.TryOnPlayerPopup(PopupRarityUtility.CreateReadOnlyArgs(static () =>
        GrowSpellConfig.Current is { } config && GrowSpellSystem.TryGetInstance(out GrowSpellSystem? system)
            ? PopupRarityUtility.CreateSummonSnapshot(system.GetSummonProgress().Level, GrowSpellConfig.SummonMaxLevel, GrowSpellFormula.SupportedSummonRarities,
                (level, rarity) => GrowSpellFormula.GetSummonRarityWeight(level, rarity, config))
            : null));
}
