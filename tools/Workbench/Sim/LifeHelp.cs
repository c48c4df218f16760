using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Dungeons;
using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Idle;
using HammerHatch.Plunder;
using HammerHatch.Spells;
using HammerHatch.Stats;
using HammerHatch.Workbench.Sim.Errands;

namespace HammerHatch.Workbench.Sim;

/// <summary>
/// Stands in for what makes a hero grow beside his gear and is not built yet. Delete each part when its system arrives, and let the
/// simulation use the system.
/// </summary>
internal sealed class LifeHelp(int seed)
{
    /// <summary>What the mounts' growth adds to damage and health with each day, as a share.</summary>
    private const float DayShare = 0.002f;

    private readonly Random random = new(seed);
    private int days, thefts;

    private static int Cleared => CampaignSystem.GetCompletedLevelCount();

    /// <summary>Mounts: a stronger hero.</summary>
    public void Strengthen(UnitBase hero)
    {
        float share = 1 + DayShare * days;
        hero.RuntimeData!.attributes!.Modify(AttributeType.Damage, share, AttributeModifierOp.Multiply);
        hero.RuntimeData.attributes.Modify(AttributeType.Health, share, AttributeModifierOp.Multiply);
        hero.InitHealth(hero.RuntimeData.GetAttribute(AttributeType.Health), -1);
    }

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
        GrowSystem practice = GrowSystem.Instance;
        bool isNew = false;
        for (int level = 1; level <= GrowRules.MaxGrowLevel && Cleared >= 2; level++) isNew |= practice.TryClaimFree(GrowSystem.userdata.growTurn, level);
        return practice.CanReincarnate && practice.TryReincarnate() || isNew;
    }

    /// <summary>Takes what lies at the watch fire.</summary>
    public static void SitDown()
    {
        if (!AFKSystem.IsUnlocked()) return;
        AFKSystem.Instance.TryStartAccumulation();
        AFKSystem.Instance.ClaimReward(static _ => { });
    }

    /// <summary>Uses all keys of all doors.</summary>
    /// <returns>Seconds of the fights.</returns>
    public double RunErrands(ErrandRunner errands)
    {
        days++;
        double seconds = 0;
        foreach (DungeonDoor door in RushSystem.Doors)
            for (int tries = 0; tries < 2 && door.IsUnlocked && ItemControl.CountOwned(door.KeyItemName) > 0; tries++)
            {
                ErrandTry errand = errands.Try(door, () => Strengthen(BattleUnitControl.PlayerUnit!));
                seconds += errand.Seconds;
            }
        return seconds;
    }

    /// <summary>Two thefts, of which as many succeed as "sim plunder" measures.</summary>
    /// <returns>Seconds that it took.</returns>
    public double Plunder()
    {
        if (!PlunderSystem.IsUnlocked()) return 0;
        for (int i = 0; i < 2; i++)
            PlunderSystem.Instance.SettleAsync($"life_{++thefts}", random.NextDouble() < 0.66 ? BattleEndResultType.CloseCallVictory : BattleEndResultType.Defeat).Forget();
        return 70;
    }
}
