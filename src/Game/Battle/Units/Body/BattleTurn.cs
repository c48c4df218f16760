namespace HammerHatch.Battle;

/// <summary>
/// Ends the turn of all units in a frame. All have thought by then, each looking at the others where they stood when the frame began;
/// now they take their steps and their blows fall. Of blows in the same frame chance decides which falls first, so that nobody wins a
/// duel by his place in a list.
/// </summary>
internal static class BattleTurn
{
    private static readonly List<BattleUnitMotor> movers = [];
    private static readonly List<UnitBase> strikers = [];

    public static void Add(BattleUnitMotor mover) => movers.Add(mover);

    public static void Add(UnitBase striker) => strikers.Add(striker);

    /// <summary>Called by every unit; the first call in a frame does it for all.</summary>
    public static void End()
    {
        foreach (BattleUnitMotor mover in movers)
            if (mover.Exists()) mover.Step();
        movers.Clear();
        if (strikers.Count == 0) return;
        if (strikers.Count > 1) GameRandom.Source.Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(strikers));
        for (int i = 0; i < strikers.Count; i++)
            if (strikers[i].Exists()) strikers[i].CommitPendingAnimationAttack();
        strikers.Clear();
    }

    public static void Clear()
    {
        movers.Clear();
        strikers.Clear();
    }
}
