using System.Numerics;
using HammerHatch.Core;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Assets;

/// <summary>Plays visual effects by key. None is prepared yet, so nothing is played.</summary>
public partial class VFXManager : Singleton<VFXManager>
{
    /// <summary>Whether a battle effect can be played now.</summary>
    public bool IsBattleVFXPrepared(string vfxKey) => false;

    /// <summary>Plays an effect in the world; null where it cannot.</summary>
    public SceneObject? PlayVFX(
        string vfxKey, Vector2 position, float angle = 0, float scale = 1, Vector2[]? controlPoints = null, SceneObject[]? controlObjects = null) => null;
}
