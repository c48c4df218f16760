using HammerHatch.Engine.Assets;

namespace HammerHatch.Arena;

/// <summary>One league: from which score it is reached, and what it pays.</summary>
public sealed class ArenaData : DataAsset
{
    /// <summary>Its key; the row's name where it is empty.</summary>
    public string arenaName { get => field.Length == 0 ? Name : field; set; } = "";

    /// <summary>Its place, from 1.</summary>
    public int leagueLevel { get; set; } = 1;

    /// <summary>Key of its name.</summary>
    public string displayKey { get; set; } = "";

    public AssetReference icon { get; set; }

    public int minimumScore { get; set; }

    /// <summary>What the common reward is multiplied with.</summary>
    public float rewardMultiplier { get; set; } = 1;

    /// <summary>Whether high scores inside the league pay more.</summary>
    public bool useHighScoreRewardTier { get; set; }

    public int highScoreRewardMinimumScore { get; set; }

    public float highScoreRewardMultiplier { get; set; } = 1;

    public string GetLocalizedName() => displayKey.Length == 0 ? arenaName : LocalizationResolver.GetLocalization(displayKey);

    public float GetRewardMultiplier(int score) =>
        useHighScoreRewardTier && score >= highScoreRewardMinimumScore ? highScoreRewardMultiplier : rewardMultiplier;
}

/// <summary>One item of the reward that all leagues share.</summary>
public sealed class ArenaRewardItemData
{
    public ItemData? itemData { get; set; }

    /// <summary>In the first league.</summary>
    public int baseAmount { get; set; } = 1;
}

/// <summary>So many of an item.</summary>
public sealed record ArenaRewardAmount(ItemData ItemData, int Amount);

/// <summary>What three days in the first league pay; the others multiply it.</summary>
public sealed class ArenaRewardData : DataAsset
{
    public List<ArenaRewardItemData?>? baseRewards { get; set; } = [];

    /// <summary>False, with nothing, where a row is faulty.</summary>
    public bool TryBuildRewards(float multiplier, out List<ArenaRewardAmount> rewards)
    {
        rewards = [];
        if (baseRewards == null || !(multiplier > 0)) return false;
        foreach (ArenaRewardItemData? reward in baseRewards)
        {
            if (string.IsNullOrEmpty(reward?.itemData?.itemName) || reward.baseAmount < 1 || rewards.Exists(one => one.ItemData.itemName == reward.itemData.itemName))
            {
                rewards.Clear();
                return false;
            }
            double amount = (double)multiplier * reward.baseAmount;
            rewards.Add(new(reward.itemData, amount >= int.MaxValue ? int.MaxValue : Math.Max(1, (int)Math.Round(amount, MidpointRounding.AwayFromZero))));
        }
        return rewards.Count > 0;
    }
}

/// <summary>The leagues and what they pay.</summary>
public sealed class ArenaDataCollection : GameDataCollectionBase
{
    public ArenaRewardData? rewardData { get; set; }

    /// <summary>All leagues.</summary>
    [AllRows]
    public List<ArenaData?>? listArenaData { get; set; }

    public override void InitializeRuntime() => AllArena.Initialize(this);
}
