using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Audio;
using HammerHatch.Engine.Drawing;
using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>
/// A scene of the story on the screen. Lines are written letter by letter; a tap writes the rest, the next one goes on.
/// </summary>
public sealed class UIPlot : Page, IFrameUpdate
{
    public const string PageName = "plot";

    private const float LettersPerSecond = 40, Bottom = 1764;

    // Somebody walks past, in pixels and pixels a second: out of the smithy's door he hops down to the road, then along in front of the hero.
    private const float PassSpeed = 150, HopSeconds = 0.55f, HopHeight = 70, SizeInDoor = 0.6f;
    private static readonly Vector2 Door = new(318, 922), Road = new(236, 1244);

    private PlotData? plot;
    /// <summary>
    /// Index of the line on show: -1 before Begin, and equal to the number of lines once the last
    /// has been read.
    /// </summary>
    private int line = -1;
    /// <summary>
    /// Letters written so far, with fractions, and seconds since the passer-by set out.
    /// </summary>
    private float written, passed;
    private bool isSkipped;
    private AudioSource? voice;

    public required SceneObject Veil { get; init; }

    public required SpeechBubble Speech { get; init; }

    /// <summary>Walks past while somebody speaks.</summary>
    public required PuppetView PasserBy { get; init; }

    public required OldNoon Bell { get; init; }

    /// <summary>There is more to come.</summary>
    public required SceneObject Arrow { get; init; }

    private bool IsWritten => written >= Speech.Text.LetterCount;

    public override PageLook Look => new(Footer: true, OverHeader: true, IsQuiet: true);

    public override void OnBack() => OnSkip();

    public override void OnConfirm() => OnTap();

    /// <summary>Takes a scene and shows its first line.</summary>
    public void Begin(PlotData scene, bool withVeil)
    {
        plot = scene;
        isSkipped = false;
        Veil.Active = withVeil;
        Show(0);
    }

    /// <summary>Waits until the player has read or skipped it; then it closes.</summary>
    public async Task<PresentationResult> PlayAsync(CancellationToken token)
    {
        while (IsActiveAndEnabled && !token.IsCancellationRequested && !isSkipped && line < plot!.listLine.Count) await Wait.NextFrame();
        // The page was closed or hidden by something else, so it is not closed again here.
        if (!IsActiveAndEnabled) return PresentationResult.Cancelled;
        CloseUI();
        // Cancelling wins over skipping if both happened.
        return token.IsCancellationRequested ? PresentationResult.Cancelled : isSkipped ? PresentationResult.Skipped : PresentationResult.Completed;
    }

    public void FrameUpdate()
    {
        if (!IsWritten)
        {
            // At 40 letters a second, a line of 100 takes 2.5 seconds. The fraction is kept
            // between frames, and only whole letters are shown.
            written += Time.UnscaledDelta * LettersPerSecond;
            Speech.Text.Letters = (int)written;
        }
        Arrow.Active = IsWritten;
        // The walk does not depend on the text, so it goes on while a finished line waits for a
        // tap.
        if (PasserBy.Object.Active) MovePasserBy(passed + Time.UnscaledDelta);
        Arrow.Rect.AnchoredPosition = new Vector2(Arrow.Rect.AnchoredPosition.X, -Bottom + 12 + 8 * MathF.Sin((float)Time.UnscaledNow * 5));
    }

    private void OnTap()
    {
        if (plot == null || line >= plot.listLine.Count) return;
        // Larger than any letter count, so the line counts as written from now on.
        if (!IsWritten) written = float.MaxValue;
        else Show(line + 1);
        // Shows the whole line after the first tap, and hides the new line's letters after one
        // that moved on. Past the last line nothing was reset, so its text stays whole until the
        // page closes.
        Speech.Text.Letters = IsWritten ? int.MaxValue : 0;
    }

    private void OnSkip() => isSkipped = true;

    private void Show(int number)
    {
        line = number;
        // Leaves the last line standing; the number alone tells PlayAsync that the scene is over.
        if (line >= plot!.listLine.Count) return;
        PlotLine said = plot.listLine[line];
        bool isWakeling = said.wakelingElement.Length > 0;
        Sprite speaker = isWakeling ? KitArt.Figure(said.speakerPicture, said.wakelingElement) : KitArt.Sprite(said.speakerPicture);
        Speech.Say(speaker, LocalizationResolver.GetPlotLocalization(said.speakerNameKey, null),
            LocalizationResolver.GetPlotLocalization(said.dialogKey, null), said.isLeft, looksLeft: isWakeling);
        // Must follow Say, which sets Height. The lower edge stays at 1764: a bubble 230 high
        // starts at 1534, one 386 high at 1378.
        Speech.Rect.AnchoredPosition = new Vector2(Speech.Rect.AnchoredPosition.X, -(Bottom - Speech.Height));
        written = 0;
        Arrow.Active = false;
        Speech.Text.Letters = 0;
        ShowPasserBy(said.passerBy);
        Bell.Show(said.shardsHome);
        // The source is made with the first line that has a voice, then used again for later ones.
        if (said.voiceKey.Length > 0 && AudioManager.TryGetInstance(out AudioManager? audio)) audio.PlaySFX(voice ??= new AudioSource(EngineRuntime.Current.Mixer, null), said.voiceKey);
    }

    /// <summary>Whoever walks already goes on through the next lines.</summary>
    private void ShowPasserBy(string figure)
    {
        // Clears away a walker left over from an earlier scene.
        if (line == 0) PasserBy.Object.Active = false;
        if (figure.Length == 0) return;
        PasserBy.Figure = GamePuppets.Library.Find(figure);
        // Puts him back in the door before he becomes visible.
        MovePasserBy(0);
        Animator animator = PasserBy.Object.Get<Animator>()!;
        animator.Controller = GamePuppets.Library.ControllerOf(figure);
        PasserBy.Object.Active = true;
        animator.Play("Walk");
    }

    private void MovePasserBy(float time)
    {
        passed = time;
        // The hop runs from 0 to 1 in 0.55 seconds and then stays at 1, while the size grows from
        // 0.6 to 1.
        float hop = MathF.Min(1, time / HopSeconds), size = SizeInDoor + (1 - SizeInDoor) * hop;
        // Halfway through the hop the foot is at (277, 1083), lifted by 70 to 1013. Afterwards the
        // sine is about 0 and only x grows: one second later it is 386.
        Vector2 foot = Vector2.Lerp(Door, Road, hop) + new Vector2(PassSpeed * MathF.Max(0, time - HopSeconds), -HopHeight * MathF.Sin(hop * MathF.PI));
        PasserBy.Rect.Place(foot.X, foot.Y, 0, 0);
        PasserBy.Transform.LocalScale = new Vector2(-size, size); // wakelings are drawn looking to the left
    }

    public static SceneObject Build()
    {
        // The buttons need the page before it exists. They capture this variable and read it only
        // when clicked, by which time it is set below.
        UIPlot? page = null;
        SceneObject root = FrameKit.Screen("ui_" + PageName);
        SceneObject veil = root.Scrim().Object;
        SceneObject catcher = root.Layer("tap");
        catcher.Add(new Image { Color = Rgba.Clear });
        catcher.Add(new Button()).Clicked += () => page!.OnTap();
        OldNoon bell = OldNoon.AddTo(root);
        SceneObject passer = root.Box("passer_by", 0, 0, 0, 0);
        passer.Active = false;
        passer.Add(new Animator { Clock = AnimatorClock.Unscaled });
        PuppetView passerBy = passer.Add(new PuppetView { Unit = 0.42f, WalkSpeed = PassSpeed, CatchesTouches = false });
        SpeechBubble speech = SpeechBubble.AddTo(root);
        Image arrow = root.Icon("more", "ui/arrow", 976, Bottom - 12, 64);
        arrow.Transform.LocalRotation = -90;
        root.Button("btn_skip", ButtonLook.Secondary, "button:skip", 806, 18, 250, 96, () => page!.OnSkip(), 34);
        page = root.Add(new UIPlot { Veil = veil, Speech = speech, PasserBy = passerBy, Bell = bell, Arrow = arrow.Object });
        return root;
    }
}
