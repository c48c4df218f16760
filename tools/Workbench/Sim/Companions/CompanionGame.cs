using HammerHatch.Campaign;
using HammerHatch.Guide;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Rewards;

namespace HammerHatch.Workbench.Sim.Companions;

/// <summary>The game's core with nest and stable, from start to end of a visit.</summary>
internal sealed class CompanionGame : IDisposable
{
    /// <param name="dataFolder">Where the save lies.</param>
    /// <param name="now">Unix seconds at the start.</param>
    public CompanionGame(string dataFolder, long now)
    {
        Core = new CoreGame(dataFolder, now);
        // They open with the campaign, whatever the shipped table says today.
        foreach (string feature in new[] { GrowPetConfig.FeatureName, CampaignMountUnlockRules.MountFeatureName }) AllFeature.Find(feature)!.unlockConditionType = FeatureUnlockConditionType.Level;
        SceneObject systems = Scenes.Create("companions");
        systems.Add<RewardSystem>().Init();
        systems.Add<RedDotSystem>().Init();
        Mounts = systems.Add<MountSystem>();
        Mounts.Init();
        Pets = systems.Add<GrowPetSystem>();
        Pets.Init();
    }

    public CoreGame Core { get; }

    public GrowPetSystem Pets { get; }

    public MountSystem Mounts { get; }

    /// <summary>Puts the player before a level of the campaign.</summary>
    public static void StandBefore(int chapter, int level) =>
        CampaignSystem.userdata.completedLevelCount = (chapter - 1) * CampaignSystem.CampaignLevelsPerChapter + level - 1;

    /// <summary>Lets time pass at once.</summary>
    public void Pass(long seconds) => Core.Runtime.Step(seconds, draw: false);

    /// <summary>Lets a frame pass, and no time: some commands are heard once a frame.</summary>
    public void NextFrame() => Core.Runtime.Step(0, draw: false);

    public void Dispose() => Core.Dispose();
}
