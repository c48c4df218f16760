/*
 * Answers questions about talents with fixed neutral values and runs their page. Init hands Open
 * to the home tab; Open and TryUpgradeTalent both go through Refresh, whose event makes UITalent
 * show itself. TalentControl passes Open and Close on to the singleton. The player's record is
 * static, and GrowthModule.Reset has it replaced by a new one.
 */
using HammerHatch.Guide;
using HammerHatch.Stats;

namespace HammerHatch.Growth;

/// <summary>
/// Talents, which sleep: whoever counts on them can ask already and hears that they add nothing. Their page stands closed.
/// </summary>
public sealed class TalentSystem : Singleton<TalentSystem>
{
    public const string FeatureName = "feature_talent", UIName = "talent";

    private static readonly HomeTab Tab = new(UIName, FeatureName);

    private static UserTalent record = new();

    /// <summary>Somebody tried to raise a talent.</summary>
    public event Action<TalentUpgradeResult>? OnTalentChanged;

    public Task Init() => Tab.Init(Open);

    public void Open()
    {
        if (Tab.Open()) Refresh(null);
    }

    public void Close() => Tab.Close();

    public void Refresh(TalentUpgradeResult? result) => EventManager.TriggerEvent(EventNameTalent.EVENT_TALENT_REFRESH_UI, new UITalentArgs { upgradeResult = result });

    public int GetTalentLevel(string? talentName) => 0;

    public float GetTalentValue(string? talentName) => 0;

    public int GetEffectTalentLevel(TalentEffectType effectType) => 0;

    public float GetEffectTalentValue(TalentEffectType effectType) => 0;

    public int GetAttributeTalentLevel(AttributeType attributeType) => 0;

    public float GetAttributeTalentValue(AttributeType attributeType) => 0;

    /// <summary>
    /// Goes with the upgrade cost of 0 below: a caller that asks this first does not take the 0 for
    /// a free level.
    /// </summary>
    public bool IsTalentMaxLevel(string? talentName) => true;

    public int GetUpgradeCost(string? talentName) => 0;

    public int GetBattleStartCoinBonus() => 0;

    public float GetSettlementCoinBonusRate() => 0;

    public float GetExperienceBonusRate() => 0;

    public List<AttributeModifierEntry> BuildGlobalUnitModifiers() => [];

    public IReadOnlyList<TalentData> GetAllTalentData()
    {
        // Makes sure that listData is not null. The caller gets the table's own list, not a copy,
        // and a later Initialize puts another in its place.
        AllTalentData.EnsureLoaded();
        return AllTalentData.listData!;
    }

    public UserTalentArgs? GetUserTalentArgs(string? talentName) => record.GetTalentArgs(talentName);

    /// <summary>Tells everybody that nothing has changed.</summary>
    public bool TryUpgradeTalent(string? talentName, Action<TalentUpgradeResult>? onComplete)
    {
        // The fields keep their defaults: no talent, level 0 before and after, didLevelUp false.
        // Listeners hear it first, then the caller's callback, then the page.
        var result = new TalentUpgradeResult();
        OnTalentChanged?.Invoke(result);
        onComplete?.Invoke(result);
        Refresh(result);
        return false;
    }

    internal static void ResetRuntimeState() => record = new UserTalent();
}

/// <summary>The door to talents for buttons.</summary>
public static class TalentControl
{
    public static void Open() => TalentSystem.Instance.Open();

    public static void Close() => TalentSystem.Instance.Close();

    /// <summary>
    /// Does not ask TalentSystem, so neither OnTalentChanged nor a refresh of the page follows.
    /// </summary>
    public static bool TryUpgradeTalent(string? talentName) => false;
}
