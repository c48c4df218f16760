using HammerHatch.Gear;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

/// <summary>
/// The player's pets and eggs: what he owns, hatches, feeds, takes along and lets go. The rules decide and change the record; this class
/// saves, tells and shows: each change is told by an event and by a named action, which saves. Its other files hold its subjects.
/// </summary>
public sealed partial class GrowPetSystem : Singleton<GrowPetSystem>
{
    public const string PopupGrowPetInfoName = "popup_grow_pet_info";
    public const string PopupGrowPetEggName = "popup_grow_pet_egg";
    public const string PopupGrowPetGachaName = "popup_grow_pet_gacha";
    public const string PopupGrowPetMatingName = "popup_grow_pet_mating";
    public const string PopupGrowPetReleaseName = "popup_grow_pet_release";
    public const string HeaderPetGachaName = "header_pet_gacha";
    public const string UserDataKey = "Pet";
    public const string ActionPetCollectionUpdate = "action_pet_collection_update";
    public const string ActionPetEquippedUpdate = "action_pet_equipped_update";
    public const string ActionPetEggSlotUpdate = "action_pet_egg_slot_update";
    public const string ActionPetGrowthUpdate = "action_pet_growth_update";
    public const int MaxEquippedPetCount = GrowPetConfig.SlotCount;
    public const int CurrentStarterVersion = PetReadiness.CurrentStarterVersion;
    public const int CurrentPetSkillRollVersion = PetReadiness.CurrentSkillRollVersion;
    private const string RedDotPet = "red_dot_grow_pet", RedDotGacha = "red_dot_grow_pet_gacha";

    private static readonly PetWarnings warnings = new();

    /// <summary>Under what the record was brought into order last; nothing but this class changes it afterwards.</summary>
    private static Readied? readied;

    /// <summary>The record was mended and waits to be saved.</summary>
    private static bool shouldSaveMigratedUserData;

    private IDisposable? petRedDotRegistration, petGachaRedDotRegistration;

    /// <summary>The saved record. It outlives a soft restart, which reads it anew.</summary>
    public static UserPet userdata { get; private set; } = new();

    /// <summary>The record, in order.</summary>
    private static UserPet Record
    {
        get
        {
            Prepare();
            return userdata;
        }
    }

    private static PetTables Tables => PetTables.Current;

    public static void RegisterModuleData()
    {
        userdata = new UserPet();
        readied = null;
        shouldSaveMigratedUserData = false;
        UserDataManager.Register(UserDataKey, static () => userdata, static record => SetUserData(record));
    }

    public static void SetUserData(UserPet? value)
    {
        userdata = value ?? new UserPet();
        readied = null;
        // Before a save is read, each feature is given an empty record: what was mended in that one does not count.
        shouldSaveMigratedUserData = userdata.EnsureValid();
    }

    public void Init()
    {
        warnings.Clear();
        readied = null;
        Prepare();
        EnsureDailyMatingState(false);
        if (shouldSaveMigratedUserData)
        {
            ActionControl.OnTriggerAction(ActionPetCollectionUpdate, "collection_init");
            shouldSaveMigratedUserData = false;
        }
        StartListening();
        DisposeRedDots();
        petRedDotRegistration = RedDotControl.RegisterCondition(RedDotPet, ShouldShowPetGrowRedDot);
        petGachaRedDotRegistration = RedDotControl.RegisterCondition(RedDotGacha, CanGachaWithOwnedToken);
    }

    public void EnsureUserDataReady() => Prepare();

    /// <summary>Whether the player may use the nest.</summary>
    public static bool IsFeatureUnlocked() => AllFeature.dictData != null && FeatureUtility.CheckIsUnlock(GrowPetConfig.FeatureName);

    public bool OpenPetInfo(string? instanceId)
    {
        if (TryGetPetInfo(instanceId, out _)) return PopupControl.TryOnPlayerPopup(new PopupGrowPetInfoArgs { instanceId = instanceId! });
        PetWarnings.Say("invalid pet info instance [" + instanceId + "]");
        return false;
    }

    /// <summary>Opens the search for eggs.</summary>
    public bool OpenPetGacha() => OpenIfUnlocked(new PopupArgs(PopupGrowPetGachaName) { headerName = HeaderPetGachaName });

    public bool OpenPetRelease() => OpenIfUnlocked(new PopupArgs(PopupGrowPetReleaseName));

    protected override void OnDestroy()
    {
        listeners.End();
        DisposeRedDots();
        base.OnDestroy();
    }

    private static bool OpenIfUnlocked(PopupArgs args)
    {
        if (IsFeatureUnlocked()) return PopupControl.TryOnPlayerPopup(args);
        if (GrowPetConfig.Current != null) GrowPetConfig.ShowFeatureLockedToast();
        return false;
    }

    /// <summary>
    /// Brings the record into order where anything has changed that could ask for it: the record itself, a table, whether the nest is
    /// open, or the campaign's progress. Marks and pages ask many times a second.
    /// </summary>
    private static void Prepare()
    {
        userdata ??= new UserPet();
        PetTables tables = Tables;
        ICampaignProgress road = CampaignProgress.Current;
        long now = TimeManager.TryGetInstance(out TimeManager? clock) ? clock.GetCurrentTimeStamp() : 0;
        Readied state = new(userdata, tables, road.IsKnown && IsFeatureUnlocked(), road.IsKnown, road.CompletedLevelCount, now > 0);
        if (readied == state) return;

        // Without all three nobody can tell how many may fight, and whoever is sent away is lost to the save.
        int? places = AllFeature.dictData != null && tables.Config != null && road.IsKnown ? ResolveBattlePetSlotLimit() : null;
        shouldSaveMigratedUserData |= PetReadiness.Prepare(userdata, new PetSurroundings(tables, places, now), DefaultUserConfig.Current?.GetStarterPets() ?? [], warnings);
        readied = state;
    }

    private void DisposeRedDots()
    {
        petRedDotRegistration?.Dispose();
        petGachaRedDotRegistration?.Dispose();
        petRedDotRegistration = petGachaRedDotRegistration = null;
    }

    private bool ShouldShowPetGrowRedDot() => IsFeatureUnlocked() && (CanStartAnyEggHatch() || HasCompletedEggHatch() || TryGetNextPetEquipSlotIndex(out _));

    private readonly record struct Readied(UserPet Record, PetTables Tables, bool IsOpen, bool IsRoadKnown, int CompletedLevelCount, bool HasClock);
}
