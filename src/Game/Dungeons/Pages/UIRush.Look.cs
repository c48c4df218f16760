/*
 * Builds the page of the street: the header with its countdown, one ErrandDoor for each entry of
 * RushSystem.Doors, and the box for the next closed door. Everything below the header starts at
 * DoorTop, and RefreshDungeonEntries later hides closed doors and stacks the open ones. A tap runs
 * from the door's button through the tapped callback to the page's OnButtonDungeon.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Dungeons;

public sealed partial class UIRush
{
    /// <summary>
    /// A door is 504 high and DoorStep is 528, which leaves a gap of 24. The floor lies at 504 - 74
    /// = 430, and the figures are placed from it.
    /// </summary>
    private const float DoorWidth = 1032, DoorHeight = 504, Floor = DoorHeight - 74;

    /// <summary>The page's own ground, for the corners of its windows.</summary>
    private static readonly Rgba Ground = Rgba.Hex("5A3568");

    internal static SceneObject Build()
    {
        // Captured by the tap handlers and filled only in the return statement, so no tap may
        // arrive before that.
        UIRush? page = null;
        SceneObject root = FrameKit.Screen(Address);
        root.Backdrop();
        root.HeaderPlate();
        root.Title("new_keys", "errands:new_keys", 530, 52, 480, 32, KitColors.Gold, align: TextAlign.Right);
        Label time = root.Countdown("new_keys_time", 672, 52);
        List<ErrandDoor> doors = [.. RushSystem.Doors.Select(door => BuildDoor(root, door, tapped => page!.OnButtonDungeon(tapped)))];
        // Relies on the pet dungeon being first in RushSystem.Doors; another order would put the
        // tutorial's target on another door.
        doors[0].Object.Add(new TutorialButtonTarget { buttonId = PetDungeonTutorialButtonId });
        // Only a first place: with two doors open, RefreshDungeonEntries moves it to 142 + 2 * 528
        // = 1198.
        SceneObject coming = root.Box("coming", 0, DoorTop, 1080, 400);
        // The forge picture stands in until a refresh sets that of the next closed door. The
        // refresh changes only the sprite, so the tint below stays.
        Image shape = coming.Icon("picture", DoorScene.ByFeature[RushSystem.ForgeDungeonFeatureName].Building, 540, 134, 250);
        shape.Color = KitColors.Deep.WithAlpha(0.8f);
        Label name = coming.Title("name", Words.Plain(), 540, 300, 960, 46, KitColors.Faded);
        LockedLine when = LockedLine.AddTo(coming, 372, 48, 34);
        return (page = root.Add(new UIRush
        {
            Doors = doors,
            Coming = coming,
            ComingPicture = shape,
            ComingName = name,
            ComingWhen = when,
            DailyRefreshTime = time.Object.Add(new TimeViewBase { textTime = time }),
        })).Object;
    }

    private static ErrandDoor BuildDoor(SceneObject root, DungeonDoor door, Action<ErrandDoor> tapped)
    {
        // The click handler needs the finished door, which exists only once the return statement
        // has assigned it.
        ErrandDoor? made = null;
        DoorScene look = DoorScene.ByFeature[door.FeatureName];
        SceneObject box = root.Box(door.FeatureName, 24, DoorTop, DoorWidth, DoorHeight);
        // All of it can be tapped.
        box.Add(new Image { Color = Rgba.Clear });
        Button whole = box.Add(new Button());
        whole.Clicked += () => tapped(made!);

        SceneObject scene = look.Window(box, 0, 0, DoorWidth, DoorHeight, DoorHeight - 196, 120, Ground);
        // Shades the right side, from 356 to the door's edge, 676 wide, behind the name, the key
        // count and the button.
        Image haze = scene.Box("haze", 356, 0, DoorWidth - 356, DoorHeight).Add(new Image { Sprite = KitArt.Sprite("side_shade") });
        haze.CatchesTouches = false;
        haze.Color = Rgba.Hex(look.Haze).WithAlpha(0.56f);
        RectTransform building = look.Stand(scene, 238, Floor - 196, 404);
        look.Straw(scene, 40, Floor + 34, 96);
        DoorScene.Guard(scene, look.First, 516, Floor + 30);
        look.Hum(scene, 470, Floor - 200);

        box.Title("name", "feature:" + door.FeatureName + ".name", DoorWidth - 34, 66, 620, 46, align: TextAlign.Right);
        Label keys = box.Held("keys", "icon_" + door.KeyItemName, 838, 176, 240, 84);
        // Passes its click on to the whole door, so both take the same path and the handler is
        // attached once.
        Button knock = box.Button("btn_knock", ButtonLook.Secondary, "errands:knock", 676, 352, 324, 118, whole.Click, 46);
        // RushSystem marks and refreshes the dot under this same key.
        box.RedDot(door.RedDotKey, DoorWidth - 22, 22, 46);

        Image badge = box.Icon("level", "level_badge", 100, 96, 150, "uncommon");
        Label number = badge.Object.Title("text", Words.Plain(), badge.Rect.Size.X / 2, 70, badge.Rect.Size.X - 30, 56);
        // Rounds before the cast, which alone would cut 6.9 down to 6. Exact halves go to the even
        // number, so 2.5 shows as 2.
        Func<double, string> format = static value => UtilityTextFormat.GetNumFormat((int)Math.Round(value));
        return made = box.Add(new ErrandDoor
        {
            Door = door,
            Building = building,
            KeyCount = keys,
            Knock = knock,
            Level = badge.Object.Add(new CountingNumber { Label = number, Format = format }),
        });
    }
}
