using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Drawing;

/// <summary>Readies pictures before they are shown. A picture that nobody readied appears a frame or two late.</summary>
public static class Pictures
{
    /// <summary>Whether everything that the last frame shows, also what is covered, is there; always without a window.</summary>
    public static bool AreReady => EngineRuntime.Current.PictureCheck?.Invoke() ?? true;

    /// <summary>Ends when all are ready: for loading screens and for pages that shall appear at once. Without a window nothing has to be waited for.</summary>
    /// <param name="pictures">Drawings, parts of figures, composed pictures.</param>
    /// <param name="scale">Virtual pixels per drawing unit at which they will be shown.</param>
    public static Task Prepare(IEnumerable<Picture> pictures, float scale = 1) =>
        EngineRuntime.Current.PicturePreparer?.Invoke(pictures, scale) ?? Task.CompletedTask;
}
