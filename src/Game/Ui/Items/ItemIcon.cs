using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>
/// Puts icons that come from tables on images. An image is hidden until its icon is there, and for good where there is none; what was
/// asked for last is what shows, whichever arrives first.
/// </summary>
public static class ItemIcon
{
    public static void ShowIcon(this Image image, AssetReference icon)
    {
        image.PreserveAspect = true;
        image.Object.GetOrAdd<IconRequest>().Show(image, icon.Address ?? "").Forget();
    }

    private sealed class IconRequest : Component
    {
        private string? wanted;

        public async Task Show(Image image, string address)
        {
            if (wanted == address) return;
            wanted = address;
            image.Enabled = false;
            Sprite? sprite = address.Length == 0 ? null : await GameAsset.GetSpriteAsync(address);
            if (wanted != address || !image.Exists()) return;
            image.Sprite = sprite;
            image.Enabled = sprite != null;
        }
    }
}
