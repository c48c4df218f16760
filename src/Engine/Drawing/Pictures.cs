using System.Numerics;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Drawing;

/// <summary>Readies pictures before they are shown. A picture that nobody readied appears a frame or two late.</summary>
public static class Pictures
{
    /// <summary>Whether everything that the last frame shows, also what is covered, is there; always without a window.</summary>
    public static bool AreReady => EngineRuntime.Current.PictureCheck?.Invoke() ?? true;

    /// <summary>Whether there is a window for which pictures can be readied.</summary>
    public static bool CanPrepare => EngineRuntime.Current.PicturePreparer != null;

    /// <summary>Ends when all are ready: for loading screens and for pages that shall appear at once. Without a window nothing has to be waited for.</summary>
    /// <param name="pictures">Drawings, parts of figures, composed pictures.</param>
    /// <param name="scale">Virtual pixels per drawing unit at which they will be shown.</param>
    public static Task Prepare(IEnumerable<Picture> pictures, float scale = 1) =>
        EngineRuntime.Current.PicturePreparer?.Invoke(pictures, scale) ?? Task.CompletedTask;

    /// <summary>The same for all that a list shows, each in the size in which it is shown there.</summary>
    public static Task Prepare(DrawList list)
    {
        Dictionary<Picture, float> asked = [], middles = [];
        foreach (ref readonly Quad quad in list.Quads)
        {
            if (Picture.ById(quad.Picture) is not { } picture) continue;
            float across = Vector2.Distance(quad.A, quad.B) / (picture.Width * MathF.Abs(quad.U1 - quad.U0));
            float down = Vector2.Distance(quad.A, quad.D) / (picture.Height * MathF.Abs(quad.V1 - quad.V0));
            float scale = quad.WantedScale(across, down);
            // A quad from the middle of a picture asks for no size, and yet leaves a hole where there is none. It counts only where no other
            // quad tells: the middle of a frame is stretched thirty times.
            Dictionary<Picture, float> scales = scale > 0 ? asked : middles;
            if (scale <= 0) scale = MathF.Min(across, down);
            if (scale > scales.GetValueOrDefault(picture) && float.IsFinite(scale)) scales[picture] = scale;
        }
        return Task.WhenAll(asked.Concat(middles.Where(middle => !asked.ContainsKey(middle.Key))).Select(wanted => Prepare([wanted.Key], wanted.Value)));
    }
}
