namespace HammerHatch.Growth;

/// <summary>How far the player has brought a talent.</summary>
public sealed class UserTalentArgs
{
    public int level;
}

/// <summary>The player's talents. They are not saved: nobody can learn any yet.</summary>
public sealed class UserTalent
{
    public int advancedLevel;
    public int takeRewardLevel;
    public List<int> listTalentLevel = [];
    public Dictionary<string, UserTalentArgs?>? dictTalent = new(StringComparer.Ordinal);

    public void InitData()
    {
        listTalentLevel = [];
        dictTalent = new(StringComparer.Ordinal);
    }

    public bool IsEmpty() => dictTalent is null or { Count: 0 };

    public void EnsureValid() => dictTalent ??= new(StringComparer.Ordinal);

    public UserTalentArgs? GetTalentArgs(string? talentName) => string.IsNullOrEmpty(talentName) ? null : dictTalent?.GetValueOrDefault(talentName);

    public UserTalentArgs? GetOrCreateTalentArgs(string? talentName)
    {
        if (string.IsNullOrEmpty(talentName)) return null;
        EnsureValid();
        return GetTalentArgs(talentName) ?? (dictTalent![talentName] = new UserTalentArgs());
    }
}

/// <summary>What came of raising a talent.</summary>
public sealed class TalentUpgradeResult
{
    public TalentData? talentData;
    public int levelBeforeUpgrade;
    public int levelAfterUpgrade;
    public bool didLevelUp;
}
