/*
 * Init arms the component only for a unit with an entry sound; LateUpdate then retries until that
 * sound plays or the unit is dead or gone, and disables itself.
 */
namespace HammerHatch.Battle;

/// <summary>Lets a unit be heard once, when it is first seen in a running fight.</summary>
public sealed class UnitAudioHandler : Component, ILateUpdate
{
    private UnitBase? unit;

    public LateGroup LateGroup => LateGroup.Followers;

    public void Init(UnitBase? owner)
    {
        unit = owner;
        Enabled = owner?.UnitData?.entrySFX != null;
    }

    public void LateUpdate()
    {
        // A refused play leaves it enabled, so a later call tries again.
        if (!unit.Exists() || unit.isDead || unit.RootTransform is not { } root) Enabled = false;
        else if (BattleCombatLifetime.IsActive && BattlefieldFlowControl.IsCombatActive && IsInView(root.Position) && BattleAudio.TryPlayUnitEntry(unit))
            Enabled = false;
    }

    private static bool IsInView(Vector3 place)
    {
        if (BattleSceneContext.Camera is not { } camera) return false;
        Vector3 point = camera.WorldToViewport(place);
        // The edges count as seen: X = 1 passes, 1.01 does not.
        return point is { X: >= 0 and <= 1, Y: >= 0 and <= 1, Z: > 0 };
    }
}
