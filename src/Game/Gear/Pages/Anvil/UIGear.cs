/*
 * Runs the anvil page's display: it redraws bench slots, hammer count, mount lock and upgrade mark
 * from the game's systems, and opens the neighbouring pages. OnCreate wires what lasts for the
 * page's life, OnShow subscribes to the events that each redraw just their own part, and Refresh
 * redraws everything. OnHide ends the presentation and breaks off a running stroke. The stroke
 * shares isForgeRequestRunning and the two anvil figures with RefreshHammerCount, while the
 * lessons are started from Refresh and from the reveal of the upgrade entrance. Where a system has
 * no instance, the redraws fall back to empty, zero or hidden.
 */
using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Guide;
using HammerHatch.Mounts;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

/// <summary>
/// The anvil's page: what the hero wears, the hammers that are left, and the stroke. The living world stands behind it. The other files
/// hold the stroke and the guide to the anvil's level.
/// </summary>
public sealed partial class UIGear : TabPage
{
    public const string Address = UIModeHome.PagePrefix + GearSystem.UIName;

    /// <summary>Name of the column of entrances at the right edge, 200 pixels wide.</summary>
    public const string RightEntrances = "entrances_right";

    private const string Ambience = "amb_lobby_gear", StatsPopup = "popup_shared_stats";

    /// <summary>
    /// Decides both which slots are bound and how many must be found. A type added here needs a
    /// slot under gearSlotContent, or BindGearSlots logs an error.
    /// </summary>
    private static readonly BattleGearType[] DisplayedGearTypes =
        [BattleGearType.Weapon, BattleGearType.Helmet, BattleGearType.Armor, BattleGearType.Ring, BattleGearType.Necklace, BattleGearType.Mount];

    public override PageLook Look { get; } = new("header_gear");

    /// <summary>
    /// Filled by BindGearSlots, with at most one view for a type. Empty means not bound yet, which
    /// the mount methods use as their sign to bind first.
    /// </summary>
    private readonly Dictionary<BattleGearType, ForgeGearSlotView> gearSlots = [];
    /// <summary>
    /// isPresented pairs BeginPresentation with EndPresentation, since both hiding and destroying
    /// the page call the latter.
    /// </summary>
    private bool hasLoggedSlotBindingError, isPresented;

    /// <summary>Holds the places on the bench.</summary>
    public required SceneObject gearSlotContent { get; init; }

    /// <summary>The anvil's.</summary>
    public required Animator forgeAnimator { get; init; }

    public required Label textForgeHammerCount { get; init; }

    /// <summary>The way to the stable.</summary>
    public required SceneObject mountTab { get; init; }

    public required SceneObject objMountLock { get; init; }

    /// <summary>Covers the mount's place on the bench as long.</summary>
    public required SceneObject objMountSlotLock { get; init; }

    /// <summary>The way to the anvil's level, shown once the player could have paid for the first one.</summary>
    public required UIItemThresholdReveal forgeUpgradeReveal { get; init; }

    /// <summary>The way to the hero's values.</summary>
    public required SceneObject statsTab { get; init; }

    /// <summary>Shown while the anvil's level is waited for.</summary>
    public required SceneObject objUpgradeRunning { get; init; }

    /// <summary>Shown when a hammer can come down.</summary>
    public required SceneObject chaMove { get; init; }

    /// <summary>Shown when none can.</summary>
    public required SceneObject chaDontMove { get; init; }

    /// <summary>Shown from the blow until the comparison takes it over.</summary>
    public required ForgedPiece forgedPiece { get; init; }

    public void OnButtonGearRarity() => GearSystem.Instance.OpenGearRarity();

    public void OnButtonStats() => PopupControl.TryOnPlayerPopup(new PopupArgs(StatsPopup));

    public void OnButtonBag() => UIScreen.Open(UIGearBag.PageName);

    public void OnButtonTabMount() => UIMount.Open();

    protected override void OnCreate()
    {
        // Removing a handler that is not there does nothing, so this pair leaves it attached once,
        // however often it runs.
        forgeUpgradeReveal.Revealed -= OnForgeUpgradeEntranceRevealed;
        forgeUpgradeReveal.Revealed += OnForgeUpgradeEntranceRevealed;
        forgeUpgradeReveal.SetRequirement(ItemConstant.CURRENCY_COIN, GearRarityProgression.FirstUpgradeRevealCoinThreshold);
        ResolveForgeAnimationHandler();
        HeroStage.Current?.Prepare(DefaultUserConfig.Current?.GetRuntimeStarterWeapon());
    }

    protected override void OnDestroy()
    {
        StopWaitingForSequences();
        // The entrance may be gone before the page is.
        if (forgeUpgradeReveal.Exists()) forgeUpgradeReveal.Revealed -= OnForgeUpgradeEntranceRevealed;
        EndPresentation();
    }

    protected override void OnShow()
    {
        Listen<GearLoadoutChangedArgs>(EventNameGear.EVENT_GEAR_LOADOUT_CHANGED, args =>
        {
            // Changes to the loadout of other tabs do not touch this bench.
            if (args?.tab == GearTab.Unit) RefreshGearSlots();
        });
        Listen<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, args =>
        {
            if (args?.itemName == ItemConstant.CURRENCY_HAMMER) RefreshHammerCount();
        });
        Listen<MountEquippedChangedArgs>(EventNameMount.EVENT_MOUNT_EQUIPPED_CHANGED, _ => RefreshMountSlot());
        Listen<MountCollectionChangedArgs>(EventNameMount.EVENT_MOUNT_COLLECTION_CHANGED, _ => RefreshMountSlot());
        Listen<UIFeatureEntranceArgs>(EventNameFeature.EVENT_FEATURE_ENTRANCE_INIT, _ => RefreshMountUnlockState());
        Listen<UIFeatureEntranceShowArgs>(EventNameFeature.EVENT_FEATURE_ENTRANCE_SHOW_UI, args =>
        {
            if (args?.featureName == CampaignMountUnlockRules.MountFeatureName) RefreshMountUnlockState();
        });
        Listen<GearRarityProgressionChangedArgs>(EventNameGear.EVENT_GEAR_RARITY_PROGRESSION_CHANGED, _ => RefreshUpgradeRunning());
        Listen<GearComparisonReplacedAndClosedArgs>(EventNameGear.EVENT_GEAR_COMPARISON_REPLACED_AND_CLOSED, _ =>
        {
            RefreshHammerCount();
            RefreshStarterForgeHint();
        });
        ResolveForgeAnimationHandler();
        BeginPresentation();
        // Hiding the page also hid the forged piece, so one still undecided has to be hung up
        // again here.
        ShowWaitingPiece();
        HeroStage.Current?.Dress();
    }

    protected override void OnHide()
    {
        // Otherwise the queue's events would go on calling a hidden page.
        StopWaitingForSequences();
        TutSystem.HideFingerHint();
        EndPresentation();
        // Clears the pending piece and the running flag without opening a comparison; without this
        // the flag would block the forge button on return.
        CancelForge();
    }

    public override void Refresh()
    {
        statsTab.Active = GameAsset.AssetExists(StatsPopup);
        RefreshMountUnlockState();
        RefreshGearSlots();
        RefreshHammerCount();
        RefreshUpgradeRunning();
        RefreshStarterForgeHint();
        // Comes before GiveLesson, because the upgrade lesson asks whether this entrance is
        // revealed.
        forgeUpgradeReveal.Refresh();
        GiveLesson();
    }

    private void BeginPresentation()
    {
        isPresented = true;
        HeroStage.Current?.GatherAtAnvil();
        if (AudioManager.TryGetInstance(out AudioManager? audio)) audio.PlayAMBWithFade(Ambience, 1);
    }

    private void EndPresentation()
    {
        // After OnHide has run, the call from OnDestroy ends here and does not stop the ambience a
        // second time.
        if (!isPresented) return;
        isPresented = false;
        HeroStage.Current?.LeaveAnvil();
        if (AudioManager.TryGetInstance(out AudioManager? audio)) audio.StopAMB();
    }

    private void BindGearSlots()
    {
        gearSlots.Clear();
        string fault = "";
        // The first slot found for a type wins and only the first duplicate is named. Two rings
        // and no necklace bind five slots and report the ring, not the count.
        foreach (ForgeGearSlotView slot in gearSlotContent.FindAll<ForgeGearSlotView>())
            if (DisplayedGearTypes.Contains(slot.gearType) && !gearSlots.TryAdd(slot.gearType, slot) && fault.Length == 0) fault = $"duplicate {slot.gearType} slots were found";
        if (fault.Length == 0 && gearSlots.Count != DisplayedGearTypes.Length)
            fault = $"content needs {DisplayedGearTypes.Length} configured Gear slots, but {gearSlots.Count} were bound";
        if (fault.Length > 0 && !hasLoggedSlotBindingError) GLog.LogError("=== UIGear: " + fault + " ===");
        hasLoggedSlotBindingError = fault.Length > 0 && gearSlots.Count != DisplayedGearTypes.Length;
    }

    private void RefreshGearSlots()
    {
        // Binds anew on each full redraw, so slots exchanged under gearSlotContent are picked up.
        BindGearSlots();
        GearSystem.TryGetInstance(out GearSystem? system);
        foreach (BattleGearType type in DisplayedGearTypes)
        {
            if (!gearSlots.TryGetValue(type, out ForgeGearSlotView? slot)) continue;
            if (type == BattleGearType.Mount) RefreshMountSlot(slot);
            else slot.SetData(system != null && system.TryGetLoadoutEntry(GearTab.Unit, type, out GearStorageEntry? entry) ? entry : null, system == null ? null : OnEquippedGearClicked);
        }
    }

    private void RefreshMountSlot()
    {
        // Mount events can arrive before the first Refresh has bound the slots.
        if (gearSlots.Count == 0) BindGearSlots();
        if (gearSlots.TryGetValue(BattleGearType.Mount, out ForgeGearSlotView? slot)) RefreshMountSlot(slot);
    }

    private static void RefreshMountSlot(ForgeGearSlotView slot)
    {
        slot.Object.Active = true;
        // Matches only when an entry exists and both its parts are non-null; otherwise the slot
        // gets Rarity.None and level 0.
        if (MountSystem.TryGetInstance(out MountSystem? system) && system.GetEquippedMountEntry() is { mountData: var ridden, userMount: var mount }) slot.SetMountData(ridden.rarity, ridden.icon, mount.level);
        else slot.SetMountData(Rarity.None, default, 0);
    }

    private void OnEquippedGearClicked(GearStorageEntry entry)
    {
        if (GearSystem.TryGetInstance(out GearSystem? system)) system.OpenEquippedGearDetails(entry.userGear.instanceId);
    }

    private void RefreshHammerCount()
    {
        int count = 0;
        bool isReady = false;
        if (GearSystem.TryGetInstance(out GearSystem? system)) (count, isReady) = (system.GetForgeHammerCount(), system.CanStartForge());
        // While he strikes, the anvil stays awake, also under the last hammer.
        if (!isForgeRequestRunning)
        {
            // One of the two figures shows, never both. ShowForged turns chaMove off at the blow,
            // and the call from OnDecided sets the pair right again.
            chaMove.Active = isReady;
            chaDontMove.Active = !isReady;
        }
        // The colour follows CanStartForge and not the count, so a hammer in stock can still be
        // written in red. Without the system it reads a red "x0".
        textForgeHammerCount.Text = UtilityTextFormat.ApplyTextColor("x" + count.ToString(CultureInfo.InvariantCulture), isReady ? "white" : "red");
    }

    private void RefreshMountUnlockState()
    {
        // While the feature table is not loaded the mount counts as locked, and the unlock rules
        // are not asked.
        bool isUnlocked = AllFeature.dictData != null && CampaignMountUnlockRules.IsMountUnlocked;
        // The tab stays visible when locked; its cover lies over it and catches touches until the
        // unlock.
        mountTab.Active = true;
        objMountSlotLock.Active = !isUnlocked;
        objMountLock.Active = !isUnlocked;
        if (objMountLock.Get<Graphic>() is { } cover) cover.CatchesTouches = !isUnlocked;
        if (gearSlots.Count == 0) BindGearSlots();
        // The slot carries the tutorial's target name only once unlocked.
        if (gearSlots.TryGetValue(BattleGearType.Mount, out ForgeGearSlotView? slot)) slot.SetTutorialTarget(isUnlocked ? "btn_mount_tab" : "");
    }

    private void RefreshUpgradeRunning()
    {
        // Asked from the system each time, so no copy of the upgrade's state is kept here.
        objUpgradeRunning.Active = GearSystem.TryGetInstance(out GearSystem? system) && system.GetForgeRaritySnapshot().IsUpgrading;
    }
}
