using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

/// <summary>
/// The player's gear: what he owns, wears, forges and gives away. The rules decide and change the record; this class saves, tells and
/// shows: each change is told by an event and by a named action, which saves. Its other files hold its subjects.
/// </summary>
public sealed partial class GearSystem : GameSystem<GearSystem>
{
    /// <summary>Value of <see cref="UserGear.starterLoadoutVersion"/> once the first gear was handed out.</summary>
    public const int StarterLoadoutMigrationVersion = 2;
    public const string ActionForgeResourceUpdate = "action_gear_forge_resource_update";
    public const string ActionGearStorageUpdate = "action_gear_storage_update";
    public const string ActionGearLoadoutUpdate = "action_gear_loadout_update";
    public const string UserDataKey = "Gear";
    public const string FeatureName = "gear";
    public const string UIName = "gear";
    public const string PopupGearAttributeName = "popup_gear_attribute";
    public const string PopupGearMergeName = "popup_gear_merge";
    public const string PopupRarityName = "popup_shared_rarity";
    public const string PopupGearComparisonName = "popup_gear_comparison";
    public const string StorageFullLocalizationKey = "gear/ui/storage_full";
    private const string RedDotForge = "red_dot_gear_forge", RedDotForgeRarity = "red_dot_gear_forge_rarity", RedDotMerge = "red_dot_gear_merge";

    private static readonly HomeTab Tab = new(UIName, FeatureName);

    internal static readonly GameRecord<UserGear> Saved = new(UserDataKey, static record =>
    {
        readied = null;
        if (IsInitialized) Instance.newGearInstanceIds.Clear();
        record.EnsureValid();
    });

    public static UserGear userdata => Saved.Value;

    /// <summary>The record and the table that were looked through last: nothing but this class changes the record afterwards.</summary>
    private static (UserGear Record, GearTable Table)? readied;

    private bool hasLoggedStarterLoadoutError;

    private static GearTable Table => AllBattleGear.Table ?? GearTable.Empty;

    /// <summary>The record, in order.</summary>
    private UserGear Record
    {
        get
        {
            EnsureUserDataReady();
            return userdata;
        }
    }

    public static void RegisterModuleData() => Saved.Register();

    public static void SetUserData(UserGear? value) => Saved.Set(value);

    public async Task Init()
    {
        newGearInstanceIds.Clear();
        EnsureUserDataReady();
        // Whoever has improved the anvil once keeps seeing the way there.
        if (userdata.forgeRarityLevel > GearRarityProgression.MinLevel || userdata.forgeRarityUpgradeFinishTimestamp > 0)
            ItemControl.EnsureHistoricalOwnedCount(ItemConstant.CURRENCY_COIN, GearRarityProgression.FirstUpgradeRevealCoinThreshold);

        Listen<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, OnItemChanged);
        Mark(RedDotForgeRarity, CanUpgradeForgeRarity);
        Mark(RedDotForge, CanStartForge);
        Mark(RedDotMerge, () => FeatureUtility.CheckIsUnlock(FeatureName) && CanMergeAnyGear(GearTab.Unit));
        ScheduleForgeRarityCompletionRefresh();

        await Tab.Init(Open);
    }

    public void Open()
    {
        EnsureUserDataReady();
        Tab.Open();
    }

    public void Close() => Tab.Close();

    /// <summary>Explains what the extras of gear do.</summary>
    public void OpenGearAttribute() => PopupControl.OpenInternal(new PopupArgs(PopupGearAttributeName));

    public void OpenGearMerge(GearTab tab) => PopupControl.OpenInternal(new PopupGearMergeArgs { tab = tab });

    /// <summary>Lets the player decide about a forged piece.</summary>
    /// <param name="offerId">The piece.</param>
    /// <param name="shown">Called when the comparison stands.</param>
    /// <param name="decided">Called when it is gone.</param>
    public void OpenGearComparison(string? offerId, Action? shown = null, Action? decided = null) =>
        OpenComparison(offerId, new PopupGearComparisonArgs { offerId = offerId ?? "", onOpened = shown, callback = decided });

    public void OpenEquippedGearDetails(string? instanceId) => OpenComparison(instanceId, new PopupGearComparisonArgs { equippedInstanceId = instanceId ?? "" });

    /// <summary>Compares a piece of the bag with what the hero wears in its place.</summary>
    public void OpenStoredGearComparison(string? instanceId, bool isBought = false) =>
        OpenComparison(instanceId, new PopupGearComparisonArgs { candidateInstanceId = instanceId ?? "", isBought = isBought });

    protected override void OnDestroy()
    {
        CancelForgeRarityCompletionRefresh();
        base.OnDestroy();
    }

    private void EnsureUserDataReady()
    {
        GearTable? table = AllBattleGear.Table;
        if (table != null && readied is { } last && last.Record == userdata && last.Table == table) return;

        if (GearReadiness.Prepare(userdata, table, DefaultUserConfig.Current, out string fault))
        {
            LoadoutVersion++;
            hasLoggedStarterLoadoutError = false;
        }
        if (fault.Length > 0 && !hasLoggedStarterLoadoutError)
        {
            GLog.LogError("=== GearSystem: " + fault + " ===");
            hasLoggedStarterLoadoutError = true;
        }
        if (table != null && TryDropUnresolvableOffer() && userdata.starterLoadoutVersion >= StarterLoadoutMigrationVersion) readied = (userdata, table);
    }

    /// <summary>Tells what a rule has changed, or that the bag was too full for it. Answers whether it was done.</summary>
    private bool Tell(GearOutcome outcome, GearLoadoutChange? change = null)
    {
        if (outcome == GearOutcome.BagFull) SayBagIsFull();
        if (change != null) NotifyLoadoutChanged(change);
        return outcome == GearOutcome.Done;
    }

    private static void SayBagIsFull() => ToastManager.Say(StorageFullLocalizationKey);

    private static void OpenComparison(string? id, PopupGearComparisonArgs args)
    {
        if (!string.IsNullOrEmpty(id)) PopupControl.OpenInternal(args);
    }

    private static void OnItemChanged(ItemChangeArgs? args)
    {
        if (args?.itemName == ItemConstant.CURRENCY_COIN) RedDotControl.Refresh(RedDotForgeRarity);
        else if (args?.itemName == ItemConstant.CURRENCY_HAMMER) RedDotControl.Refresh(RedDotForge);
    }
}
