/*
 * Draws one speaker with a name plate and a bubble that grows with its text. AddTo builds the
 * parts once with passing sizes, and each Say lays them out anew for its line and side. The caller
 * reads Height after Say to place the whole box, since the box itself is not moved here.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>Somebody behind a bubble with a name and a line. It is as high as its line needs.</summary>
public sealed class SpeechBubble : Component
{
    private const float Width = 1032, Left = 24, TextTop = 98, LineHeight = 52, Foot = 80, SpeakerHeight = 372, NameHeight = 76;

    /// <summary>
    /// The picture of the last line, kept to tell a new speaker from one who goes on talking.
    /// </summary>
    private Sprite? speaker;

    public required Image Speaker { get; init; }

    public required Image Plate { get; init; }

    public required Image NamePlate { get; init; }

    public required Label Name { get; init; }

    public required Label Text { get; init; }

    /// <summary>Height from the bubble's upper edge to its lower one.</summary>
    public float Height { get; private set; }

    /// <summary>Lets somebody say something; a new speaker slides in.</summary>
    /// <param name="looksLeft">The picture looks to the left, others to the right.</param>
    public void Say(Sprite picture, string name, string line, bool isLeft = true, bool looksLeft = false)
    {
        Text.Text = line;
        Text.Rect.Place(84, TextTop, 912, 1000);
        // The text must have its width of 912 before it is measured, as the wrapping depends on
        // it. The count is held between 1 and 4, so an empty line still gets a bubble.
        int lines = Math.Clamp((int)MathF.Round(Text.PreferredHeight / (Text.Size * Text.LineHeight)), 1, 4);
        // One line gives 98 + 52 + 80 = 230, four give 98 + 208 + 80 = 386.
        Height = TextTop + lines * LineHeight + Foot;
        Text.Rect.Place(84, TextTop, 912, lines * LineHeight);
        Plate.Rect.Place(Left, 0, Width, Height);
        Plate.Transform.LocalScale = new Vector2(isLeft ? 1 : -1, 1);

        Name.Text = name;
        float nameWidth = MathF.Min(Name.PreferredWidth + 110, 460);
        // On the left the plate starts at 380; on the right it ends at 700, which is the same
        // place mirrored in the width of 1080.
        NamePlate.Rect.Place(isLeft ? 380 : 700 - nameWidth, 6, nameWidth, NameHeight);
        Name.Rect.Place(30, 12, nameWidth - 60, 48);

        Speaker.Sprite = picture;
        // A square picture is 372 wide, so its middle is 212 from the side, or at 868 on the
        // right. Wider ones move inwards until 8 remain beside them.
        float wide = SpeakerHeight * picture.Width / picture.Height, edge = MathF.Max(212, wide / 2 + 8), middle = isLeft ? edge : 1080 - edge;
        Speaker.Rect.Place(middle - wide / 2, -102 - SpeakerHeight / 2, wide, SpeakerHeight);
        // Mirrors the picture when it would look out of the screen, so that the speaker faces the
        // middle.
        Speaker.Transform.LocalScale = new Vector2(isLeft == looksLeft ? -1 : 1, 1);
        Vector2 place = Speaker.Rect.AnchoredPosition;
        bool isNew = picture != speaker;
        speaker = picture;
        // The resting place was read just before this shift, and the tween returns there: from 60
        // away for a new speaker, from 10 as a small nod for the same one.
        Speaker.Rect.AnchoredPosition = place + new Vector2(0, isNew ? -60 : -10);
        _ = Speaker.Rect.TweenAnchored(place, 0.2f).WithEase(Ease.OutBack).Unscaled();
    }

    /// <summary>
    /// Forgets the speaker, so the first line after a new opening slides in again.
    /// </summary>
    protected override void OnDisable() => speaker = null;

    /// <summary>Makes one; its upper left corner is moved to where it is needed.</summary>
    public static SpeechBubble AddTo(SceneObject parent)
    {
        SceneObject box = parent.Box("speech", 0, 0, 1080, 10);
        Image speaker = box.Icon("speaker", "speaker_marl", 212, -102, SpeakerHeight);
        Image plate = box.Plate("bubble", "dialogue_bubble", Left, 0, Width, 230);
        Image namePlate = box.Plate("name", "dialogue_name", 380, 6, 220, NameHeight, 0.86f);
        plate.CatchesTouches = namePlate.CatchesTouches = false;
        Label name = namePlate.Object.Title("text", Words.Plain(), 110, 36, 160, 34, line: KitColors.LineSecondary);
        Label text = box.Paragraph("text", Words.Plain(), 84, TextTop, 912, LineHeight, 38);
        text.SmallestSize = 0;
        return box.Add(new SpeechBubble { Speaker = speaker, Plate = plate, NamePlate = namePlate, Name = name, Text = text });
    }
}
