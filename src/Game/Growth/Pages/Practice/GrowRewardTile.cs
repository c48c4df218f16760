using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Growth;

/// <summary>How a reward of a rung stands.</summary>
public enum GrowRewardState
{
    Ahead,
    Ready,
    Taken,
}

/// <summary>One reward of a rung, to be taken with a tap.</summary>
public sealed class GrowRewardTile : Component
{
    private GrowRewardState state;

    public required Button Button { get; init; }

    public required Image Face { get; init; }

    public required GrowAttributeView[] Badges { get; init; }

    /// <summary>Says that it costs a film; the free one has none.</summary>
    public required Image? Film { get; init; }

    public required Image Check { get; init; }

    public required SceneObject Dot { get; init; }

    /// <param name="look">The face while it can be taken.</param>
    /// <param name="isSame">It shows the same reward as before, so that a change is the player's.</param>
    /// <param name="reachedAt">Tells whoever taps too early when it is his.</param>
    public void Show(GrowRewardState newState, string look, Rgba line, bool isSame, Words reachedAt)
    {
        bool isReady = newState == GrowRewardState.Ready, wasTakenNow = isSame && newState == GrowRewardState.Taken && state == GrowRewardState.Ready;
        state = newState;
        Face.Sprite = KitArt.Sprite(isReady ? look : "card");
        Face.SliceScale = isReady && Film == null ? 1 : 0.76f;
        Button.SetUsable(isReady, newState == GrowRewardState.Ahead ? (Words?)reachedAt : null);
        Dot.Active = isReady && Film == null;
        Check.Object.Active = newState == GrowRewardState.Taken;
        foreach (GrowAttributeView badge in Badges)
        {
            badge.Object.Active = newState != GrowRewardState.Taken;
            badge.Paint(isReady ? line : null);
        }
        if (Film != null)
        {
            Film.Object.Active = newState != GrowRewardState.Taken;
            Film.Color = KitColors.White.WithAlpha(isReady ? 1 : 0.8f);
        }
        if (wasTakenNow) Pop();
    }

    private void Pop()
    {
        Tween.KillAll(Check.Transform);
        Check.Transform.LocalScale = new Vector2(0.3f);
        _ = Check.Transform.TweenScale(1, 0.3f).WithEase(Ease.OutBack).Unscaled();
    }

    /// <param name="isFilm">It pays two attributes for a film.</param>
    public static GrowRewardTile AddTo(SceneObject parent, string name, float x, float y, float width, bool isFilm, Action clicked)
    {
        const float height = 128, middle = height / 2 - 8;
        Image face = parent.Plate(name, "card", x, y, width, height, 0.76f);
        SceneObject tile = face.Object;
        Button button = tile.MakeButton();
        button.Clicked += clicked;
        float first = isFilm ? 122 : width / 2 - 38;
        return tile.Add(new GrowRewardTile
        {
            Button = button, Face = face,
            Badges = isFilm ? [GrowAttributeView.AddTo(tile, first, middle, 60, 34), GrowAttributeView.AddTo(tile, first + 142, middle, 60, 34)] : [GrowAttributeView.AddTo(tile, first, middle, 60, 34)],
            Film = isFilm ? tile.Icon("film", "icon_glyph_video", 48, middle, 56) : null,
            Check = tile.Icon("check", "icon_glyph_check", width / 2, middle + 2, 74), Dot = tile.RedDot(width - 16, 14, 42).Object,
        });
    }
}
