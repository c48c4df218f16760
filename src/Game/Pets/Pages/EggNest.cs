using HammerHatch.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

/// <summary>How an egg in a nest behaves.</summary>
public enum EggMood
{
    /// <summary>It grows warm, and knocks the more often the warmer it is.</summary>
    Warming,

    /// <summary>It glows and knocks every other second.</summary>
    Ready,

    /// <summary>The shell is open a little; somebody looks out.</summary>
    LookingOut,
}

/// <summary>A nest of straw with the egg in it.</summary>
public sealed class EggNest : Component, IFrameUpdate
{
    private const string Hatching = "egg_hatching", Tap = "sfxgroup_pet_egg_tap", RestState = "idle", LookState = "peek", HatchState = "hatch";

    /// <summary>Where in its rest an egg knocks, as a share; from where the hatching is played, since it looks out already.</summary>
    private const float KnocksAt = 0.72f, HatchesFrom = 0.55f;

    private const float CalmPace = 0.45f, HurriedPace = 1.8f, ReadyPace = 1.2f;

    private int knocks;

    public required FigurePlace Egg { get; init; }

    /// <summary>Glow and sparks around a ready egg.</summary>
    public required SceneObject Light { get; init; }

    /// <summary>How loud it knocks, 0 to 1.</summary>
    public float Loudness { get; set; }

    /// <param name="egg">Null for an empty nest.</param>
    /// <param name="warmth">How far it is, 0 to 1.</param>
    public void Show(EggData? egg, EggMood mood = EggMood.Warming, float warmth = 0)
    {
        Light.Active = egg != null && mood != EggMood.Warming;
        if (egg == null) Egg.Show("");
        else if (mood == EggMood.LookingOut) Egg.Show(Hatching, PetKit.ColorsOf(egg), LookState);
        else Egg.Show(PetKit.ShellOf(egg), PetKit.ColorsOf(egg), RestState);
        Egg.Animator.Speed = mood switch { EggMood.Warming => CalmPace + (HurriedPace - CalmPace) * warmth * warmth * warmth, EggMood.Ready => ReadyPace, _ => 1 };
    }

    /// <summary>The cap flies off.</summary>
    /// <returns>Seconds that it takes.</returns>
    public float Hatch()
    {
        Egg.Animator.Speed = 1;
        Egg.Animator.Play(HatchState, HatchesFrom);
        return Egg.Animator.CurrentState.Length * (1 - HatchesFrom);
    }

    public void FrameUpdate()
    {
        if (Loudness <= 0 || Egg.Animator.CurrentState is not { Name: RestState or LookState } state) return;
        int now = (int)MathF.Floor(state.NormalizedTime - (state.Name == RestState ? KnocksAt : 0.52f));
        if (now == knocks + 1) AudioManager.PlayEffect(Tap, AudioSFXChannel.UI, Loudness);
        knocks = now;
    }
}

internal static class NestKit
{
    private const string Drawing = "prop_nest";

    /// <summary>Drawing units from the foot of a nest to that of its egg, and how much larger eggs are drawn here than nests.</summary>
    private const float Straw = 50, EggSize = 1.1f;

    /// <summary>A nest, its foot at a place.</summary>
    /// <param name="scale">Pixels for each unit of its drawing.</param>
    public static EggNest Nest(this SceneObject parent, string name, float x, float y, float scale)
    {
        SceneObject nest = parent.Box(name, x, y, 0, 0), light = nest.Box("light", 0, 0, 0, 0);
        light.Icon("sun", "sunburst", 0, -130 * scale, 360 * scale).Color = Engine.Drawing.Rgba.Hex("FFC93C");
        nest.Stand("back", KitArt.Part(Drawing, "back"), 0, 0, scale);
        FigurePlace egg = nest.FigurePlace("egg", 0, -Straw * scale, 400 * scale, 400 * scale, EggSize * scale);
        nest.Stand("front", KitArt.Part(Drawing, "front"), 0, 0, scale);
        (float X, float Y, float Size)[] sparks = [(-100, -218, 48), (104, -164, 37), (78, -250, 30)];
        foreach ((float left, float up, float size) in sparks) light.Icon("spark", "fx_spark", left * scale, up * scale, size * scale).Object.Add(new Twinkle { Delay = size / 50 });
        return nest.Add(new EggNest { Egg = egg, Light = light });
    }
}
