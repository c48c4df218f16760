using HammerHatch.Core;
using HammerHatch.Economy;

namespace HammerHatch.Growth;

/// <summary>What practice has added to the hero, in whole percent.</summary>
public readonly record struct GrowAttributeTotals(int damage, int health, int defense);

/// <summary>The hero's practice. Nobody can practise yet: it adds nothing.</summary>
public partial class GrowSystem : Singleton<GrowSystem>
{
    public Task Init() => Task.CompletedTask;

    public GrowAttributeTotals GetAttributeTotals() => default;

    /// <summary>The factor that a bonus in percent makes; never below 1.</summary>
    public static float CalculateAttributeMultiplier(float percentageBonus) => 1 + MathF.Max(0, percentageBonus) / 100;

    /// <summary>Know-how among rewards, at most the largest number.</summary>
    public static int GetCharacterExperienceRewardAmount(IReadOnlyList<RewardArgs?>? rewards)
    {
        long sum = 0;
        foreach (RewardArgs? reward in rewards ?? [])
            if (reward is { num: > 0, itemName: "item_generic_xp" }) sum += reward.num;
        return (int)Math.Min(int.MaxValue, sum);
    }

    /// <summary>Notes where the hero stands before a gain.</summary>
    public GrowCharacterExperienceChange CaptureExperienceChange(int gainedExperience) => new() { gainedExperience = Math.Max(0, gainedExperience) };

    /// <summary>Notes where he stands after it.</summary>
    public void CompleteExperienceChange(GrowCharacterExperienceChange? change)
    {
    }

    /// <summary>Until the answer is disposed, a gain does not save by itself.</summary>
    public IDisposable DeferCharacterSave() => new DeferredSaveScope();

    private sealed class DeferredSaveScope : IDisposable
    {
        public void Dispose()
        {
        }
    }
}
