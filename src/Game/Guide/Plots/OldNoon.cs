using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>The great bell over a scene of the story, as far as its shards have come home. The newest one comes flying.</summary>
public sealed class OldNoon : Component
{
    private const string Drawing = "pic_old_noon", Landed = "sfx_ui_reveal_legendary";
    private const int ShardCount = 10;
    private const float Scale = 0.86f, FlightSeconds = 0.75f, SwingDegrees = 5, SwingSeconds = 0.16f;

    /// <summary>Middle of the bell, and where its shards come from: the corner in which the boss spoke.</summary>
    private static readonly Vector2 Place = new(800, 356), Corner = new(868, 1480);

    private int home;

    public required Image[] Shards { get; init; }

    public required SceneObject Light { get; init; }

    /// <summary>Shows so many shards; none for no bell at all.</summary>
    public void Show(int count)
    {
        bool isNew = count != home;
        home = count;
        Object.Active = count > 0;
        if (count == 0 || !isNew) return;
        for (int i = 0; i < Shards.Length; i++) Shards[i].Object.Active = i < count;
        Light.Active = false;
        RectTransform shard = Shards[count - 1].Rect;
        Tween.KillAll(shard);
        shard.AnchoredPosition = new Vector2(Corner.X - Place.X, Place.Y - Corner.Y);
        shard.LocalRotation = 200;
        _ = shard.TweenRotation(0, FlightSeconds).WithEase(Ease.OutCubic).Unscaled();
        _ = shard.TweenAnchored(Vector2.Zero, FlightSeconds).WithEase(Ease.InOutQuad).OnComplete(Land).Unscaled();
    }

    /// <summary>It rings once more, softly.</summary>
    private void Land()
    {
        AudioManager.PlayEffect(Landed, AudioSFXChannel.UI);
        Light.Active = true;
        Tween.KillAll(Transform, complete: true);
        Transform.LocalRotation = -SwingDegrees;
        _ = Transform.TweenRotation(SwingDegrees, SwingSeconds).WithEase(Ease.InOutSine).WithLoops(5, LoopStyle.BackAndForth).Unscaled()
            .OnComplete(() => Transform.LocalRotation = 0);
    }

    public static OldNoon AddTo(SceneObject parent)
    {
        Sprite ghost = KitArt.Part(Drawing, "ghost");
        float width = ghost.Width * Scale, height = ghost.Height * Scale;
        SceneObject bell = parent.Box("old_noon", Place.X - width / 2, Place.Y - height / 2, width, height);
        SceneObject light = bell.Layer("light");
        light.Glow(width / 2, height / 2, width);
        light.Rays(width / 2, height / 2, width * 0.9f, 0.8f);
        Part(ghost);
        // The clapper hangs behind the rest.
        Image clapper = Part(KitArt.Part(Drawing, "shard_10"));
        Image[] shards = [.. Enumerable.Range(1, ShardCount - 1).Select(i => Part(KitArt.Part(Drawing, $"shard_0{i}"))), clapper];
        bell.Active = false;
        return bell.Add(new OldNoon { Shards = shards, Light = light });

        Image Part(Sprite sprite)
        {
            SceneObject part = bell.Layer("part");
            part.Rect.Pivot = new Vector2(0.5f);
            return part.Add(new Image { Sprite = sprite, CatchesTouches = false });
        }
    }
}
