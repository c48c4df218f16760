/*
 * Sets out the widgets of tools in titled groups from top to bottom. Places are fixed numbers, so
 * a group that grows means moving those below it by hand. Most widgets only stand there with a
 * sample state, but the sliders are live: Value ties each to a label that repeats its number.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>What panels and editors are built from.</summary>
internal sealed class ToolsPage : IGalleryPage
{
    /// <summary>
    /// Three columns fill the width exactly: the third starts at 24 + 2 * 350 = 724 and ends at
    /// 1056, as does 24 + 1032.
    /// </summary>
    private const float Left = 24, Width = 1032, Third = 332, Step = 350;

    public string Name => "tools";

    public void Build(SceneObject room, GameContent content)
    {
        room.Area("ground", 0, 0, 1080, GalleryHall.RoomHeight, ToolColors.Ground);
        room.ToolBar("Name of the tool", static () => { }, "DevOffline  60.0 fps");
        room.ToolTabs(0, 88, 1080, null, ("chosen", "Chosen"), ("b", "Tab"), ("c", "Tab"), ("d", "窗口")).Choose(0);

        room.ToolGroup("Buttons", Left, 184);
        room.ToolButtonRows(Left, 228, Width, 5, new("plain", "Does it", Nothing), new("main", "Writes", Nothing, ToolLook.Main), new("danger", "Deletes", Nothing, ToolLook.Danger),
            new("off", "Not now", null),
            new("on", "Is on", Nothing));
        // Looked up before the switch further down is made, since that is also named "on" and the
        // name would then no longer be unique.
        room.At("on")!.Get<Button>()!.SetOn(true);

        room.ToolGroup("Fields: what machines read has letters of one width", Left, 328);
        room.ToolField("text", "sfx_gear_merge", Left, 372, Third);
        room.ToolField("number", "u_lv_max>=3", Left + Step, 372, Third);
        // The refused look is set by hand; the field gets no rule to judge its text by.
        room.ToolField("refused", "#FF88", Left + 2 * Step, 372, Third).IsRefused = true;
        room.ToolField("empty", "", Left, 452, Third, example: "empty: an example");
        room.ToolDropdown("list", Left + Step, 452, Third, ["Attack", "Idle", "Hurt", "受伤"]);
        room.ToolDropdown("locked", Left + 2 * Step, 452, Third, ["none"]).Interactable = false;

        room.ToolGroup("Choices", Left, 544);
        room.ToolMark("several", "Several at once", Left, 588, Third, on: true);
        room.ToolMark("not", "Not chosen", Left + Step, 588, Third);
        room.ToolSwitch("on", 848, 596, on: true);
        room.ToolSwitch("off", 960, 596);

        room.ToolGroup("Values", Left, 680);
        Value("strength", 724, 0, 255, 125, true);
        Value("seconds", 784, 0, 2, 0.35f, false);

        room.ToolGroup("Rows: read, write, refused", Left, 870);
        room.ToolRow("read", "u_lv_max", "24", Left, 914, Width);
        room.ToolPill("ready", "ready", 480, 946, ToolColors.Good);
        room.ToolPill("waits", "not ready", 660, 946, ToolColors.Bad);
        room.ToolRowField("write", "c_lv_difficulty", "3", Left, 978, Width);
        room.ToolRowField("wrong", "u_iap_times", "three", Left, 1042, Width).IsRefused = true;

        room.ToolGroup("Things, pages", Left, 1134);
        // The picture's number is a fixed "000" and one digit, which works for up to nine things.
        for (int i = 0; i < 4; i++)
            room.ToolThing("thing_" + i, KitArt.Sprite($"icon_battle_gear_helmet_000{i + 1}", "rare"), Left + i * 124, 1178, 112, Nothing).SetOn(i == 1);
        room.ToolPager("pages", 660, 1198).Show(1, 7);

        // Builds one line of name, slider and number; whole decides both the slider's steps and
        // how the number is written.
        void Value(string name, float y, float from, float to, float value, bool whole)
        {
            room.ToolCode("name", name, 32, y + 24, 200, 24, ToolColors.Quiet);
            Label number = room.ToolCode("value", "", 1044, y + 24, 140, 26, align: TextAlign.Right);
            Slider slider = room.ToolSlider(name, 240, y, 640, from, to, value, Show, whole);
            // The label is made empty and the slider reports changes through Show, so the first
            // number has to be written by a call of our own.
            Show(slider.Value);

            // Whole values have no decimals and others have two: 125 reads 125, and 0.5 reads
            // 0.50.
            void Show(float now) => number.Tell(whole ? $"{now:0}" : $"{now:0.00}");
        }
    }

    /// <summary>
    /// Gives sample buttons a real handler without any effect; the "off" button gets null instead,
    /// to show the state of having none.
    /// </summary>
    private static void Nothing()
    {
    }
}
