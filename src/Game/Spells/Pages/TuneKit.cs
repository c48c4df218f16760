using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Spells;

/// <summary>What the pages of tunes share.</summary>
internal static class TuneKit
{
    /// <summary>Height of the hum among the sounds of pages.</summary>
    private const float HumVolume = 0.6f;

    /// <summary>Shows a tune in its ring.</summary>
    /// <param name="level">0 for none.</param>
    public static void ShowTune(this TuneDisc disc, BattleSpellData tune, int level)
    {
        string text = level < 1 ? "" : LocalizationResolver.GetLocalization("dynamic:lv_x", [level.ToString(CultureInfo.InvariantCulture)]);
        disc.Show(tune.icon.IsValid ? KitArt.Sprite(tune.icon.Address!) : null, tune.rarity.ToString().ToLowerInvariant(), text);
    }

    /// <summary>Hums the beginning of a tune.</summary>
    public static void Hum(BattleSpellData? tune)
    {
        if (tune?.castSFX is { } hum) AudioManager.PlayEffect(hum.Name, AudioSFXChannel.UI, HumVolume);
    }
}

/// <summary>Lets its object rise and sink softly, also in a pause. Several with different delays look like a melody.</summary>
internal sealed class Bobbing : Component, IFrameUpdate
{
    private const float Round = 2.4f, Way = 9;

    private float time;

    /// <summary>Share of a round by which it comes later than others.</summary>
    public float Delay { get; init; }

    public void FrameUpdate()
    {
        time += Time.UnscaledDelta;
        Rect.AnchoredPosition = Rect.AnchoredPosition with { Y = Home + Way * MathF.Sin((time / Round - Delay) * MathF.Tau) };
    }

    /// <summary>Where it rests.</summary>
    public required float Home { get; init; }
}
