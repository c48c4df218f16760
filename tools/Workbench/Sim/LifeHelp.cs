using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Spells;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Sim;

/// <summary>
/// Stands in for what makes a hero grow beside his gear and is not built yet. Delete each part when its system arrives, and let the
/// simulation use the system.
/// </summary>
internal sealed class LifeHelp(int seed)
{
    /// <summary>What each pet adds to damage and health, and each day on which they and the mounts grow, as shares.</summary>
    private const float PetShare = 0.08f, DayShare = 0.008f;

    /// <summary>Sheets of music behind the third door of the errands, for each key.</summary>
    private const int SheetsBehindDoor = 100;

    private readonly Random random = new(seed);
    private readonly int[] doors = [1, 1, 1];
    private int days;
    private double fireSince = -1;

    private static int Cleared => CampaignSystem.GetCompletedLevelCount();

    /// <summary>Pets and mounts: a stronger hero.</summary>
    public void Strengthen(UnitBase hero)
    {
        float share = 1 + PetShare * Open(4, 30, 50) + DayShare * days;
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

    /// <summary>The watch fire: a coin a second, four hammers an hour, for four hours; the first look finds it full.</summary>
    public void SitDown()
    {
        if (Cleared < 9) return;
        int seconds = fireSince < 0 ? 14400 : (int)Math.Min(14400, Time.UnscaledNow - fireSince);
        fireSince = Time.UnscaledNow;
        Gain(seconds, seconds / 900);
    }

    /// <summary>Two keys for each door. A door is won whose enemies are no stronger than those on the road; else the level below is swept.</summary>
    /// <returns>Seconds that it took.</returns>
    public double RunErrands()
    {
        days++;
        double seconds = 0;
        foreach ((int door, int opens) in new[] { (0, 11), (1, 14), (2, 20) })
        {
            for (int key = 0; key < 2 && Cleared >= opens - 1; key++)
            {
                int level = doors[door];
                seconds += 31;
                if (Strength(opens) * (1 + 1.2f * (level - 1)) <= Strength(Cleared + 1)) doors[door]++;
                else if (--level < 1) continue;
                if (door == 1) Gain(1000 + 100 * level, 8 + level / 5);
                if (door == 2) ItemControl.GainItem(ItemConstant.TOKEN_SPELL, SheetsBehindDoor);
            }
        }
        return seconds;
    }

    /// <summary>Two chests of the middle size, seven of ten won.</summary>
    /// <returns>Seconds that it took.</returns>
    public double Plunder()
    {
        if (Cleared < 15) return 0;
        for (int i = 0; i < 2; i++)
            if (random.NextDouble() < 0.7) Gain(800, random.Next(2));
        return 70;
    }

    private static int Open(params int[] stages) => stages.Count(stage => Cleared >= stage);

    private static float Strength(int stage) => UnitFormula.CalculateAttribute(1000, 1, stage);

    private static void Gain(int coins, int hammers)
    {
        if (coins > 0) ItemControl.GainItem(ItemConstant.CURRENCY_COIN, coins);
        if (hammers > 0) ItemControl.GainItem(ItemConstant.CURRENCY_HAMMER, hammers);
    }
}
