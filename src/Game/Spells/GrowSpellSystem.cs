using HammerHatch.Gear;
using HammerHatch.Guide;

namespace HammerHatch.Spells;

/// <summary>
/// The player's tunes: the only one who changes their record. Main thread only. The other files hold what can be asked, what can be done,
/// and what a battle takes over.
/// </summary>
public sealed partial class GrowSpellSystem : Singleton<GrowSpellSystem>
{
    public const string FeatureName = "spell", UserDataKey = "Spell";
    public const string ActionSpellUpdate = "action_spell_update";

    private const string RedDotLevelUp = "red_dot_grow_spell_level_up", RedDotAutoEquip = "red_dot_grow_spell_auto_equip", RedDotSummon = "red_dot_grow_spell_summon";

    /// <summary>What the record was last brought into order for.</summary>
    private static Readied? readied;

    private IDisposable? levelUpRegistration, autoEquipRegistration, summonRegistration;

    public static UserSpell userdata { get; private set; } = new();

    public static void RegisterModuleData()
    {
        (userdata, readied) = (new UserSpell(), null);
        UserDataManager.Register(UserDataKey, static () => userdata, static record => SetUserData(record));
    }

    public static void SetUserData(UserSpell? value)
    {
        (userdata, readied) = (value ?? new UserSpell(), null);
        userdata.EnsureValid();
    }

    public void Init()
    {
        bool isChanged = Prepare();
        StopListening();
        EventManager.StartListening<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, OnItemChanged);
        levelUpRegistration = RedDotControl.RegisterCondition(RedDotLevelUp, static () => IsOpen && Instance.CanUpgradeAnySpell());
        autoEquipRegistration = RedDotControl.RegisterCondition(RedDotAutoEquip, static () => IsOpen && Instance.CanAutoEquipBetter());
        summonRegistration = RedDotControl.RegisterCondition(RedDotSummon, static () => IsOpen && ItemControl.GetItemNum(ItemConstant.TOKEN_SPELL) >= SummonX5TokenCost);
        if (isChanged) NotifyChanged(GrowSpellChangeType.Initialize);
    }

    protected override void OnDestroy()
    {
        StopListening();
        base.OnDestroy();
    }

    private static bool IsOpen => FeatureUtility.CheckIsUnlock(FeatureName);

    /// <summary>
    /// Brings the record into order where anything has changed that could ask for it. Marks and pages ask many times a second.
    /// </summary>
    /// <returns>Whether the player's tunes have changed by it.</returns>
    private static bool Prepare()
    {
        ICampaignProgress road = CampaignProgress.Current;
        Readied state = new(userdata, AllGrowSpell.dictData, GrowSpellConfig.Current, DefaultUserConfig.Current, road.IsKnown, road.CompletedLevelCount);
        if (readied == state) return false;
        bool canCount = GrowSpellConfig.Current != null && road.IsKnown;
        bool isChanged = GrowSpellReadiness.Prepare(userdata, new GrowSpellSurroundings(AllGrowSpell.dictData, GrowSpellConfig.Current, canCount ? PlaceCount : null,
            DefaultUserConfig.Current?.GetStarterSpells(), DefaultUserConfig.Current?.ShouldUnlockAllSpells() == true));
        readied = state;
        return isChanged;
    }

    private static void OnItemChanged(ItemChangeArgs? change)
    {
        if (change?.itemName == ItemConstant.TOKEN_SPELL) RedDotControl.Refresh(RedDotSummon);
    }

    private static void NotifyChanged(GrowSpellChangeType changeType, string? spellName = null)
    {
        EventManager.TriggerEvent(EventNameSpell.EVENT_GROW_SPELL_CHANGED, new GrowSpellChangedArgs { changeType = changeType, spellName = spellName ?? "" });
        ActionControl.OnTriggerAction(ActionSpellUpdate, spellName ?? "");
    }

    private void StopListening()
    {
        EventManager.StopListening<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, OnItemChanged);
        levelUpRegistration?.Dispose();
        autoEquipRegistration?.Dispose();
        summonRegistration?.Dispose();
        levelUpRegistration = autoEquipRegistration = summonRegistration = null;
    }

    private readonly record struct Readied(
        UserSpell Record, OrderedDictionary<string, GrowSpellData>? Table, GrowSpellConfig? Config, DefaultUserConfig? Starters, bool IsRoadKnown, int CompletedLevelCount);
}
