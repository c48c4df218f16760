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
        // A quad from the middle of a picture asks for no size, and yet leaves a hole where there is none. It counts only where no other quad
        // tells: the middle of a frame may be stretched thirty times.
        var scales = new Dictionary<Picture, (bool Told, float Scale)>();
        foreach (ref readonly Quad quad in list.Quads)
        {
            if (Picture.ById(quad.Picture) is not { } picture) continue;
            float across = Vector2.Distance(quad.A, quad.B) / (picture.Width * MathF.Abs(quad.U1 - quad.U0));
            float down = Vector2.Distance(quad.A, quad.D) / (picture.Height * MathF.Abs(quad.V1 - quad.V0));
            float told = quad.WantedScale(across, down);
            (bool Told, float Scale) wanted = told > 0 ? (true, told) : (false, MathF.Min(across, down));
            if (float.IsFinite(wanted.Scale) && wanted.CompareTo(scales.GetValueOrDefault(picture)) > 0) scales[picture] = wanted;
        }
        return Task.WhenAll(scales.Select(wanted => Prepare([wanted.Key], wanted.Value.Scale)));
    }
}
