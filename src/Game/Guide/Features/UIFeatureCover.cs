using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>Lies over a page that is still closed: what it is, when it opens, and the way back.</summary>
public sealed class UIFeatureCover : Component
{
    public const string Address = "ui_feature_cover";

    public required Image Icon { get; init; }

    public required SceneObject Chain { get; init; }

    public required Label Title { get; init; }

    public required Label Line { get; init; }

    public required LockedLine Condition { get; init; }

    public required SceneObject Back { get; init; }

    public required SceneObject Close { get; init; }

    /// <param name="isGate">It covers a part of the page only, so that the player can stay.</param>
    public void Show(FeatureData feature, bool isGate)
    {
        Icon.Sprite = KitArt.Sprite(feature.icon);
        Title.Say(feature.displayNameKey);
        Line.Say(feature.descriptionKey);
        Condition.Say(FeatureUtility.GetLockedText(feature.featureName));
        Back.Active = !isGate;
        Close.Active = isGate;
        Object.Active = true;
        Object.MoveToFront();
    }

    private void Rattle()
    {
        Chain.Transform.LocalRotation = 9;
        _ = Chain.Transform.TweenRotation(0, 0.7f).WithEase(Ease.OutElastic).Unscaled();
    }

    public static SceneObject Build()
    {
        UIFeatureCover? cover = null;
        SceneObject root = FrameKit.Screen(Address);
        root.Backdrop();
        root.HeaderPlate();
        root.Area("shade", 0, 120, 1080, 1640, KitColors.Deep.WithAlpha(0.53f));
        root.Glow(540, 700, 380).Color = Rgba.Hex("FFE9A0").WithAlpha(0.33f);
        SceneObject medal = root.Plate("medal", "round_button", 367, 521, 346, 346).Object;
        Image icon = medal.Icon("icon", "icon_feature_rush", 173, 168, 231);
        icon.Color = icon.Color.WithAlpha(0.55f);
        Image chain = root.Icon("chain", "locked_chain", 540, 700, 260);
        medal.Add(new Button()).Clicked += () => cover!.Rattle();
        root.Sit("pet_leaf_common", 770, 918, 0.74f);
        Label title = root.Ribbon(Words.Plain(), 540, 896, 560, 60);
        Label line = root.Title("line", Words.Plain(), 540, 1072, 960, 40);
        LockedLine condition = LockedLine.AddTo(root, 1165, 60, 44);
        Button back = root.Button("btn_back", ButtonLook.Primary, "feature_cover:back", 270, 1430, 540, 144, () => ModeHomeControl.OnClose(""));
        Button close = root.CloseButton(1000, 190, FeatureCoverControl.CloseLevelGate);
        cover = root.Add(new UIFeatureCover
        {
            Icon = icon, Chain = chain.Object, Title = title, Line = line, Condition = condition, Back = back.Object, Close = close.Object,
        });
        return root;
    }
}
