/*
 * Holds the saved record of the player's tunes and tells the game when it changes. Saved is given
 * Prepare, which passes the record to GrowSpellReadiness with the spell data, the config and the
 * starter tunes, and keeps the answer in hasPreparedChange. Init reads the record, attaches the
 * item listener and the red dots, and sends a notice if that flag is up. The pages listen to the
 * event that NotifyChanged sends and redraw themselves from it.
 */
using HammerHatch.Gear;
using HammerHatch.Guide;

namespace HammerHatch.Spells;

/// <summary>
/// The player's tunes: the only one who changes their record. Main thread only. The other files hold what can be asked, what can be done,
/// and what a battle takes over.
/// </summary>
public sealed partial class GrowSpellSystem : GameSystem<GrowSpellSystem>
{
    public const string FeatureName = "spell", UserDataKey = "Spell";
    public const string ActionSpellUpdate = "action_spell_update";

    private const string RedDotLevelUp = "red_dot_grow_spell_level_up", RedDotAutoEquip = "red_dot_grow_spell_auto_equip", RedDotSummon = "red_dot_grow_spell_summon";

    internal static readonly GameRecord<UserSpell> Saved = new GameRecord<UserSpell>(UserDataKey, static record => record.EnsureValid())
        .Follow(static () => (AllGrowSpell.dictData, GrowSpellConfig.Current, DefaultUserConfig.Current, CampaignProgress.Current.IsKnown, CampaignProgress.Current.CompletedLevelCount), Prepare);

    /// <summary>Whether the player's tunes changed when they were brought into order last.</summary>
    private static bool hasPreparedChange;

    public static UserSpell userdata => Saved.Value;

    private static UserSpell Record => Saved.Ready;

    public static void RegisterModuleData() => Saved.Register();

    public static void SetUserData(UserSpell? value) => Saved.Set(value);

    public void Init()
    {
        hasPreparedChange = false;
        // Read for its side effect: it can run Prepare, which may raise the flag cleared just
        // above. Clearing it after this read would lose the notice at the end.
        _ = Record;
        Listen<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, OnItemChanged);
        Mark(RedDotLevelUp, static () => IsOpen && Instance.CanUpgradeAnySpell());
        Mark(RedDotAutoEquip, static () => IsOpen && Instance.CanAutoEquipBetter());
        Mark(RedDotSummon, static () => IsOpen && ItemControl.GetItemNum(ItemConstant.TOKEN_SPELL) >= SummonX5TokenCost);
        if (hasPreparedChange) NotifyChanged(GrowSpellChangeType.Initialize);
    }

    private static bool IsOpen => FeatureUtility.CheckIsUnlock(FeatureName);

    private static void Prepare(UserSpell record)
    {
        // Without both the config and a known campaign progress the number of open places can't be
        // told, so null is passed on instead of PlaceCount.
        bool canCount = GrowSpellConfig.Current != null && CampaignProgress.Current.IsKnown;
        hasPreparedChange = GrowSpellReadiness.Prepare(record, new GrowSpellSurroundings(AllGrowSpell.dictData, GrowSpellConfig.Current, canCount ? PlaceCount : null,
            DefaultUserConfig.Current?.GetStarterSpells(), DefaultUserConfig.Current?.ShouldUnlockAllSpells() == true));
    }

    private static void OnItemChanged(ItemChangeArgs? change)
    {
        if (change?.itemName == ItemConstant.TOKEN_SPELL) RedDotControl.Refresh(RedDotSummon);
    }

    private static void NotifyChanged(GrowSpellChangeType changeType, string? spellName = null)
    {
        // A missing name becomes "", which GrowSpellView takes to mean every equipped tune.
        EventManager.TriggerEvent(EventNameSpell.EVENT_GROW_SPELL_CHANGED, new GrowSpellChangedArgs { changeType = changeType, spellName = spellName ?? "" });
        ActionControl.OnTriggerAction(ActionSpellUpdate, spellName ?? "");
    }
}
