using HammerHatch.Gear;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

/// <summary>
/// The player's pets and eggs: what he owns, hatches, feeds, takes along and lets go. The rules decide and change the record; this class
/// saves, tells and shows: each change is told by an event and by a named action, which saves. Its other files hold its subjects.
/// </summary>
public sealed partial class GrowPetSystem : GameSystem<GrowPetSystem>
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

    internal static readonly GameRecord<UserPet> Saved = new GameRecord<UserPet>(UserDataKey, Mend).Follow(
        static () => (Tables, CampaignProgress.Current.IsKnown && IsFeatureUnlocked(), CampaignProgress.Current.IsKnown, CampaignProgress.Current.CompletedLevelCount, Now > 0), Prepare);

    /// <summary>The record was mended and waits to be saved.</summary>
    private static bool shouldSaveMigratedUserData;

    public static UserPet userdata => Saved.Value;

    private static UserPet Record => Saved.Ready;

    private static long Now => TimeManager.TryGetInstance(out TimeManager? clock) ? clock.GetCurrentTimeStamp() : 0;

    private static PetTables Tables => PetTables.Current;

    public static void RegisterModuleData() => Saved.Register();

    public static void SetUserData(UserPet? value) => Saved.Set(value);

    public void Init()
    {
        warnings.Clear();
        EnsureUserDataReady();
        EnsureDailyMatingState(false);
        if (shouldSaveMigratedUserData)
        {
            ActionControl.OnTriggerAction(ActionPetCollectionUpdate, "collection_init");
            shouldSaveMigratedUserData = false;
        }
        StartListening();
        Mark(RedDotPet, ShouldShowPetGrowRedDot);
        Mark(RedDotGacha, CanGachaWithOwnedToken);
    }

    public void EnsureUserDataReady() => _ = Record;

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

    private static bool OpenIfUnlocked(PopupArgs args)
    {
        if (IsFeatureUnlocked()) return PopupControl.TryOnPlayerPopup(args);
        if (GrowPetConfig.Current != null) GrowPetConfig.ShowFeatureLockedToast();
        return false;
    }

    /// <summary>Before a save is read, each feature is given an empty record: what was mended in that one does not count.</summary>
    private static void Mend(UserPet record) => shouldSaveMigratedUserData = record.EnsureValid();

    private static void Prepare(UserPet record)
    {
        // Without all three nobody can tell how many may fight, and whoever is sent away is lost to the save.
        int? places = AllFeature.dictData != null && Tables.Config != null && CampaignProgress.Current.IsKnown ? ResolveBattlePetSlotLimit() : null;
        shouldSaveMigratedUserData |= PetReadiness.Prepare(record, new PetSurroundings(Tables, places, Now), DefaultUserConfig.Current?.GetStarterPets() ?? [], warnings);
    }

    private bool ShouldShowPetGrowRedDot() => IsFeatureUnlocked() && (CanStartAnyEggHatch() || HasCompletedEggHatch() || TryGetNextPetEquipSlotIndex(out _));
}
