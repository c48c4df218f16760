using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.Growth;

/// <summary>The mast that the hero climbs, golden up to him. It lies behind the rungs, on what scrolls.</summary>
public sealed class GrowMast : Component
{
    /// <summary>Seconds that a rung takes him; a long way is not longer than this many.</summary>
    private const float PerRung = 0.45f, Longest = 1.3f;

    private const float GoldWidth = 38;

    private float height;
    private int level;

    /// <summary>The gilded part, from its upper end.</summary>
    public required RectTransform Gold { get; init; }

    /// <summary>The hero with the board on which he stands, at the height of his rung.</summary>
    public required RectTransform Stand { get; init; }

    public required PuppetView Hero { get; init; }

    /// <summary>Its middle.</summary>
    public required float Rail { get; init; }

    /// <summary>Height of level 20, and of the mast's foot, from the top of what scrolls.</summary>
    public required float Top { get; init; }

    /// <inheritdoc cref="Top"/>
    public required float Foot { get; init; }

    public float HeightOf(float atLevel) => Top + (GrowRules.MaxGrowLevel - atLevel) * GrowSlotView.Step;

    public void Put(int newLevel)
    {
        Tween.KillAll(this);
        level = newLevel;
        Place(HeightOf(level));
        Hero.Mood = "";
    }

    /// <summary>Lets him climb to a level, or slide down to it. The first time he stands there already.</summary>
    public void Go(int newLevel)
    {
        if (newLevel == level) return;
        if (level == 0)
        {
            Put(newLevel);
            return;
        }
        bool isUp = newLevel > level;
        float seconds = MathF.Min(Math.Abs(newLevel - level) * PerRung, Longest);
        level = newLevel;
        Tween.KillAll(this);
        Hero.Mood = "happy";
        _ = Tween.Value(this, height, HeightOf(level), seconds, static (mast, y) => mast.Place(y)).WithEase(isUp ? Ease.OutBack : Ease.InOutQuad).Unscaled()
            .OnComplete(() => Tween.Call(1, () => Hero.Mood = "").Unscaled().WithTarget(this));
    }

    protected override void OnDisable() => Put(level);

    private void Place(float y)
    {
        height = y;
        Gold.Place(Rail - GoldWidth / 2, y, GoldWidth, Foot - y);
        Stand.AnchoredPosition = Stand.AnchoredPosition with { Y = -y };
    }

    /// <param name="rail">Middle of the mast.</param>
    internal static GrowMast AddTo(SceneObject content, float rail, float top, float foot)
    {
        SceneObject mast = content.Box("mast", 0, 0, 0, 0);
        Wood(mast, "rim", 54, top - 30, "43213F");
        Wood(mast, "wood", 38, top - 22, "B5703F");
        Wood(mast, "shine", 9, top, "E0A060", -9);
        SceneObject gold = mast.Box("gold", rail - GoldWidth / 2, top, GoldWidth, foot - top);
        Fill(gold, "face", 0, "FFBE2E", 0);
        Fill(gold, "shine", 6, "FFE79A", 22);

        SceneObject stand = mast.Box("stand", rail + 120, top, 0, 0);
        stand.Tile("board_rim", -62, 66, 130, 14, Rgba.Hex("43213F")).CatchesTouches = false;
        stand.Tile("board", -58, 68, 122, 7, Rgba.Hex("E0A060")).CatchesTouches = false;
        return mast.Add(new GrowMast { Gold = gold.Rect, Stand = stand.Rect, Hero = stand.HeroPlace("hero", 0, 70, 0.34f), Rail = rail, Top = top, Foot = foot });

        void Wood(SceneObject parent, string name, float width, float from, string color, float beside = 0)
        {
            Image wood = parent.Plate(name, "tile", rail - width / 2 + beside, from, width, foot - from, width / 76);
            (wood.Color, wood.CatchesTouches) = (Rgba.Hex(color), false);
        }

        static void Fill(SceneObject parent, string name, float left, string color, float right)
        {
            Image fill = parent.Layer(name).Add(new Image { Color = Rgba.Hex(color), CatchesTouches = false });
            fill.Rect.Stretch(left, 0, right, 0);
        }
    }
}
