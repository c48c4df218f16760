using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// The units that can fight, sorted by camp and by squares of the ground, so that a question about a neighbourhood looks at few of
/// them. Built at the first question of a frame; who moves later in that frame keeps its square until the next one.
/// </summary>
public static class BattleSpatialIndex
{
    /// <summary>Side of a square in world units.</summary>
    public const float CellSize = 2;

    private static readonly Camp allies = new();
    private static readonly Camp enemies = new();
    private static int lastBuildFrame = -1;
    private static bool isDirty = true;

    /// <summary>Lets the next question build anew, also within the same frame.</summary>
    public static void MarkDirty() => isDirty = true;

    public static void Clear()
    {
        allies.Clear();
        enemies.Clear();
        lastBuildFrame = -1;
        isDirty = true;
    }

    /// <summary>Brings the index up to date with a list of units; those who cannot fight are left out.</summary>
    public static void EnsureBuilt(IReadOnlyList<UnitBase>? units)
    {
        int frame = Time.Frame;
        if (!isDirty && lastBuildFrame == frame) return;
        allies.Clear();
        enemies.Clear();
        for (int i = 0; i < (units?.Count ?? 0); i++)
        {
            UnitBase unit = units![i];
            if (unit.IsAvailableInBattle()) CampOf(unit.Camp).Add(unit);
        }
        lastBuildFrame = frame;
        isDirty = false;
    }

    /// <summary>All units of a camp in the order of the list; valid until the next build.</summary>
    public static IReadOnlyList<UnitBase> GetCampUnits(UnitCamp camp) => CampOf(camp).Units;

    public static float GetMaxBodyRadius(UnitCamp camp) => CampOf(camp).MaxBodyRadius;

    public static float GetMaxSearchRange(UnitCamp camp) => CampOf(camp).MaxSearchRange;

    /// <summary>
    /// Replaces the results with a camp's units in all squares that a radius around the centre touches: more than stand within it.
    /// A radius of 0 or less means all. They come by column, then by row, then in the order of the list.
    /// </summary>
    public static void FillNearby(UnitCamp camp, Vector2 center, float radius, List<UnitBase> results)
    {
        results.Clear();
        Camp from = CampOf(camp);
        if (radius <= 0 || float.IsInfinity(radius)) results.AddRange(from.Units);
        else from.Fill(ResolveCell(center - new Vector2(radius)), ResolveCell(center + new Vector2(radius)), results);
    }

    /// <summary>Column and row of the square in which a place lies.</summary>
    public static (int X, int Y) ResolveCell(Vector2 position) =>
        ((int)MathF.Floor(position.X * (1 / CellSize)), (int)MathF.Floor(position.Y * (1 / CellSize)));

    /// <summary>One number for a square: the column in the upper half, the row in the lower.</summary>
    public static long ResolveCellKey(int x, int y) => (long)x << 32 | (uint)y;

    private static Camp CampOf(UnitCamp camp) => camp == UnitCamp.Ally ? allies : enemies;

    private sealed class Camp
    {
        public readonly List<UnitBase> Units = [];
        private readonly List<(int X, int Y, UnitBase Unit)> bySquare = [];

        public float MaxBodyRadius { get; private set; }

        public float MaxSearchRange { get; private set; }

        public void Clear()
        {
            Units.Clear();
            bySquare.Clear();
            MaxBodyRadius = MaxSearchRange = 0;
        }

        public void Add(UnitBase unit)
        {
            Units.Add(unit);
            MaxBodyRadius = MathF.Max(MaxBodyRadius, unit.BodyRadius);
            MaxSearchRange = MathF.Max(MaxSearchRange, unit.ResolveBattleTargetSearchRange());

            // A battle has few units: a sorted list is quicker than a map of squares, and it allocates nothing.
            (int x, int y) = ResolveCell(unit.GroundPosition);
            int at = bySquare.Count;
            while (at > 0 && IsAfter(bySquare[at - 1], x, y)) at--;
            bySquare.Insert(at, (x, y, unit));
        }

        public void Fill((int X, int Y) low, (int X, int Y) high, List<UnitBase> results)
        {
            foreach ((int x, int y, UnitBase unit) in bySquare)
            {
                if (x > high.X) return;
                if (x >= low.X && y >= low.Y && y <= high.Y) results.Add(unit);
            }
        }

        private static bool IsAfter((int X, int Y, UnitBase Unit) entry, int x, int y) => entry.X > x || entry.X == x && entry.Y > y;
    }
}
