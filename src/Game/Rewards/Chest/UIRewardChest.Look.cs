/*
 * Builds the scene of the chest page and moves it when the lid is open. Build stacks the layers
 * from back to front, from the scrim and a clear touch layer to the closed chest, the open chest,
 * the pets and a flash, then hands the parts to a new UIRewardChest. MakeRoom later starts the
 * open chest where the closed one stood and lets it settle, with PetPair moving beside it.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Rewards;

public sealed partial class UIRewardChest
{
    private const float SlotSize = 244, SlotGap = 44, SlotsTop = 330, SlotsRoom = 720;
    private const float ChestX = 540, ChestY = 930, ChestSize = 560, OpenY = 1290, OpenSize = 500;

    /// <summary>Seconds in which the open chest makes room for what comes out of it.</summary>
    private const float RoomSeconds = 0.25f;

    /// <summary>Where the open chest stands.</summary>
    public required RectTransform Stand { get; init; }

    internal static SceneObject Build()
    {
        // The click handlers capture this variable, not its value, so they may be written before
        // the page exists. It is filled at the end of Build, before anybody can touch the scene.
        UIRewardChest? page = null;
        SceneObject root = FrameKit.Screen("ui_" + RewardSystem.ChestOpenPageName);
        root.Backdrop();
        // An evening about the light of the chest.
        root.Scrim(0.33f);
        // Lies behind the chest layers, so it gets the touches that their buttons leave over. The
        // clear image gives the button an area to be touched.
        SceneObject tap = root.Layer("tap");
        tap.Add(new Image { Color = Rgba.Clear });
        tap.Add(new Button()).Clicked += () => page!.Tap();

        SceneObject closed = root.Layer("closed");
        closed.Rays(ChestX, ChestY - 30, 900, 0.26f, 20);
        closed.Glow(ChestX, ChestY - 50, 560, Rgba.Hex("FFE9A0").WithAlpha(0.4f));
        Label title = closed.Ribbon(Words.Plain(), ChestX, 330, 560, 60);
        Label line = closed.Title("line", "chest:won", ChestX, 510, 900, 38);
        closed.Plate("shadow", "ground_shadow", ChestX - 300, ChestY + 200, 600, 72).CatchesTouches = false;
        // A box without size at the chest's centre: EnterAsync scales it from 0 to 1, and figure
        // and touch area grow together from the middle.
        SceneObject chest = closed.Box("chest", ChestX, ChestY, 0, 0);
        FigurePlace figure = chest.FigurePlace("figure", 0, ChestSize / 2, ChestSize, ChestSize, 4);
        SceneObject touch = chest.Box("btn_chest", -ChestSize / 2, -ChestSize / 2, ChestSize, ChestSize);
        touch.Add(new Image { Color = Rgba.Clear });
        touch.Add(new Button()).Clicked += () => page!.GoOn();
        SceneObject prompt = closed.Button("btn_open", ButtonLook.Primary, "chest:open", 270, 1450, 540, 160, () => page!.GoOn(), 64).Object;

        SceneObject opened = root.Layer("opened");
        opened.Rays(ChestX, OpenY - 110, 1300, 0.5f, 20);
        opened.Glow(ChestX, OpenY - 60, 640, Rgba.Hex("FFE58A").WithAlpha(0.85f));
        // Holds shadow and open chest, so that one tween moves both; rays and glow stay where they
        // are.
        SceneObject stand = opened.Layer("stand");
        stand.Plate("shadow", "ground_shadow", ChestX - 270, OpenY + 178, 540, 64).CatchesTouches = false;
        Image open = stand.Icon("chest", "pic_chest_normal_open", ChestX, OpenY, OpenSize);
        SceneObject nothing = opened.Title("nothing", "chest:peek", ChestX, 760, 960, 60).Object;
        // The delay follows x, 130 / 1080 = 0.12 and 950 / 1080 = 0.88, so the sparks do not
        // twinkle in step.
        foreach ((float x, float y, float size) in ((float, float, float)[])[(130, 330, 80), (950, 310, 90), (110, 960, 64), (950, 940, 70)])
            opened.Icon("spark", "fx_spark", x, y, size).Object.Add(new Twinkle { Delay = x / 1080 });
        SceneObject rewards = opened.Layer("rewards"), tip = opened.Title("close_tip", "chest:close", ChestX, 1690, 900, 38).Object;

        PetPair pets = PetPair.AddTo(root);
        // Covers the whole page as the top layer, so it must let touches through to the buttons.
        Image flash = root.Layer("flash").Add(new Image { Color = Rgba.White.WithAlpha(0), CatchesTouches = false });
        return root.Add(page = new UIRewardChest
        {
            Closed = closed,
            Chest = chest,
            ChestFigure = figure,
            Title = title,
            Line = line,
            Prompt = prompt,
            Opened = opened,
            OpenChest = open,
            Stand = stand.Rect,
            Nothing = nothing,
            CloseTip = tip,
            RewardRoot = rewards,
            RewardSlot = RewardKit.SlotTemplate(SlotSize),
            Flash = flash,
            Pets = pets,
        }).Object;
    }

    /// <summary>It steps down from where it was opened, and the pets beside it with it.</summary>
    private void MakeRoom()
    {
        // AnchoredPosition grows upward, the layout numbers downward: 1290 - 930 = 360 lifts the
        // open chest to the closed one's place.
        Stand.AnchoredPosition = new Vector2(0, OpenY - ChestY);
        _ = Stand.TweenAnchoredY(0, RoomSeconds).WithEase(Ease.OutCubic).Unscaled();
        // 560 / 500 = 1.12 makes the picture as large as the closed chest, so the change of
        // pictures shows no jump in size.
        OpenChest.Transform.LocalScale = new Vector2(ChestSize / OpenSize);
        _ = OpenChest.Transform.TweenScale(1, RoomSeconds).WithEase(Ease.OutCubic).Unscaled();
        Pets.Cheer(RoomSeconds);
    }

    /// <summary>A touch beside the chest only closes.</summary>
    private void Tap()
    {
        if (state == ChestState.Revealed) Leave();
    }
}

/// <summary>Two pets beside a chest: they lean in while it is closed, and jump once it is open.</summary>
public sealed class PetPair : Component
{
    /// <summary>
    /// Distances down the page, negated for AnchoredPosition. Cheer takes the pair 1486 - 1206 =
    /// 280 down.
    /// </summary>
    private const float WaitY = 1206, CheerY = 1486;

    public required FigurePlace[] Pets { get; init; }

    public void Wait()
    {
        // Set at once and not tweened, so a page shown again has its pets back beside the closed
        // chest.
        Rect.AnchoredPosition = Rect.AnchoredPosition with { Y = -WaitY };
        Play("Idle");
    }

    /// <param name="seconds">How long they take down to the open chest.</param>
    public void Cheer(float seconds)
    {
        _ = Rect.TweenAnchoredY(-CheerY, seconds).WithEase(Ease.OutCubic).Unscaled();
        Play("Happy");
    }

    internal static PetPair AddTo(SceneObject page)
    {
        // Moving this one box moves both pets, which stand 374 to either side of the chest at 540.
        // Its height is right only after Wait, which OnShow calls.
        SceneObject pair = page.Box("pets", 0, 0, 0, 0);
        FigurePlace left = pair.FigurePlace("left", 166, 0, 190, 230, 2), right = pair.FigurePlace("right", 914, 0, 190, 230, 2);
        left.Show("pet_leaf_common");
        right.Show("pet_fire_uncommon");
        return pair.Add(new PetPair { Pets = [left, right] });
    }

    private void Play(string state)
    {
        foreach (FigurePlace pet in Pets) pet.Animator.Play(state);
    }
}
