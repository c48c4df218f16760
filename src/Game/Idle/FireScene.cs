/*
 * Puts together the night scene at the fire and keeps it in step with what has gathered. AddTo
 * builds the parts and hands them to the component; ShowHero then dresses the hero, and Show
 * passes the elapsed time on to the heap and moves the pup when the fire becomes full or is
 * emptied. Places here count y downwards, so anchored positions take it negated. Flicker sits on
 * the flame and runs by itself with the frames.
 */
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;
using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.Idle;

/// <summary>The hero and two of his friends at the fire, and beside it the heap that grows with the hours.</summary>
public sealed class FireScene : Component
{
    private const float Floor = 474, HeroHeight = 300;

    private static readonly (float X, float Y, float Size)[] Stars =
        [(60, 40, 22), (150, 96, 14), (250, 30, 16), (620, 60, 18), (700, 120, 24), (770, 40, 14), (470, 110, 12)];

    /// <summary>Where the pup waits, and where it sits once everything is full.</summary>
    private static readonly Vector2 Beside = new(562, Floor + 44), OnTop = new(648, Floor - 60);

    /// <summary>
    /// Null until the first Show, which therefore equals neither state and puts the pup in place
    /// without a slide.
    /// </summary>
    private bool? isPupOnTop;

    public required PuppetView Hero { get; init; }

    public required FigurePlace Pup { get; init; }

    public required CoinHeap Heap { get; init; }

    /// <summary>
    /// Scales by the height of the drawing, so that a figure of any size stands 300 high. Without a
    /// figure the old unit stays.
    /// </summary>
    public void ShowHero()
    {
        Hero.Figure = PageHero.Dressed();
        if (Hero.Figure is { } figure) Hero.Unit = HeroHeight / figure.Drawing.Height;
    }

    public void Show(int seconds, bool isFull)
    {
        // Whole-number division gives one row for each full quarter of the longest time: half of
        // it makes 2 rows. The cap of 3 keeps the fourth row for a full fire.
        Heap.Show(isFull ? CoinHeap.MostRows : Math.Min(CoinHeap.MostRows - 1, seconds * CoinHeap.MostRows / AFKSystem.MaxElapsedSeconds), isFull);
        if (isFull == isPupOnTop) return;
        // Only the way down from the heap is animated; the first placing and the way up happen at
        // once.
        bool slides = isPupOnTop == true;
        isPupOnTop = isFull;
        Vector2 place = isFull ? OnTop : Beside;
        // A slide still running would go on writing the position and undo the new one. It is found
        // here because the tween below names this rect as its target.
        Tween.KillAll(Pup.Rect);
        Pup.View.Mood = isFull ? "happy" : "";
        if (slides) _ = Pup.Rect.TweenAnchored(new Vector2(place.X, -place.Y), 0.5f).WithEase(Ease.OutBounce).WithTarget(Pup.Rect).Unscaled();
        else Pup.Rect.AnchoredPosition = new Vector2(place.X, -place.Y);
    }

    /// <summary>
    /// The panel must already have a parent, since the heap moves its coins there when they fly
    /// off.
    /// </summary>
    internal static FireScene AddTo(SceneObject panel, float x, float y, float width, float height)
    {
        (LandView land, SceneObject scene) = panel.MovingLandWindow("window", "hay_hills", x, y, width, height);
        (land.Hour, land.GroundTop, land.Zoom, land.Shift) = (LandHour.Night, 330, 0.8f, 120);
        Image glow = scene.Glow(412, Floor - 70, 400);
        glow.Color = Rgba.Hex("FFB84A");
        glow.Object.Add(new Breathing { Light = glow, Least = 0.56f, Most = 0.84f, Seconds = 2.2f });
        // The delay grows from left to right, below 1 for stars inside the width: at a width of
        // 824, the star at 620 gets about 0.75.
        foreach ((float starX, float starY, float size) in Stars)
            scene.Icon("star", "fx_spark", starX, starY, size).Object.Add(new Twinkle { Delay = starX / width });

        PuppetView hero = scene.HeroPlace("hero", 190, Floor + 6, 1);
        hero.Mood = "happy";
        SceneObject fire = scene.Box("fire", 412, Floor + 35, 0, 0);
        foreach (string part in (string[])["shadow", "flame", "logs"])
        {
            Sprite sprite = KitArt.Part("pic_watch_fire", part);
            float scale = 262 / sprite.Height;
            Image image = fire.Icon(part, sprite, 0, -131, 262);
            if (part == "flame") image.Object.Add(new Flicker());
        }
        CoinHeap heap = scene.Box("heap", 660, Floor + 36, 0, 0).Add(new CoinHeap { Sky = panel.Parent! });
        FigurePlace pup = scene.FigurePlace("pup", Beside.X, Beside.Y, 400, 172, 10), fox = scene.FigurePlace("fox", 60, Floor + 42, 400, 152, 10);
        pup.Show("pet_leaf_common");
        pup.Transform.LocalScale = new Vector2(-1, 1);
        fox.Show("pet_fire_uncommon");
        fox.View.Mood = "happy";
        return scene.Add(new FireScene { Hero = hero, Pup = pup, Heap = heap });
    }
}

/// <summary>Lets a flame jump between three sizes.</summary>
internal sealed class Flicker : Component, IFrameUpdate
{
    private const float Step = 0.12f;

    private static readonly Vector2[] Sizes = [new(1, 1), new(0.97f, 1.05f), new(1.03f, 0.97f)];

    private float time;

    public void FrameUpdate()
    {
        // Wraps after three steps, at 0.36 seconds, so the time stays small however long the fire
        // burns.
        time = (time + Time.UnscaledDelta) % (Step * Sizes.Length);
        // A time of 0.25 gives 0.25 / 0.12, cut to index 2. The Min catches a time just below the
        // wrap whose quotient rounds up to 3.
        Transform.LocalScale = Sizes[Math.Min(Sizes.Length - 1, (int)(time / Step))];
    }
}
