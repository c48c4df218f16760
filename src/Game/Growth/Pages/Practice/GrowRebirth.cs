/*
 * Builds the bell with its plate and switches both between locked and ready to ring. AddTo puts
 * the parts together and wires the caller's action to the button. It leaves title and line without
 * their texts, so Show has to follow, and again whenever the turn or canBegin changes. PlayRing
 * only swings the bell and plays its sound; it changes nothing that Show sets.
 */
using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Growth;

/// <summary>The bell at the top of the mast. Whoever has climbed all the way rings it and begins again.</summary>
public sealed class GrowRebirth : Component
{
    private const string Ring = "sfx_ui_feature_unlock";
    private const float Tilt = -7;

    private static readonly Rgba Grey = Rgba.Hex("8D8398");

    public required Image Bell { get; init; }

    /// <summary>Light about the bell while it can be rung.</summary>
    public required SceneObject Light { get; init; }

    public required SceneObject Lock { get; init; }

    public required Label Title { get; init; }

    public required Label Line { get; init; }

    public required Button Button { get; init; }

    public void Show(int turn, bool canBegin)
    {
        // Serves twice: as the title while the bell is locked, and as the words given to the
        // button for that state.
        string lastLevel = LocalizationResolver.GetDynamicLevelText(GrowRules.MaxGrowLevel);
        if (canBegin) Title.Say("grow:turn_done", UILocalizationArgument.Raw(GrowTexts.NumberOf(turn)));
        else Title.Text = lastLevel;
        // Stands there in both states. The number is formatted without regard to the device's
        // culture.
        Line.Say("grow:turn_keep", UILocalizationArgument.Raw(GrowRules.StageAttributeBonusPercent.ToString(CultureInfo.InvariantCulture)));
        Bell.Color = canBegin ? KitColors.White : Grey;
        Light.Active = canBegin;
        Lock.Active = !canBegin;
        Button.SetUsable(canBegin, Words.Plain(lastLevel));
        Button.SetClaimable(canBegin);
    }

    public void PlayRing()
    {
        // Ends a swing still under way, so that two tweens do not pull at the same rotation.
        Tween.KillAll(Bell.Transform);
        // Starts at -7 + 26 = 19 degrees and springs back to Tilt, the angle at which AddTo hangs
        // the bell.
        Bell.Transform.LocalRotation = Tilt + 26;
        _ = Bell.Transform.TweenRotation(Tilt, 1.6f).WithEase(Ease.OutElastic).Unscaled();
        AudioManager.PlayEffect(Ring);
    }

    internal static GrowRebirth AddTo(SceneObject content, Action clicked)
    {
        // Glow, sun, rays and sparks hang on the light layer, so that Show turns them on and off
        // with one switch.
        SceneObject root = content.Box("rebirth", 0, 0, 992, 400), light = root.Layer("light");
        light.Glow(162, 196, 260, Rgba.Hex("FFC94A").WithAlpha(0.95f));
        light.Icon("sun", "sunburst", 162, 196, 620).Color = Rgba.Hex("FFE27A").WithAlpha(0.9f);
        light.Rays(162, 196, 280, 0.35f, 14);
        Image bell = root.Icon("bell", "fx_spell_2002", 162, 190, 300);
        bell.Transform.LocalRotation = Tilt;
        foreach ((float x, float y, float size, float delay) in ((float, float, float, float)[])[(46, 70, 54, 0), (276, 340, 40, 0.4f)]) light.Icon("spark", "fx_spark", x, y, size).Object.Add(new Twinkle { Delay = delay });
        // Its contents are measured from its own corner: 90 + 480 + 90 makes the width of 660, so
        // the button is centred, as are the labels at 330.
        SceneObject plate = root.Plate("plate", "plate_dark", 312, 36, 660, 316).Object;
        return root.Add(new GrowRebirth
        {
            Bell = bell, Light = light, Lock = root.Lock(172, 196, 110).Object, Title = plate.Title("title", Words.Plain(), 330, 50, 600, 42, KitColors.Gold, KitColors.Deep),
            Line = plate.Title("line", Words.Plain(), 330, 104, 600, 30, Rgba.Hex("F3E2F6"), KitColors.Deep),
            Button = plate.Button("btn_begin_again", ButtonLook.Primary, "grow:begin_again", 90, 148, 480, 128, clicked),
        });
    }
}
