using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>How pets take their places around the hero.</summary>
public enum BattlePetFormationMoveMode
{
    /// <summary>They swing in behind him.</summary>
    SmoothFollow = 0,

    /// <summary>They run straight to their places while he stands.</summary>
    FastSettle = 1,
}

// Where they stand around the hero.
public static partial class BattlePetControl
{
    /// <summary>Half of the room that they need across the battlefield, in world units.</summary>
    public const float FormationHalfHeight = 0.9f;

    private static readonly Vector2[] CombatFormationOffsets = [new(1.05f, 0), new(0.55f, -FormationHalfHeight), new(0.55f, FormationHalfHeight)];
    private static readonly Vector2[] PreviewFormationOffsets = [new(1.35f, 0), new(0.55f, -FormationHalfHeight), new(0.55f, FormationHalfHeight)];

    public static int FormationSlotCount => CombatFormationOffsets.Length;

    /// <summary>From the hero to a place in battle; zero for a place that there is not.</summary>
    public static Vector2 GetFormationOffset(int slotIndex, UnitCamp camp)
    {
        Vector2 offset = At(CombatFormationOffsets, slotIndex);
        return camp == UnitCamp.Enemy ? offset with { X = -offset.X } : offset;
    }

    /// <summary>From the hero to a place in the lobby; zero for a place that there is not.</summary>
    public static Vector2 GetPreviewFormationOffset(int slotIndex) => At(PreviewFormationOffsets, slotIndex);

    /// <summary>
    /// The point of the world where a pet stands. At the edge of the battlefield the whole formation moves in, so that its places never
    /// come closer to each other.
    /// </summary>
    /// <param name="pet">Null while it is being made.</param>
    public static Vector2 ResolveFormationPosition(UnitBase? hero, UnitBase? pet, Vector2 slotOffset)
    {
        if (!hero.Exists() || hero.RootTransform is not { } root) return Vector2.Zero;
        float radius = pet.Exists() ? pet.BodyRadius : UnitBase.DefaultBodyRadius;
        Vector3 at = root.Position;
        float middle = at.Y;
        middle += BattlefieldControl.ClampWorldPosition(at with { Y = middle + FormationHalfHeight }, radius).Y - (middle + FormationHalfHeight);
        middle += BattlefieldControl.ClampWorldPosition(at with { Y = middle - FormationHalfHeight }, radius).Y - (middle - FormationHalfHeight);
        Vector3 place = BattlefieldControl.ClampWorldPosition(new Vector3(at.X + slotOffset.X, middle + slotOffset.Y, at.Z), radius);
        return new Vector2(place.X, place.Y);
    }

    /// <param name="offsets">From the hero, one for each place; the lobby's usual ones where it is null or ends.</param>
    public static void SetPreviewFormation(
        IReadOnlyList<Vector2>? offsets, bool facesPlayer, float moveSpeedMultiplier, BattlePetFormationMoveMode moveMode)
    {
        for (int i = 0; i < companions.Count; i++)
            companions[i].Brain.SetFormationOffset(i < offsets?.Count ? offsets[i] : GetPreviewFormationOffset(i), facesPlayer, moveSpeedMultiplier, moveMode);
    }

    public static void RestorePreviewFormation(float moveSpeedMultiplier, BattlePetFormationMoveMode moveMode) =>
        SetPreviewFormation(PreviewFormationOffsets, facesPlayer: false, moveSpeedMultiplier, moveMode);

    /// <summary>All stand in their places at once: for a world that nobody has seen yet.</summary>
    public static void TakePlaces()
    {
        foreach ((BattlePetBrain brain, _) in companions) brain.TakePlace();
    }

    public static void RestoreCombatFormation() =>
        SetPreviewFormation(CombatFormationOffsets, facesPlayer: false, 1, BattlePetFormationMoveMode.SmoothFollow);

    /// <summary>Whether nobody is on the way to his place any more.</summary>
    public static bool ArePreviewPetsAtFormation()
    {
        foreach ((BattlePetBrain brain, _) in companions)
            if (!brain.IsAtFormationAnchor) return false;
        return true;
    }

    private static Vector2 At(Vector2[] offsets, int slotIndex) => (uint)slotIndex < (uint)offsets.Length ? offsets[slotIndex] : Vector2.Zero;
}
