/*
 * Presents granted rewards as a grid of views that pop in one by one, closed with a button or a
 * tap on the veil. AddTo registers Build, which puts the scene together and hands its parts to the
 * popup. OnOpen then fills that scene from the request, and CreateViews leaves building and
 * placing the views to RewardRows. OnClose passes on to the base only while canClose is set, which
 * AllowClosing does a moment after opening.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;
using HammerHatch.Ui;

namespace HammerHatch.Rewards;

/// <summary>Presents, and nothing else to read: they pop up one after the other, and one button takes them all.</summary>
public sealed class PopupReward : PopupBase
{
    private const float CloseDelay = 0.1f, PopStep = 0.08f, PopSeconds = 0.24f;
    /// <summary>
    /// Up to two rows of three keep full size, as 2 * 260 - 40 = 480 fits into 620. Three rows need
    /// 740, so they shrink to about 0.84.
    /// </summary>
    private const float SlotSize = 220, Gap = 40, Top = 740, RowsRoom = 620;

    private bool canClose;

    public required Template rewardSlotPrefab { get; init; }

    public required SceneObject listRoot { get; init; }

    /// <summary>Says what a single thing is.</summary>
    public required Label caption { get; init; }

    /// <summary>Begin anew with every opening.</summary>
    public required SceneObject openingEffects { get; init; }

    public required SceneObject objBtnClose { get; init; }

    public static void AddTo(TemplateShelf shelf) => shelf.Add(PopupRewardArgs.PopupName, Build);

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        if (args is not PopupRewardArgs rewards)
        {
            GLog.LogError("=== PopupReward: PopupRewardArgs is missing ===");
            // Nothing to wait for.
            canClose = true;
            return;
        }
        canClose = false;
        objBtnClose.Active = false;
        // Views of an earlier opening go first, or the new ones would be added beside them.
        listRoot.ClearChildren();
        caption.Text = rewards.displayRewards is [{ } single] ? single.caption : "";
        objBtnClose.At("text")!.Get<Label>()!.Say(rewards.displayRewards?.Count > 1 ? "popup_reward:take" : "button:take");
        CreateViews(rewards.displayRewards);
        openingEffects.RestartParticles();
        AudioManager.PlayEffect("sfx_ui_reward", AudioSFXChannel.UI);
        AllowClosing(Opening).Forget();
    }

    /// <summary>
    /// Veil and button both end here, so a tap that comes too early is dropped.
    /// </summary>
    public override void OnClose()
    {
        if (canClose) base.OnClose();
    }

    private void CreateViews(List<RewardDisplayData>? entries)
    {
        List<SceneObject> views = RewardRows.Create(entries, rewardSlotPrefab, listRoot);
        float scale = RewardRows.Arrange(views, SlotSize, Gap, Top, RowsRoom);
        // Arrange has left the views at scale zero, so without this tween they would stay unseen.
        // The third one starts after 0.1 + 2 * 0.08 = 0.26 seconds.
        for (int i = 0; i < views.Count; i++) _ = views[i].Rect.TweenScale(scale, PopSeconds).WithEase(Ease.OutBack).WithDelay(0.1f + i * PopStep).Unscaled();
    }

    private async Task AllowClosing(int opening)
    {
        await Wait.UnscaledSeconds(CloseDelay);
        // The wait may outlast its own opening; a late one must not unlock the next opening or
        // touch a popup that is gone.
        if (opening != Opening || !this.Exists()) return;
        canClose = true;
        objBtnClose.Active = true;
    }

    private static SceneObject Build()
    {
        // The click handlers capture this variable, not its value, so they can be wired before the
        // popup is added below.
        PopupReward? popup = null;
        SceneObject root = FrameKit.Screen(PopupRewardArgs.PopupName);
        Image veil = root.Scrim(0.95f);
        veil.Object.Add(new Button()).Clicked += () => popup!.OnClose();
        SceneObject light = root.Layer("light");
        light.Rays(540, 860, 960);
        light.Glow(540, 860, 520, Rgba.Hex("FFE9A0").WithAlpha(0.47f));
        SceneObject body = root.Layer("body");
        body.Sit("pet_fire_uncommon", 540, 560, 0.8f);
        body.Ribbon("popup_reward:title", 540, 540, 560, 60);
        (float X, float Y, float Size)[] sparks = [(120, 700, 70), (960, 680, 90), (950, 1240, 60), (130, 1220, 64)];
        SceneObject effects = body.Layer("effects");
        foreach ((float x, float y, float size) in sparks) effects.Icon("spark", "fx_spark", x, y, size).Object.Add(new Twinkle { Delay = x / 1080 });
        SceneObject list = body.Layer("list");
        Label caption = body.Title("caption", Words.Plain(), 540, Top + SlotSize + 56, 900, 46);
        SceneObject button = body.Button("btn_take", ButtonLook.Primary, "popup_reward:take", 300, 1400, 480, 144, () => popup!.OnClose(), 50).Object;
        root.Moves(body, veil.Object);
        popup = root.Add(new PopupReward
        {
            openSFX = null, rewardSlotPrefab = RewardKit.SlotTemplate(SlotSize), listRoot = list, caption = caption, openingEffects = effects, objBtnClose = button,
        });
        return root;
    }
}
