using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>What a result tells where it brings nothing to count: two lines, a word for the button, and what the hero holds in his hands.</summary>
/// <param name="TitleKey">Text key of the first line.</param>
/// <param name="NoteKey">Text key of the second one.</param>
/// <param name="ButtonKey">Text key of the way on.</param>
/// <param name="Gift">Drawing of what he holds; "" for nothing.</param>
public sealed record EndStory(string TitleKey, string NoteKey, string ButtonKey, string Gift = "");

/// <summary>Falls into the hero's hands when the ribbon lands, and wobbles from then on: something is in it.</summary>
public sealed class EndGift : Component, IFrameUpdate
{
    private const float Height = 230, FallFrom = 620, FallSeconds = 0.45f, WobbleEvery = 3, WobbleSeconds = 0.5f, Wobble = 7;

    private Vector2? home;
    private float time;

    public required Image Picture { get; init; }

    public void Show(string drawing)
    {
        Object.Active = drawing.Length > 0;
        if (drawing.Length == 0) return;
        Picture.Sprite = KitArt.Sprite(drawing);
        Rect.SizeDelta = new Vector2(Height * Picture.Sprite.Width / Picture.Sprite.Height, Height);
        home ??= Rect.AnchoredPosition;
        Tween.KillAll(Rect);
        time = 0;
        Rect.AnchoredPosition = home.Value + new Vector2(0, FallFrom);
        _ = Rect.TweenAnchoredY(home.Value.Y, FallSeconds).WithEase(Ease.OutBounce).Unscaled();
    }

    public void FrameUpdate()
    {
        time = (time + Time.UnscaledDelta) % WobbleEvery;
        float way = MathF.Max(0, time - WobbleEvery + WobbleSeconds) / WobbleSeconds;
        Transform.LocalRotation = Wobble * MathF.Sin(3 * way * MathF.Tau) * (1 - way);
    }

    public static EndGift AddTo(SceneObject parent, float x, float y)
    {
        Image picture = parent.Icon("gift", "pic_chest_lunchbox", x, y, Height);
        picture.Object.Rect.Pivot = new Vector2(0.5f);
        return picture.Object.Add(new EndGift { Picture = picture });
    }
}
