/*
 * Checks that preloading a popup paints its pictures at a fitting scale before it opens. It
 * records what the preparer is asked for, then opens the popup and compares the record with the
 * frames really shown.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Home;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

public sealed class PreloadTests : PlayedUi
{
    [Fact]
    public void What_a_page_will_show_is_painted_before_it_opens()
    {
        var painted = new Dictionary<Picture, float>();
        // Paints nothing and only notes the scale; a picture asked for twice keeps the last one.
        Runtime.PicturePreparer = (pictures, scale) =>
        {
            foreach (Picture picture in pictures) painted[picture] = scale;
            return Task.CompletedTask;
        };
        UIPreloadControl.Preload(new UIPreloadProfile { prefabReferences = [new(PopupRate.Address)] });
        Hand.Wait(15);
        // Removed before the popup opens, so the opening cannot add to the record.
        Runtime.PicturePreparer = null;
        Assert.False(PopupControl.HasActivePopup);

        PopupControl.OpenInternal(new PopupArgs { popupName = PopupRate.Address });
        Hand.Wait(60);
        Image[] frames = [.. Root.FindAll<Image>(includeInactive: false).Where(image => image.Object.FindAbove<PopupBase>() != null && image is { Enabled: true, Type: ImageType.Sliced, SliceScale: > 0 })];
        // Without this the check below would pass on an empty list.
        Assert.NotEmpty(frames);
        // Not coarser than it is shown, and not as fine as its stretched middle would have it either.
        float finest = frames.Max(frame => frame.SliceScale) * 2;
        // A picture that was never painted gives 0 and fails the lower bound; the hundredth allows
        // for rounding.
        Assert.All(frames, frame => Assert.InRange(painted.GetValueOrDefault(frame.Sprite!.Picture), frame.SliceScale * 0.99f, finest));
    }
}
