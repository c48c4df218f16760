/*
 * Turns the rewards of a fallen enemy into flying items and credits each reward once its last item
 * has finished. Drop reserves a place with the registered HUD provider, starts the items and
 * counts them down; the last one reports the arrival, adds the reward to the picked-up total and
 * raises the event. Where the world control is not ready, the same crediting happens at once,
 * without a flight. A static version number ties each flight to its battle, so that after Clear
 * late finishes credit nothing.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using HammerHatch.Engine.Assets;
using HammerHatch.Growth;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

public static class EventNameBattleDrop
{
    /// <summary>A reward has reached the hero. Carries <see cref="BattleDropPickedUpArgs"/>.</summary>
    public const string EVENT_BATTLE_DROP_PICKED_UP = "EVENT_BATTLE_DROP_PICKED_UP";
}

public sealed class BattleDropPickedUpArgs : Core.EventArgs
{
    /// <summary>Always one, with its whole count.</summary>
    public IReadOnlyList<BattleDropReward> rewards = [];
}

/// <summary>
/// Shows what fallen enemies leave and how it comes to the hero. One reward may fly as several things; it counts when the last of
/// them has arrived. Where nothing can be shown, the hero has it at once.
/// </summary>
public static class BattleDropControl
{
    private const int NormalPetFoodPresentationCount = 2, ElitePetFoodPresentationCount = 4, BossPetFoodPresentationCount = 8;

    /// <summary>
    /// Neighbours in the table are opposites, so two items in a row from an even index part to both
    /// sides.
    /// </summary>
    private static readonly Vector2[] SpreadDirections =
        [new(-1, 0.32f), new(1, -0.32f), new(-0.68f, -0.72f), new(0.68f, 0.72f), new(-0.92f, -0.42f), new(0.92f, 0.42f), new(-0.3f, 0.96f), new(0.3f, -0.96f)];

    private static readonly BattleDropRewardAccumulator pickedUpRewards = new();
    private static IBattleDropHUDReservationProvider? reservationProvider;

    /// <summary>Raised whenever a battle is cleared: what still flies then counts for nothing.</summary>
    private static int presentationVersion;

    public static void AddTo(TemplateShelf shelf) => shelf.Add(BattleAssetCollector.DropPrefabName, BattleDropTemplate.Build);

    public static bool Prepare() => BattleDropWorldControl.Prepare(BattleAssetCollector.DropPrefabName);

    public static void Clear()
    {
        // Raised before the items are cleared, so that a finish reported during the clearing
        // already counts as stale.
        presentationVersion++;
        BattleDropWorldControl.Clear();
        pickedUpRewards.Clear();
        if (TryGetReservationProvider(out IBattleDropHUDReservationProvider? provider)) provider.ResetReservations();
    }

    /// <summary>Lets the rewards of one enemy fly.</summary>
    /// <param name="launchOrigin">Where they come from.</param>
    /// <param name="landingOrigin">Around which place they land.</param>
    public static void Drop(int enemySpawnIndex, IReadOnlyList<BattleDropReward> rewards, EnemyRank enemyRank, Vector3 launchOrigin, Vector3 landingOrigin,
        BattleDropPickupSortingMode pickupSortingMode)
    {
        // Runs on across the rewards of one call instead of starting again for each, so that items
        // of different rewards do not share a direction until all eight are used.
        int visual = 0;
        foreach (BattleDropReward reward in rewards)
        {
            int count = ResolvePresentationCount(reward, enemyRank);
            // A count of 0 skips the reward altogether: no reservation, no credit and no event.
            if (count <= 0) continue;
            BattleDropSlotReservation? reservation = null;
            if (TryGetReservationProvider(out IBattleDropHUDReservationProvider? provider)) provider.TryReserve(reward, out reservation);
            // Declared inside the loop, so each reward's callback has its own countdown and the
            // version of the moment it was launched.
            int version = presentationVersion, remaining = count;
            if (!BattleDropWorldControl.IsReady)
            {
                reservation?.Arrive();
                OnPickupCompleted(reward, version);
                continue;
            }
            for (int k = 1; k <= count; k++, visual++)
            {
                if (BattleDropWorldControl.Spawn() is { } item)
                {
                    item.Object.Name = string.Create(CultureInfo.InvariantCulture, $"battle_drop_item_{reward.RewardId}_{k}");
                    // The division is between whole numbers, so the factor grows with each full
                    // round of directions: items 0 to 7 get 1, items 8 to 15 get 1.25.
                    item.Play(reward, launchOrigin, landingOrigin, ResolveSpreadDirection(enemySpawnIndex, visual), 1 + visual / 8 * 0.25f, null, OnVisualFinished, pickupSortingMode);
                    continue;
                }
                GLog.LogError("=== BattleDropControl: 创建世界掉落物失败 ===");
                // An item that could not be made counts as finished; otherwise the countdown would
                // never reach zero and the reward would be lost.
                OnVisualFinished();
            }

            void OnVisualFinished()
            {
                BattleAudio.PlayCollect(BattleAudio.DropCollect, 0.64f);
                // With four items the first three calls leave 3, 2 and 1 and stop here; the fourth
                // leaves 0 and credits the reward.
                if (--remaining > 0) return;
                reservation?.Arrive();
                OnPickupCompleted(reward, version);
            }
        }
    }

    /// <summary>What has reached the hero.</summary>
    public static BattleDropRewardSnapshot GetPickedUpSnapshot() => pickedUpRewards.CreateSnapshot();

    /// <summary>
    /// Null keeps the present provider; any other value replaces it.
    /// </summary>
    public static void RegisterReservationProvider(IBattleDropHUDReservationProvider? provider) => reservationProvider = provider ?? reservationProvider;

    public static void UnregisterReservationProvider(IBattleDropHUDReservationProvider? provider)
    {
        // Only the current provider can take itself out, so one that leaves late does not remove
        // its successor.
        if (reservationProvider == provider) reservationProvider = null;
    }

    public static bool TryGetReservationProvider([NotNullWhen(true)] out IBattleDropHUDReservationProvider? provider)
    {
        // A destroyed component is still a non-null reference, so it is dropped here before anyone
        // is handed it.
        if (reservationProvider is Component component && !component.Exists()) reservationProvider = null;
        provider = reservationProvider;
        return provider != null;
    }

    /// <summary>As how many things a reward is seen. Experience never flies.</summary>
    public static int ResolvePresentationCount(BattleDropReward? reward, EnemyRank enemyRank) => reward switch
    {
        null => 0,
        { IsGear: true } => 1,
        { RewardId: GrowSystem.ExperienceItemName } => 0,
        { RewardId: ItemConstant.MAT_PET_FOOD } => enemyRank switch
        {
            EnemyRank.Elite => ElitePetFoodPresentationCount,
            EnemyRank.Boss => BossPetFoodPresentationCount,
            _ => NormalPetFoodPresentationCount,
        },
        _ => 1,
    };

    /// <summary>Where a thing rolls to. Neighbouring enemies scatter theirs at different angles.</summary>
    public static Vector2 ResolveSpreadDirection(int enemySpawnIndex, int visualIndex)
    {
        // A negative index counts as 0, and larger ones wrap: 9 takes direction 1.
        Vector2 direction = SpreadDirections[Math.Max(0, visualIndex) % SpreadDirections.Length];
        // Enemy 3 turns its items by 33.75 degrees, enemy 8 by 0 again. The remainder of a
        // negative index is negative, hence the absolute value.
        float angle = float.DegreesToRadians(Math.Abs(enemySpawnIndex % 8) * 11.25f);
        return Vector2.Transform(Vector2.Normalize(direction), Matrix3x2.CreateRotation(angle));
    }

    private static void OnPickupCompleted(BattleDropReward reward, int expectedPresentationVersion)
    {
        // A flight launched before the last Clear carries an older version and ends here without
        // credit.
        if (expectedPresentationVersion != presentationVersion || reward.Clone() is not { } pickedUp) return;
        pickedUpRewards.Add(pickedUp);
        if (pickedUp is { IsGear: true, Rarity: > Rarity.Uncommon }) BattleAudio.PlayCollect(BattleAudio.DropRareReveal, 0.9f);
        EventManager.TriggerEvent(EventNameBattleDrop.EVENT_BATTLE_DROP_PICKED_UP, new BattleDropPickedUpArgs { rewards = [pickedUp] });
    }
}
