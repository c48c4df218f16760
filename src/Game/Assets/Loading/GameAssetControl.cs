using HammerHatch.Engine.Drawing;

namespace HammerHatch.Assets;

/// <summary>
/// Puts sprites on images by name, without waiting. Until a sprite has arrived the image is transparent. Of two assignments the
/// one that arrives last stays.
/// </summary>
public static class GameAssetControl
{
    private static readonly Sprite Placeholder = new("pixel_alpha", new ComposedPicture(1, 1, []));

    public static void AssignIcon(string? targetName, Image? target, Action? callback = null) =>
        AssignSpriteAsync(targetName, target, "icon_", callback).Forget();

    public static void AssignPicture(string? targetName, Image? target) => AssignSpriteAsync(targetName, target, "pic_", null).Forget();

    /// <summary>For sprites whose whole address is given.</summary>
    public static void AssignSpriteUI(string? targetName, Image? target, Action? callback = null) =>
        AssignSpriteAsync(targetName, target, "", callback).Forget();

    /// <param name="prefix">What stands before the name in the address.</param>
    /// <param name="callback">Called when the image shows what it will show, also where there is no such sprite.</param>
    public static async Task AssignSpriteAsync(string? targetName, Image? target, string prefix, Action? callback)
    {
        if (!target.Exists()) return;
        target.Sprite = Placeholder;
        if (!string.IsNullOrWhiteSpace(targetName))
        {
            Sprite? sprite = await GameAsset.GetSpriteAsync(prefix + targetName);
            if (!target.Exists())
            {
                GLog.LogWarning("Image(UI) Target is destroied for " + targetName);
                return;
            }
            target.Sprite = sprite;
        }
        callback?.Invoke();
    }
}
