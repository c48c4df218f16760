/*
 * Moves a practice bar, its numbers and the level text from the hero's standing before a battle to
 * the one after it. Prepare sets the start values; PlayAsync does so again, then plays one full
 * segment for each level gained and, where needed, a shorter last one. The segments run through
 * AnimateProgressAsync, which tweens the slider. The handler hooked up in OnCreate rewrites the
 * experience text whenever the slider reports a change, so the text follows the bar.
 */
using System.Globalization;
using HammerHatch.Engine.Tweens;
using HammerHatch.Growth;

namespace HammerHatch.Battle;

/// <summary>The hero's practice: the bar fills from where he stood before the battle to where he stands now, level after level.</summary>
public sealed class EndViewXP : Component
{
    private const float GlowSeconds = 1.4f;

    private static int FullLevel => GrowRules.ExperiencePerLevel;

    public required Slider sliderXP { get; init; }

    public required Label textLevel { get; init; }

    public required Label textXP { get; init; }

    /// <summary>Light behind the number of a new level. It has a <see cref="CanvasGroup"/>, by which it goes out again.</summary>
    public required SceneObject objLevelUpFX { get; init; }

    /// <summary>Seconds for all levels together.</summary>
    public float fillDuration { get; init; } = 1.5f;

    public Ease fillEase { get; init; } = Ease.OutCubic;

    /// <summary>Shows where the hero stood; null hides everything.</summary>
    public void Prepare(GrowCharacterExperienceChange? change)
    {
        StopAnimation();
        Object.Active = change != null;
        if (change == null) return;
        SetLevel(Math.Clamp(change.previousLevel, 1, GrowSystem.GetCharacterMaxLevel(change.turn)));
        // Ends one short of a full level, since a full bar already belongs to the next one.
        SetProgress(Math.Clamp(change.previousExperience, 0, FullLevel - 1));
    }

    /// <param name="onLevelUp">Called with the first new level.</param>
    public async Task PlayAsync(GrowCharacterExperienceChange? change, Action? onLevelUp)
    {
        Prepare(change);
        if (change == null) return;
        int maxLevel = GrowSystem.GetCharacterMaxLevel(change.turn);
        // The end is never below the start, so the loop below cannot run backwards and the bar
        // never loses a level.
        int startLevel = Math.Clamp(change.previousLevel, 1, maxLevel), endLevel = Math.Clamp(change.currentLevel, startLevel, maxLevel);
        // At the highest level there is nothing left to fill, so the bar rests at 0.
        int endExperience = endLevel == maxLevel ? 0 : Math.Clamp(change.currentExperience, 0, FullLevel - 1);
        if (!change.HasProgressChanged) return;

        // After a new level the bar is already at 0, so a last segment is only played when there
        // is something to fill. From level 3 to 5 with experience left over makes 2 + 1 = 3
        // segments, each 0.5 of the default 1.5 seconds. With no segment at all, Max keeps the
        // divisor at 1.
        bool hasFinalSegment = endLevel < maxLevel && (startLevel == endLevel || endExperience > 0);
        float seconds = fillDuration / Math.Max(1, endLevel - startLevel + (hasFinalSegment ? 1 : 0));
        for (int level = startLevel + 1; level <= endLevel; level++)
        {
            if (!await AnimateProgressAsync(FullLevel, seconds)) return;
            SetLevel(level);
            SetProgress(0);
            ShowLevelUp();
            onLevelUp?.Invoke();
            // Forgotten after the first call, so several levels in one battle are cheered once.
            onLevelUp = null;
        }
        if (hasFinalSegment) await AnimateProgressAsync(endExperience, seconds);
        // The last segment's answer is not looked at, so the same question is asked here before
        // anything is written.
        if (!this.Exists() || !Object.ActiveInHierarchy) return;
        SetLevel(endLevel);
        SetProgress(endExperience);
    }

    public void SetLevel(int level) => textLevel.Text = LocalizationResolver.GetDynamicLevelText(level);

    public void SetProgress(int experience)
    {
        experience = Math.Clamp(experience, 0, FullLevel);
        sliderXP.Value = ValueOf(experience);
        ShowExperience(experience);
    }

    /// <summary>Moves the bar; false where it could not be seen to its end.</summary>
    public async Task<bool> AnimateProgressAsync(int targetExperience, float segmentDuration)
    {
        float end = ValueOf(targetExperience);
        if (segmentDuration <= 0)
        {
            sliderXP.Value = end;
            return true;
        }
        await Tween.Value(sliderXP, sliderXP.Value, end, segmentDuration, static (slider, value) => slider.Value = value).WithEase(fillEase).Unscaled();
        return this.Exists() && Object.ActiveInHierarchy;
    }

    protected override void OnCreate()
    {
        sliderXP.Interactable = false;
        // Turns the slider's share back into whole points: if a level took 100, a share of 0.424
        // would read 42/100.
        sliderXP.ValueChanged += _ => ShowExperience((int)MathF.Round(FullLevel * sliderXP.Share, MidpointRounding.ToEven));
    }

    protected override void OnDisable() => StopAnimation();

    private float ValueOf(int experience) => sliderXP.Min + Math.Clamp(experience / (float)FullLevel, 0, 1) * (sliderXP.Max - sliderXP.Min);

    private void ShowExperience(int experience) => textXP.Text = string.Create(CultureInfo.InvariantCulture, $"{experience}/{FullLevel}");

    private void ShowLevelUp()
    {
        CanvasGroup light = objLevelUpFX.Get<CanvasGroup>()!;
        // With short segments the next level comes before the glow of 1.4 seconds is over; old
        // tweens would pull against the new ones.
        Tween.KillAll(light);
        Tween.KillAll(objLevelUpFX.Transform);
        objLevelUpFX.Active = true;
        light.Alpha = 1;
        objLevelUpFX.Transform.LocalScale = new Vector2(0.3f);
        _ = objLevelUpFX.Transform.TweenScale(1, 0.25f).WithEase(Ease.OutBack).Unscaled();
        _ = light.TweenAlpha(0, GlowSeconds).WithEase(Ease.InQuad).Unscaled();
    }

    private void StopAnimation()
    {
        Tween.KillAll(sliderXP);
        objLevelUpFX.Active = false;
    }
}
