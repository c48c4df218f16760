using System.Numerics;
using HammerHatch.Battle.Levels;
using HammerHatch.Battle.Units;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Battle.Weapons;

/// <summary>Shows what fallen enemies leave and how it comes to the hero. Nothing is shown yet: the hero has it at once.</summary>
public static partial class BattleDropControl
{
    private static readonly BattleDropRewardAccumulator pickedUpRewards = new();

    /// <summary>What flies: nothing to be seen yet.</summary>
    public static void AddTo(TemplateShelf shelf) => shelf.Add(BattleAssetCollector.DropPrefabName, () => new SceneObject(BattleAssetCollector.DropPrefabName));

    public static bool Prepare() => true;

    public static void Clear() => pickedUpRewards.Clear();

    /// <summary>Lets the rewards of one enemy fly.</summary>
    /// <param name="launchOrigin">Where they come from.</param>
    /// <param name="landingOrigin">Around which place they land.</param>
    public static void Drop(int enemySpawnIndex, IReadOnlyList<BattleDropReward> rewards, EnemyRank enemyRank, Vector3 launchOrigin, Vector3 landingOrigin) =>
        pickedUpRewards.AddRange(rewards);

    /// <summary>What has reached the hero.</summary>
    public static BattleDropRewardSnapshot GetPickedUpSnapshot() => pickedUpRewards.CreateSnapshot();
}
