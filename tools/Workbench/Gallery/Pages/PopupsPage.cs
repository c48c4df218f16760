/*
 * Shows the small, medium and large popup and the practice frame in a grid of two by two. Build
 * first makes and fills all four at full size, then hangs each root in a box of 1080 x 1920 that
 * is scaled to 0.41. The sub-tabs of practice can really be switched, through Choose; the
 * callbacks given to the frames are empty.
 */
using HammerHatch.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>The three sizes of popups with what stands at their feet, at half their size, and the frame of practice.</summary>
internal sealed class PopupsPage : IGalleryPage
{
    public string Name => "popups";

    public void Build(SceneObject room, GameContent content)
    {
        PopupFrame small = FrameKit.Popup("small", Words.Plain("Small"), PopupSize.Small, 780, () => { });
        small.FootButton("btn_ok", ButtonLook.Primary, Words.Plain("Take it"));
        PopupFrame medium = FrameKit.Popup("medium", Words.Plain("Medium"), PopupSize.Medium, 1200, () => { });
        medium.FootButton("btn_no", ButtonLook.Secondary, Words.Plain("Improve"), Foot.Left);
        medium.FootPrice("btn_yes", ButtonLook.Primary, Words.Plain("Feed"), "icon_item_mat_pet_food", Foot.Right).Show("170");
        PopupFrame large = FrameKit.Popup("large", Words.Plain("Large"), PopupSize.Large, 1540, () => { });
        large.FootPrice("btn_join", ButtonLook.Primary, Words.Plain("Join"), "").Show("$9.99");
        PracticeFrame practice = PracticeFrame.Build("practice", () => { });
        practice.Pages.Card("card", 24, PracticeFrame.CardTop, 1032, 1334);
        for (int i = 0; i < practice.SubTabs.Length; i++)
        {
            // Each callback needs its own copy, because all share the loop's one variable i, which
            // would be past the last tab by the time one is pressed.
            int tab = i;
            practice.SubTabs[i].Bind(() => Choose(tab), "");
        }
        // Selects the second sub-tab, so that chosen and unchosen ones are both to be seen from
        // the start.
        Choose(1);
        practice.Tabs.SetDot(0, true);
        practice.Tabs.SetLocked(2, true);

        SceneObject[] roots = [small.Root, medium.Root, large.Root, practice.Root];
        for (int i = 0; i < roots.Length; i++)
        {
            SceneObject place = room.Box("place", i % 2 * 540 + 6, i / 2 * 800, 1080, 1920);
            // Scaling shrinks the box towards its pivot, so the pivot goes to a corner first and
            // the box is then placed anew.
            place.Rect.Pivot = new(0, 1);
            place.Rect.Place(i % 2 * 540 + 50, i / 2 * 800, 1080, 1920);
            // Leaves about 443 x 787 of each screen, which fits the grid's cells of 540 x 800.
            place.Transform.LocalScale = new(0.41f);
            place.AddChild(roots[i]);
        }

        void Choose(int chosen)
        {
            for (int i = 0; i < practice.SubTabs.Length; i++) practice.SubTabs[i].SetSelected(i == chosen);
        }
    }
}
