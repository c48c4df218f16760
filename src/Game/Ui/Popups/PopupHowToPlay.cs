/*
 * Builds and runs a popup that reveals a list of rule texts one by one. Build assembles the scene
 * and hands the component its row factory, list, touch block and speaker. Each opening clears the
 * old rows, raises the block and starts ShowLines, which adds all rows at once, staggers their
 * fades and lowers the block. The block's active state is also what decides whether the escape key
 * may close the popup.
 */
using System.Globalization;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

public sealed class PopupHowToPlayArgs() : PopupArgs(PopupHowToPlay.Address)
{
    /// <summary>Keys of the rules, a line each.</summary>
    public List<string>? listKey;
}

/// <summary>Tells the rules of something, one line after the other. Until the last one is there, it cannot be closed.</summary>
public sealed class PopupHowToPlay : PopupBase<PopupHowToPlayArgs>
{
    public const string Address = "popup_shared_how_to_play";

    /// <summary>Seconds until the first line, between two lines, and in which a line fades in.</summary>
    private const float Lead = 0.1f, Step = 0.25f, Fade = 0.5f;

    /// <summary>One line. Its first child is the text.</summary>
    public required Func<SceneObject> slotTemplate { get; init; }

    public required SceneObject containerSlot { get; init; }

    /// <summary>Catches touches while the lines appear.</summary>
    public required SceneObject objBlock { get; init; }

    /// <summary>Who tells it; he nods at each line.</summary>
    public Transform? speaker { get; init; }

    public override bool ClosesByEscape => !objBlock.Active;

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        // A cached popup is opened again with the rows of its last opening still in the list. Null
        // or empty keys leave it without rows and with the block off, so it can be closed at once.
        foreach (SceneObject line in containerSlot.Children) line.Destroy();
        List<string> keys = Args.listKey ?? [];
        objBlock.Active = keys.Count > 0;
        if (keys.Count > 0) ShowLines(keys).Forget();
    }

    private async Task ShowLines(List<string> keys)
    {
        // Remembered so that a run left over from an earlier opening cannot lift the block of a
        // later one.
        int opening = Opening;
        float delay = Lead;
        for (int i = 0; i < keys.Count; i++)
        {
            SceneObject line = slotTemplate();
            Label text = line.Children[0].Get<Label>()!;
            text.Say(keys[i]);
            text.Color = Rgba.White.WithAlpha(0);
            if (line.At("badge/number")?.Get<Label>() is { } number) number.Text = (i + 1).ToString(CultureInfo.InvariantCulture);
            containerSlot.AddChild(line);
            // Added before use: three lines start at 0.35, 0.6 and 0.85 seconds. The block goes at
            // 0.85, when the last line begins to fade in, not when it has finished.
            delay += Step;
            _ = text.TweenAlpha(1, Fade).WithEase(Ease.Linear).WithDelay(delay).Unscaled().OnStart(Nod);
        }
        await Wait.UnscaledSeconds(delay);
        if (opening == Opening && objBlock.Exists()) objBlock.Active = false;
    }

    private void Nod()
    {
        if (speaker == null) return;
        // Completing the running nod ends its swing where it began, so the next does not start
        // from a tilted pose.
        Tween.KillAll(speaker, complete: true);
        speaker.TweenRotation(-4, Step / 2).WithEase(Ease.InOutSine).WithLoops(2, LoopStyle.BackAndForth).Unscaled();
    }

    public static SceneObject Build()
    {
        PopupFrame frame = FrameKit.Popup(Address, "popup_how_to_play:title", 936, 1080, middle: 1060);
        // Marl looks over the edge from behind.
        frame.Body.Glow(250, 400, 220);
        Sprite portrait = KitArt.Figure("speaker_marl");
        Image marl = frame.Body.Stand("marl", portrait, 250, 557, 330 / portrait.Height);
        frame.Panel.MoveToFront();
        SceneObject plate = frame.Panel.Plate("plate", "plate_dark", 44, 90, 848, 920).Object;
        SceneObject lines = plate.ScrollList("lines", 0, 16, 848, 880, 0, padding: 8);
        SceneObject block = frame.Root.Layer("block");
        // Fully transparent, there only to take touches.
        block.Add(new Image { Color = Rgba.White.WithAlpha(0) });
        frame.Root.Add(new PopupHowToPlay { slotTemplate = Line, containerSlot = lines, objBlock = block, speaker = marl.Transform });
        return frame.Root;
    }

    private static SceneObject Line()
    {
        SceneObject line = SceneObject.Ui("line");
        line.Rect.SizeDelta = new(848, 172);
        // Must stay the first child, since ShowLines takes the label from Children[0]; it also
        // finds the number by the path "badge/number".
        Label text = line.Paragraph("text", Words.Plain(), 146, 26, 640, 146, 36, KitColors.White);
        (text.Outline, text.OutlineWidth) = (KitColors.Ink, 4);
        Image badge = line.Icon("badge", "level_badge", 76, 66, 84);
        badge.Object.Title("number", Words.Plain(), badge.Rect.SizeDelta.X / 2, 40, 70, 34);
        return line;
    }
}
