using System.Numerics;
using HammerHatch.Battle.Flow;
using HammerHatch.Battle.Units;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Battle.Field;

/// <summary>All units of the battle world.</summary>
public static class BattleUnitRegistry
{
    private static readonly List<UnitBase> activeUnits = [];

    /// <summary>The living units of a camp may have changed.</summary>
    public static event Action<UnitCamp>? AliveCountChanged;

    public static bool IsBattleActive => BattleCombatLifetime.IsActive;

    public static void Register(UnitBase? unit)
    {
        if (!unit.Exists() || activeUnits.Contains(unit)) return;
        activeUnits.Add(unit);
        AliveCountChanged?.Invoke(unit.Camp);
    }

    public static void Unregister(UnitBase? unit)
    {
        if (unit != null && activeUnits.Remove(unit)) AliveCountChanged?.Invoke(unit.Camp);
    }

    public static void NotifyUnitDefeated(UnitBase? unit)
    {
        if (unit != null) AliveCountChanged?.Invoke(unit.Camp);
    }

    public static void NotifyBattleStart()
    {
        BattleCombatLifetime.Begin();
        for (int i = activeUnits.Count - 1; i >= 0; i--) activeUnits[i].OnBattleStart();
    }

    public static void NotifyBattleEnd()
    {
        BattleCombatLifetime.End();
        for (int i = activeUnits.Count - 1; i >= 0; i--) activeUnits[i].OnBattleEnd();
    }

    public static void Clear()
    {
        activeUnits.Clear();
        BattleCombatLifetime.End();
        AliveCountChanged?.Invoke(UnitCamp.Ally);
        AliveCountChanged?.Invoke(UnitCamp.Enemy);
    }

    /// <summary>The nearest valid target; a range of 0 or less has no limit.</summary>
    public static UnitBase? FindNearestOpponent(UnitBase? seeker, float targetSearchRange)
    {
        if (seeker?.RootTransform is not { } from) return null;
        UnitBase? nearest = null;
        float best = targetSearchRange > 0 ? targetSearchRange * targetSearchRange : float.MaxValue;
        foreach (UnitBase unit in activeUnits)
        {
            if (!seeker.IsValidBattleTarget(unit)) continue;
            Vector3 way = unit.RootTransform!.Position - from.Position;
            float distance = way.X * way.X + way.Y * way.Y;
            if (distance > best || nearest != null && distance >= best) continue;
            nearest = unit;
            best = distance;
        }
        return nearest;
    }

    /// <summary>The way that a standing unit should give to its neighbours.</summary>
    public static Vector2 ResolveOverlapCorrection(UnitBase seeker) => Vector2.Zero;
}
