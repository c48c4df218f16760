using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>Gives spawned units the strength of their level.</summary>
public static class UnitLevels
{
    extension(UnitFormula)
    {
        /// <summary>Gives a spawned unit its level with the damage and health of it, in full health. Modifiers of the two are dropped.</summary>
        public static void ApplyUnitProgression(UnitRuntimeData? runtimeData, int level)
        {
            if (runtimeData == null) return;
            runtimeData.unitLevel = UnitFormula.NormalizeLevel(level);
            foreach (UnitAttributeValue? entry in runtimeData.unitData?.baseAttributes ?? [])
            {
                if (entry is not { GrowsWithUnitLevel: true, AttributeType: AttributeType.Damage or AttributeType.Health }) continue;
                runtimeData.attributes?.SetBase(
                    entry.AttributeType, UnitFormula.CalculateAttribute(entry.baseValue, runtimeData.unitData!.ResolvedGrowthRate, runtimeData.unitLevel));
            }
            runtimeData.currentHealth = MathF.Max(1, runtimeData.GetAttribute(AttributeType.Health));
        }

        /// <summary>The same for enemies only.</summary>
        public static void ApplyEnemyLevel(UnitRuntimeData? runtimeData, int level)
        {
            if (runtimeData?.camp == UnitCamp.Enemy) UnitFormula.ApplyUnitProgression(runtimeData, level);
        }
    }
}
