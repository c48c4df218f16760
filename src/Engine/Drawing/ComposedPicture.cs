namespace HammerHatch.Engine.Drawing;

/// <summary>One layer of a composed picture.</summary>
/// <param name="Picture">What is laid down.</param>
/// <param name="Place">Where its frame lies in the composed frame, in units, y down.</param>
/// <param name="Tint">Multiplies its colours.</param>
/// <param name="Angle">Degrees clockwise about the middle of its place.</param>
public readonly record struct PictureLayer(Picture Picture, Box Place, Rgba Tint, float Angle = 0);

/// <summary>Several pictures laid over each other and kept as one: a face from its layers, a shard with its mount's head on it.</summary>
public sealed class ComposedPicture(float width, float height, IReadOnlyList<PictureLayer> layers) : Picture(width, height)
{
    /// <summary>Layers from back to front.</summary>
    public IReadOnlyList<PictureLayer> Layers { get; } = layers;
}
