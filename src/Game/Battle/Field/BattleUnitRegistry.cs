using System.Runtime.InteropServices;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// The one list of all units in the battle world. It tells them when combat begins and ends; the other file answers who of them
/// stands near whom.
/// </summary>
public static partial class BattleUnitRegistry
{
    private static readonly List<UnitBase> activeUnits = [];
    private static int lastPruneFrame = -1;

    /// <summary>The number of a camp's living units may have changed.</summary>
    public static event Action<UnitCamp>? AliveCountChanged;

    /// <summary>All units, the dead too while they are seen. Read it at once: it changes with the list.</summary>
    public static ReadOnlySpan<UnitBase> ActiveUnits => CollectionsMarshal.AsSpan(activeUnits);

    /// <summary>Combat runs: damage counts only now.</summary>
    public static bool IsBattleActive => BattleCombatLifetime.IsActive;

    public static void Register(UnitBase? unit)
    {
        if (!unit.Exists() || activeUnits.Contains(unit)) return;
        BattleEngagementControl.ReleaseUnit(unit);
        activeUnits.Add(unit);
        BattleSpatialIndex.MarkDirty();
        BattleCombatDiagnostics.RegisterUnit(unit);
        AliveCountChanged?.Invoke(unit.Camp);
    }

    public static void Unregister(UnitBase? unit)
    {
        if (unit == null) return;
        BattleEngagementControl.ReleaseUnit(unit);
        if (!activeUnits.Remove(unit)) return;
        BattleSpatialIndex.MarkDirty();
        BattleCombatDiagnostics.UnregisterUnit(unit, "unregister");
        AliveCountChanged?.Invoke(unit.Camp);
    }

    /// <summary>A unit died. It stays in the list until it is unregistered, but nobody counts or finds it any more.</summary>
    public static void NotifyUnitDefeated(UnitBase? unit)
    {
        if (unit == null) return;
        BattleSpatialIndex.MarkDirty();
        BattleEngagementControl.ReleaseDefeatedUnit(unit);
        BattleCombatDiagnostics.UnregisterUnit(unit, "defeated");
        AliveCountChanged?.Invoke(unit.Camp);
    }

    public static void NotifyBattleStart()
    {
        BattleCombatLifetime.Begin();
        PruneMissingUnits();
        BattleCombatDiagnostics.Begin(activeUnits);
        for (int i = activeUnits.Count - 1; i >= 0; i--)
            if (i < activeUnits.Count) activeUnits[i].OnBattleStart();
    }

    public static void NotifyBattleEnd()
    {
        BattleCombatLifetime.End();
        PruneMissingUnits();
        for (int i = activeUnits.Count - 1; i >= 0; i--)
            if (i < activeUnits.Count) activeUnits[i].OnBattleEnd();
        BattleCombatDiagnostics.End();
    }

    /// <summary>Forgets all units and ends combat; subscribers stay.</summary>
    public static void Clear()
    {
        activeUnits.Clear();
        nearbyUnits.Clear();
        BattleTurn.Clear();
        lastPruneFrame = -1;
        BattleSpatialIndex.Clear();
        BattleCombatLifetime.End();
        BattleEngagementControl.Clear();
        BattleCombatDiagnostics.Reset();
        AliveCountChanged?.Invoke(UnitCamp.Ally);
        AliveCountChanged?.Invoke(UnitCamp.Enemy);
    }

    public static void ResetRuntime()
    {
        AliveCountChanged = null;
        Clear();
    }

    /// <summary>Drops units that the scene destroyed without a word.</summary>
    private static void PruneMissingUnits()
    {
        if (lastPruneFrame == Time.Frame) return;
        lastPruneFrame = Time.Frame;
        for (int i = activeUnits.Count - 1; i >= 0; i--)
        {
            if (activeUnits[i].Exists()) continue;
            activeUnits.RemoveAt(i);
            BattleSpatialIndex.MarkDirty();
        }
    }
}
