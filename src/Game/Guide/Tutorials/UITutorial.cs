using HammerHatch.Engine.Drawing;
using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>A hand that taps at a button, and for tutorials a veil that lets only that button be tapped. It follows the button.</summary>
public sealed class UITutorial : Component, ILateUpdate, IKeyReader
{
    public const string PageName = "tutorial";

    /// <summary>Above pages, popups and the header, below the input lock.</summary>
    private const int Order = 104;

    private const float Margin = 14, HandSize = 190, TapSeconds = 0.8f;

    /// <summary>How far above a button's lower edge the fingertip lies at most: on a whole card it would hide the word that one taps.</summary>
    private const float MostReach = 70;

    /// <summary>Between button and bubble, where there is room: what lies there explains the button.</summary>
    private const float BubbleGap = 188;

    /// <summary>What the speaker needs above the bubble.</summary>
    private const float SpeakerRoom = 310;

    /// <summary>What a popup's ribbon needs above its panel.</summary>
    private const float RibbonRoom = 76;

    private TutorialButtonTarget? target;
    private bool isMirrored;

    public required Spotlight Spot { get; init; }

    public required SpeechBubble Speech { get; init; }

    public required Image Hand { get; init; }

    public LateGroup LateGroup => LateGroup.HeadUp;

    /// <summary>A hint leaves the keys to others, like touches.</summary>
    bool IKeyReader.WantsKeys => Spot.Object.Active;

    void IKeyReader.OnConfirm() => target?.Button?.Click();

    /// <summary>Points at a button without keeping the player from anything else.</summary>
    public void Hint(TutorialButtonTarget button, bool mirrored)
    {
        Begin(button, mirrored);
        Spot.Object.Active = Speech.Object.Active = false;
    }

    /// <summary>Points at a button, explains it, and lets nothing else be tapped.</summary>
    public void Teach(TutorialButtonTarget button, TutData tutorial, TutStep step)
    {
        Begin(button, step.mirrored);
        Spot.Object.Active = true;
        Speech.Object.Active = step.textKey.Length > 0;
        if (step.textKey.Length > 0)
            Speech.Say(KitArt.Sprite(tutorial.speakerPicture), LocalizationResolver.GetPlotLocalization(tutorial.speakerNameKey, null), LocalizationResolver.GetPlotLocalization(step.textKey, null));
        LateUpdate();
    }

    public void Hide()
    {
        target = null;
        Object.Active = false;
    }

    public void LateUpdate()
    {
        if (target == null || !target.Exists() || !target.IsActiveAndEnabled)
        {
            Hide();
            return;
        }
        Area place = Spotlight.PlaceOf(target.Rect);
        if (Spot.Object.Active) Spot.Frame(place, Margin);
        PlaceHand(place);
        if (Speech.Object.Active) PlaceSpeech(place);
    }

    protected override void OnEnable() => UIScreen.AddKeys(this, Order);

    protected override void OnDisable() => UIScreen.RemoveKeys(this);

    private void Begin(TutorialButtonTarget button, bool mirrored)
    {
        target = button;
        isMirrored = mirrored;
        Object.Active = true;
        LateUpdate();
    }

    /// <summary>The fingertip, at the drawing's upper left, lies on the lower part of the button and taps.</summary>
    private void PlaceHand(Area place)
    {
        float beat = (float)(Time.UnscaledNow % TapSeconds / TapSeconds), press = MathF.Max(0, MathF.Sin(beat * MathF.PI * 2));
        // At the right edge half of it would be off the screen.
        bool isFromLeft = isMirrored || place.X + place.Width * 0.8f + HandSize * 0.8f > Screen.Width;
        float side = isFromLeft ? -1 : 1;
        float x = place.X + place.Width * (isFromLeft ? 0.2f : 0.8f), y = place.Y + MathF.Min(place.Height * 0.3f, MostReach);
        Hand.Transform.Position = new Vector3(x + side * HandSize * 0.3f, MathF.Max(y - HandSize * 0.32f, HandSize * 0.42f) - 16 * press, 0);
        Hand.Transform.LocalScale = new Vector2(side, 1) * (1 - 0.1f * press);
    }

    /// <summary>On the freer side of the button; above a popup, since it shows what the button decides.</summary>
    private void PlaceSpeech(Area place)
    {
        if (target!.Object.FindAbove<PopupPanel>() is { } panel)
        {
            float popupTop = Screen.Height - Spotlight.PlaceOf(panel.Rect).Top;
            Speech.Rect.AnchoredPosition = new Vector2(Speech.Rect.AnchoredPosition.X, -MathF.Max(SpeakerRoom, popupTop - RibbonRoom - Speech.Height));
            return;
        }
        float top = Screen.Height - place.Top, bottom = Screen.Height - place.Y;
        bool above = top > Screen.Height - bottom;
        float edge = above ? MathF.Max(SpeakerRoom, top - Margin - BubbleGap - Speech.Height) : MathF.Min(Screen.Height - Speech.Height - 20, bottom + Margin + SpeakerRoom);
        Speech.Rect.AnchoredPosition = new Vector2(Speech.Rect.AnchoredPosition.X, -edge);
    }

    public static SceneObject Build()
    {
        SceneObject root = FrameKit.Screen("ui_" + PageName);
        root.Add(new Canvas { OverrideSorting = true, SortingOrder = Order });
        Spotlight spot = Spotlight.AddTo(root, 0.66f);
        SpeechBubble speech = SpeechBubble.AddTo(root);
        Image hand = root.Icon("hand", "ui/hand_point", 540, 960, HandSize);
        root.Add(new UITutorial { Spot = spot, Speech = speech, Hand = hand });
        root.Active = false;
        return root;
    }
}
