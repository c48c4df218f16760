/*
 * Builds the scene tree of the avatar popup and wires it to its AvatarDynamic component. Build
 * lays out the large face, two hair cards, three tabs and an empty colour grid, then hands them to
 * the component in one initializer. HairStyle and Tab make the repeated pieces; both give their
 * option a child named SelectedName, which the component switches on and off to show the choice.
 * The swatches come later, when the component calls AvatarDynamicColorSlot.Build.
 */
using HammerHatch.Ui;

namespace HammerHatch.Player;

public sealed partial class AvatarDynamic
{
    private const float Side = 48, Room = 936;
    private const string SelectedName = "selected";

    public static SceneObject Build()
    {
        PopupFrame frame = FrameKit.Popup(ProfileSystem.POPUP_AVATAR_DYNAMIC, "profile:look_title", 1032, 1500);
        SceneObject panel = frame.Panel;
        AvatarDynamicSlot doll = panel.SunWindow("stage", Side, 50, Room, 600, "FFE3B0", (340, 330, 760), 0.75f, 36).Doll("doll", 40, 10, 592);
        doll.Enliven();
        (SceneObject Option, AvatarDynamicSlot Doll) first = HairStyle(panel, "hair_0", 100), second = HairStyle(panel, "hair_1", 362);

        panel.Card("card", Side, 774, Room, 468);
        // Filled by Tab, one dot for each part; RefreshLook later colours what it finds here.
        var dots = new Dictionary<AvatarDynamicPart, Image>();
        SceneObject body = Tab(panel, 0, AvatarDynamicPart.Body, "profile:skin", dots), hair = Tab(panel, 1, AvatarDynamicPart.Hair, "profile:hair", dots);
        SceneObject clothes = Tab(panel, 2, AvatarDynamicPart.Clothes, "profile:clothes", dots);
        // Four columns with three gaps fill the width: 4 * 160 + 3 * 68 = 844. The height holds
        // two rows, 2 * 160 + 54 = 374, so eight swatches fit.
        SceneObject colors = panel.Box("colors", Side + 46, 814, 844, 374);
        colors.Add(new GridLayout { CellSize = new(160), Spacing = new(68, 54), Columns = 4 });

        frame.Root.Add(new AvatarDynamic
        {
            display = doll,
            hairPreviews = [first.Doll, second.Doll],
            optionHairStyle0 = first.Option,
            optionHairStyle1 = second.Option,
            optionBody = body,
            optionClothes = clothes,
            optionHair = hair,
            tabColors = dots,
            colorSlotPrefab = AvatarDynamicColorSlot.Build,
            colorSlotRoot = colors,
            buttonConfirm = frame.FootButton("btn_confirm", ButtonLook.Primary, "profile:hang_it_up"),
        });
        return frame.Root;
    }

    private static (SceneObject Option, AvatarDynamicSlot Doll) HairStyle(SceneObject panel, string name, float y)
    {
        SceneObject card = panel.Card(name, 722, y, 226, 240).Object;
        AvatarDynamicSlot doll = card.SunWindow("window", 14, 14, 198, 204, "E3D4F4", (99, 102, 200), 0, 18, onCard: true).Doll("doll", -6, 2, 210);
        card.Chosen(10, tick: true, name: SelectedName);
        card.MakeButton();
        return (card, doll);
    }

    /// <summary>A tab with the present colour of its part.</summary>
    private static SceneObject Tab(SceneObject panel, int place, AvatarDynamicPart part, string words, Dictionary<AvatarDynamicPart, Image> dots)
    {
        // A tab is (936 - 16) / 3, about 306.7 wide; the third begins near 677.3 and ends at 984,
        // flush with the card below.
        const float gap = 8, width = (Room - 2 * gap) / 3;
        SceneObject tab = panel.Plate("tab_" + place switch { 0 => "skin", 1 => "hair", _ => "clothes" }, "subtab_plain", Side + place * (width + gap), 694, width, 88).Object;
        Label plain = tab.Title("text", words, width / 2, 45, width, 32, line: KitColors.LinePrimary);
        SceneObject mark = tab.Layer(SelectedName);
        mark.Plate("face", "subtab_selected", 0, -8, width, 96).CatchesTouches = false;
        Label chosen = mark.Note("text", words, width / 2, 45, width, 32, align: Engine.Text.TextAlign.Center);
        Image rim = tab.Icon("rim", "disc", 50, 45, 46);
        rim.Color = KitColors.Ink;
        dots[part] = rim.Object.Icon("dot", "disc", 23, 23, 34);
        tab.Add(new IconWord { Icon = rim, Word = plain, Gap = 14 });
        mark.Add(new IconWord { Icon = rim, Word = chosen, Gap = 14 });
        tab.MakeButton(ButtonKit.TabSound);
        return tab;
    }
}
