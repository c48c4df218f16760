/*
 * Picks one half by chance at each play, switches it on with its particles and switches the other
 * off.
 */
using HammerHatch.Engine.World;

namespace HammerHatch.Assets;

/// <summary>Shows one of two halves, by chance.</summary>
public sealed class VFXSplitChunk : VFXBattleMonoBase
{
    /// <summary>Objects with particles.</summary>
    public SceneObject? vfxLeftChunk, vfxRightChunk;

    protected override void VFXBegin()
    {
        bool left = GameRandom.Looks.NextSingle() > 0.5f;
        // Both are set at each play, so nothing of an earlier choice stays.
        Show(vfxLeftChunk, left);
        Show(vfxRightChunk, !left);
    }

    private static void Show(SceneObject? chunk, bool shown)
    {
        if (chunk == null) return;
        chunk.Active = shown;
        if (shown) chunk.PlayParticles();
    }
}
