using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Idle;
using HammerHatch.Mounts;
using HammerHatch.Shop;
using HammerHatch.Spells;

namespace HammerHatch.Workbench.Sim;

/// <summary>What a sensible player does at home beside forging and breeding. Each says whether there was anything to do.</summary>
internal static class SensibleHabits
{
    /// <summary>Learns tunes, improves them and hums the best.</summary>
    public static bool Learn()
    {
        if (!FeatureUtility.CheckIsUnlock(GrowSpellSystem.FeatureName)) return false;
        GrowSpellSystem tunes = GrowSpellSystem.Instance;
        bool isNew = false;
        while (tunes.TrySummon(GrowSpellSystem.SummonX5Count, GrowSpellSystem.SummonX5TokenCost, out _)) isNew = true;
        return tunes.TryUpgradeAll(out _) | tunes.TryAutoEquip() | isNew;
    }

    /// <summary>Takes every free reward of practice, and begins anew at its top.</summary>
    public static bool Practise()
    {
        if (!FeatureUtility.CheckIsUnlock(GrowSystem.FeatureName)) return false;
        GrowSystem practice = GrowSystem.Instance;
        bool isNew = false;
        for (int level = 1; level <= GrowRules.MaxGrowLevel; level++) isNew |= practice.TryClaimFree(GrowSystem.userdata.growTurn, level);
        return practice.CanReincarnate && practice.TryReincarnate() || isNew;
    }

    /// <summary>Takes what lies at the watch fire.</summary>
    public static bool SitDown()
    {
        if (!AFKSystem.IsUnlocked()) return false;
        AFKSystem.Instance.TryStartAccumulation();
        return AFKSystem.Instance.ClaimReward(static _ => { });
    }

    /// <summary>Looks for parts with every stamp, invites and improves whoever can be, and rides the rarest.</summary>
    public static bool Ride(FastGame game)
    {
        if (!MountSystem.IsUnlocked()) return false;
        MountSystem stable = MountSystem.Instance;
        bool isNew = false;
        while (Improve(game, stable) || game.InNextFrame(stable.CanRecruitMount) && stable.TryRecruitFragments(out _)) isNew = true;
        if (stable.GetOwnedMounts().MaxBy(static mount => (mount.mountData.rarity, mount.userMount.level)) is { } best) stable.TryEquipMount(best.userMount.instanceId);
        return isNew;
    }

    /// <summary>Takes what the road fund pays for free.</summary>
    public static bool CollectFund()
    {
        if (!FundSystem.CanClaimAnyReward(FundSystem.DefaultFundId) || !AllFund.TryGetFund(FundSystem.DefaultFundId, out FundData? fund)) return false;
        bool isNew = false;
        for (int i = 0; i < fund.rewardNodes!.Count; i++)
            if (FundSystem.TryGetNodeState(fund, i, out FundNodeStateSnapshot state) && state.CanClaimFree)
                isNew |= FundSystem.Instance.TryClaimReward(fund.fundId, fund.rewardNodes[i]?.nodeId, FundRewardTrack.Free);
        return isNew;
    }

    /// <summary>The stable hears one wish a frame.</summary>
    private static bool Improve(FastGame game, MountSystem stable) =>
        stable.GetMountCatalog().Find(MountSystem.CanProgressMount) is { } next && game.InNextFrame(() =>
            next.userMount == null ? stable.TryUnlockMount(next.mountData.battleMountName) : stable.TryUpgradeMount(next.userMount.instanceId));
}
