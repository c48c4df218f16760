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
        private Sprite? shown;
        private bool isLoading;

        public async Task Show(Image image, string address)
        {
            // On its way, or there, unless somebody has put another picture on the image or switched it off.
            if (wanted == address && (isLoading || shown != null && image.Sprite == shown && image.Enabled)) return;
            wanted = address;
            shown = null;
            isLoading = true;
            image.Enabled = false;
            Sprite? sprite = address.Length == 0 ? null : await GameAsset.GetSpriteAsync(address);
            if (wanted != address || !image.Exists()) return;
            isLoading = false;
            image.Sprite = shown = sprite;
            image.Enabled = sprite != null;
        }
    }
}
