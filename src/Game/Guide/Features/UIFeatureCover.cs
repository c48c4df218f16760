/*
 * Build puts the cover together once, with both grounds, both buttons and a pet beside the lock.
 * Show then fits it to one feature and brings it to the front, and may do so again for another, so
 * it sets all that differs between features. The cover never hides itself: its two buttons hand
 * over to ModeHomeControl or FeatureCoverControl. A tap on the medal only shakes the chain.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;
using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>Lies over a page that is still closed: what it is, when it opens, and the way back.</summary>
public sealed class UIFeatureCover : Component
{
    public const string Address = "ui_feature_cover";

    /// <summary>
    /// Sits there from Build on, and Show returns to it when a feature has no land.
    /// </summary>
    private const string Pet = "pet_leaf_common";

    public required Image Icon { get; init; }

    public required SceneObject Chain { get; init; }

    public required Label Title { get; init; }

    public required Label Line { get; init; }

    public required LockedLine Condition { get; init; }

    /// <summary>The ground of all pages, with the plate behind the header.</summary>
    public required SceneObject Ground { get; init; }

    public required LandView Land { get; init; }

    /// <summary>Who waits beside the lock: on a land of its own it is Odd.</summary>
    public required PuppetView Waiting { get; init; }

    public required SceneObject Back { get; init; }

    public required SceneObject Close { get; init; }

    /// <param name="isGate">It covers a part of the page only, so that the player can stay.</param>
    public void Show(FeatureData feature, bool isGate)
    {
        Icon.Sprite = KitArt.Sprite(feature.icon);
        Title.Say(feature.displayNameKey);
        Line.Say(feature.descriptionKey);
        Condition.Say(FeatureUtility.GetLockedText(feature.featureName));
        bool hasLand = feature.coverLand.Length > 0;
        Ground.Active = !hasLand;
        Land.Object.Active = hasLand;
        // Without a land the view is inactive and keeps its last theme unseen.
        if (hasLand) Land.Theme = new LandTheme(KitArt.Library, feature.coverLand);
        string waiting = hasLand ? "odd" : Pet;
        Waiting.Figure = GamePuppets.Library.Find(waiting);
        // Figure and controller come from the same name and have to change together, or one figure
        // would get the movements of another.
        Waiting.Object.Get<Animator>()!.Controller = GamePuppets.Library.ControllerOf(waiting);
        // Just one way out shows: Back leaves the page, Close takes away only the gate.
        Back.Active = !isGate;
        Close.Active = isGate;
        Object.Active = true;
        Object.MoveToFront();
    }

    /// <summary>
    /// Jumps to a turn of 9 and springs back to 0 within 0.7 seconds, on unscaled time so that it
    /// also moves while the game's time stands still.
    /// </summary>
    private void Rattle()
    {
        Chain.Transform.LocalRotation = 9;
        _ = Chain.Transform.TweenRotation(0, 0.7f).WithEase(Ease.OutElastic).Unscaled();
    }

    public static SceneObject Build()
    {
        // Still null while the medal's handler is made; the handler reads it only when tapped,
        // after the end of Build has set it.
        UIFeatureCover? cover = null;
        SceneObject root = FrameKit.Screen(Address);
        SceneObject ground = root.Layer("ground");
        ground.Backdrop();
        ground.HeaderPlate();
        LandView land = root.Layer("land").Add(new LandView { GroundTop = 1270, Shift = 120, Hour = LandHour.Night });
        // The header's part of the shade; a page's own ground has a plate there.
        land.Object.Area("shade", 0, 0, 1080, 120, KitColors.Deep.WithAlpha(0.53f));
        // Reaches from 120 down to 1760. The land's own strip covers 0 to 120, so the two meet
        // without a darker band where they would overlap.
        root.Area("shade", 0, 120, 1080, 1640, KitColors.Deep.WithAlpha(0.53f));
        root.Glow(540, 700, 380, Rgba.Hex("FFE9A0").WithAlpha(0.33f));
        SceneObject medal = root.Plate("medal", "round_button", 367, 521, 346, 346).Object;
        Image icon = medal.Icon("icon", "icon_feature_rush", 173, 168, 231);
        icon.Color = icon.Color.WithAlpha(0.55f);
        Image chain = root.Icon("chain", "locked_chain", 540, 700, 260);
        medal.Add(new Button()).Clicked += () => cover!.Rattle();
        PuppetView waiting = root.Sit(Pet, 770, 918, 0.74f);
        Label title = root.Ribbon(Words.Plain(), 540, 896, 560, 60);
        Label line = root.Title("line", Words.Plain(), 540, 1072, 960, 40);
        LockedLine condition = LockedLine.AddTo(root, 1165, 60, 44);
        Button back = root.Button("btn_back", ButtonLook.Primary, "feature_cover:back", 270, 1430, 540, 144, () => ModeHomeControl.OnClose(""));
        Button close = root.CloseButton(1000, 190, FeatureCoverControl.CloseLevelGate);
        cover = root.Add(new UIFeatureCover
        {
            Icon = icon, Chain = chain.Object, Title = title, Line = line, Condition = condition, Ground = ground, Land = land, Waiting = waiting, Back = back.Object, Close = close.Object,
        });
        return root;
    }
}
