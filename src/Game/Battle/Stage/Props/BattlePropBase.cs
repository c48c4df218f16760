/*
 * Gives a prop its life cycle. PropSession positions the object and calls Init, which starts depth
 * sorting, plays the spawn effect and then runs OnInit; Dispose runs OnDispose once per Init.
 */
using HammerHatch.Assets;

namespace HammerHatch.Battle;

/// <summary>A thing that stands in the battle world for a while.</summary>
public abstract class BattlePropBase : Component
{
    public BattlePropData? Data { get; private set; }

    public bool IsActive { get; private set; }

    public void Init(BattlePropData data)
    {
        Data = data;
        IsActive = true;
        Object.Get<BattlePropDepthSorter>()?.Init(Transform);
        if (data.spawnVFX is { } effect && VFXManager.TryGetInstance(out VFXManager? effects))
            effects.PlayVFX(effect.vfxKey, new Vector2(Transform.Position.X, Transform.Position.Y) + data.spawnVFXOffset);
        OnInit();
    }

    public void Dispose()
    {
        if (!IsActive) return;
        // Cleared before the hook runs, so a Dispose called again from OnDispose returns at once.
        IsActive = false;
        OnDispose();
        // Cleared last, so OnDispose can still read it.
        Data = null;
    }

    protected virtual void OnInit()
    {
    }

    protected virtual void OnDispose()
    {
    }
}

/// <summary>A thing that only stands there.</summary>
public sealed class BattlePropObjectGeneric : BattlePropBase;
