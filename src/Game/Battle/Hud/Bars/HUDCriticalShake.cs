using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>Lets the picture tremble when the hero lands a critical. Those of others would keep it trembling.</summary>
public sealed class HUDCriticalShake : Component, IHUDComponent
{
    public CameraShakeData shake { get; init; } = new() { duration = 0.2f, positionStrength = new Vector2(0.08f, 0.06f) };

    public void Init() => HUDDamageEventBus.DamageApplied += OnDamageApplied;

    public void CleanUp() => HUDDamageEventBus.DamageApplied -= OnDamageApplied;

    private void OnDamageApplied(DamageAppliedEvent damage)
    {
        if (!damage.isCrit || damage.source == null || damage.source != BattleUnitControl.PlayerUnit?.RootTransform) return;
        if (CameraControl.TryGetInstance(out CameraControl? camera)) camera.PlayShake(shake, damage.worldPositionOverride ?? damage.target?.Position ?? Vector3.Zero);
    }
}
