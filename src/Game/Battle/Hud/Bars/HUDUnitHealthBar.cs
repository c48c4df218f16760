/*
 * Keeps a health bar above one actor and animates its two strips when the health changes. Init
 * ties the bar to an actor and must come first, since colour, width and place are read from him.
 * UpdateHealth then only sets targets and starts motions; LateUpdate carries them on each frame
 * and moves the bar to the actor's point on the screen. Show and Hide state what is wanted, while
 * Place overrules them as long as that point is behind the camera.
 */
using System.Globalization;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>The health of an actor, above his head. What he has just lost stays visible for a moment.</summary>
public sealed class HUDUnitHealthBar : Component, ILateUpdate
{
    private const float DangerRatio = 0.2f, DefaultHeightOffset = 0.2f;

    /// <summary>Width of the bar for a width of the body, both in pixels, and the narrowest and widest.</summary>
    private const float WidthShare = 1.1f, SmallestWidth = 92, LargestWidth = 190, Height = 20, HeroHeight = 24;

    /// <summary>
    /// Shared by all bars and filled on demand, one text for each whole per cent from 0 to 100, so
    /// repeated hits build no new strings.
    /// </summary>
    private static readonly string[] PercentTexts = new string[101];

    private ActorBase? followUnit;
    private Transform? followTransform;
    /// <summary>
    /// A share, 1 for full health. It is the target of the motions; what is shown meanwhile stands
    /// in the FillAmount of the two strips.
    /// </summary>
    private float currentHealthPercent = 1;
    /// <summary>
    /// Advance changes the struct in place, so these must not become readonly: it would then work
    /// on a copy and time would stand still.
    /// </summary>
    private BarMotion fillMotion, delayMotion, fade;
    /// <summary>
    /// What the caller asked for, and whether the point is behind the camera. The two are kept
    /// apart so that the wish outlasts the time out of view.
    /// </summary>
    private bool isVisible = true, isCameraHidden;

    /// <summary>The present health.</summary>
    public required Image healthBarFill { get; init; }

    /// <summary>The health that was there a moment ago.</summary>
    public required Image healthBarDelay { get; init; }

    public required CanvasGroup canvasGroup { get; init; }

    /// <summary>Per cent of the health, or null.</summary>
    public Label? healthText { get; init; }

    public float healthTweenDuration { get; init; } = 0.3f;

    public float delayTweenDuration { get; init; } = 0.5f;

    /// <summary>Seconds for which lost health stays as it is.</summary>
    public float delayWaitTime { get; init; } = 0.3f;

    public Rgba EnermyFullColor { get; init; } = Rgba.White;

    public Rgba PlayerFullColor { get; init; } = Rgba.White;

    public Rgba PlayerHalfColor { get; init; } = Rgba.White;

    public Rgba PlayerDangerColor { get; init; } = Rgba.White;

    /// <summary>Blinks while a friend is near death.</summary>
    public required TweenColor PlayerIsDanger { get; init; }

    public ActorBase? FollowUnit => followUnit;

    public LateGroup LateGroup => LateGroup.HeadUp;

    public void Init(ActorBase actor) => Init(actor, null);

    public void Init(ActorBase actor, Transform? follow)
    {
        followUnit = actor;
        followTransform = follow;
        PlayerIsDanger.Enabled = false;
        Object.Name = "HUD_" + actor.Object.Name;
        fillMotion = delayMotion = default;
        // An actor without a maximum counts as full, which avoids dividing by 0.
        currentHealthPercent = actor.MaxHealth > 0 ? actor.CurrentHealth / actor.MaxHealth : 1;
        healthBarFill.FillAmount = healthBarDelay.FillAmount = currentHealthPercent;
        WritePercent(actor.CurrentHealth, actor.MaxHealth);
        ColorFill(currentHealthPercent);
        FitWidth();
        Place();
    }

    public void UpdateHealth(float current, float maximum)
    {
        // Written this way round, the test turns away NaN as well as 0 and less.
        if (!(maximum > 0)) return;
        float before = currentHealthPercent;
        currentHealthPercent = current / maximum;
        // Starts from what is shown, so a hit during a motion causes no jump. From 1 to 0.7 the
        // fill stands at 0.775 after half the time, as the rest shrinks with the square.
        fillMotion = BarMotion.Start(healthBarFill.FillAmount, currentHealthPercent, healthTweenDuration);
        // Only a loss starts the second strip, and each further loss begins its wait anew. With
        // the defaults it arrives after 0.8 seconds.
        if (before > currentHealthPercent)
            delayMotion = BarMotion.Start(healthBarDelay.FillAmount, currentHealthPercent, delayTweenDuration, delayWaitTime);
        ColorFill(currentHealthPercent);
        WritePercent(current, maximum);
    }

    /// <param name="fadeSeconds">0 or less for at once.</param>
    public void Show(float fadeSeconds)
    {
        isVisible = true;
        // Behind the camera the alpha stays 0 and only the wish is noted; Place acts on it later.
        Fade(isCameraHidden ? 0 : 1, isCameraHidden ? 0 : fadeSeconds);
    }

    /// <inheritdoc cref="Show"/>
    public void Hide(float fadeSeconds)
    {
        isVisible = false;
        Fade(0, fadeSeconds);
    }

    public void LateUpdate()
    {
        // The check matters: a default motion has 0 as its target, so advancing it would empty the
        // bar right after Init.
        if (fillMotion.IsRunning) healthBarFill.FillAmount = fillMotion.Advance(Time.Delta);
        if (delayMotion.IsRunning) healthBarDelay.FillAmount = delayMotion.Advance(Time.Delta);
        if (fade.IsRunning) canvasGroup.Alpha = fade.Advance(Time.Delta);
        Place();
    }

    private void Fade(float alpha, float seconds)
    {
        // Drops a running fade first, or LateUpdate would write over an alpha set at once.
        fade = default;
        if (seconds > 0) fade = BarMotion.Start(canvasGroup.Alpha, alpha, seconds);
        else canvasGroup.Alpha = alpha;
    }

    private void Place()
    {
        HUDManager.TryGetInstance(out HUDManager? hud);
        // When the actor is gone the bar stays where it was last put.
        if (!followUnit.Exists() || (hud?.MainCamera ?? Camera.Main) is not { } camera) return;
        Vector3 point = followTransform?.Object.Exists() == true
            ? followTransform.Position : followUnit.Transform.Position + followUnit.GetHUDWorldOffset(hud?.ExtraHeightOffset ?? DefaultHeightOffset);
        Vector3 screen = camera.WorldToScreen(point);
        if (screen.Z > 0)
        {
            Transform.Position = new Vector3(screen.X, screen.Y, 0);
            // Leaves here in the usual case, so a running fade goes on. Only the first frame back
            // in view sets the alpha, at once.
            if (!isCameraHidden) return;
            isCameraHidden = false;
            Fade(isVisible ? 1 : 0, 0);
        }
        else
        {
            isCameraHidden = true;
            Fade(0, 0);
        }
    }

    /// <summary>A bar as wide as the body under it tells whose it is.</summary>
    private void FitWidth()
    {
        if ((HUDManager.TryGetInstance(out HUDManager? hud) ? hud.MainCamera : Camera.Main) is not { } camera) return;
        // At 100 pixels per unit, a half width of 0.5 gives 110 pixels; 0.3 would give 66 and is
        // raised to 92.
        float body = followUnit!.GetBoundsHalfWidth() * 2 * camera.PixelsPerUnit;
        Rect.SizeDelta = new Vector2(MathF.Round(Math.Clamp(body * WidthShare, SmallestWidth, LargestWidth)), followUnit is UnitObjectPlayer ? HeroHeight : Height);
    }

    private void ColorFill(float ratio)
    {
        if (!followUnit.Exists()) return;
        PlayerIsDanger.Enabled = followUnit.team != TeamType.Red && ratio <= DangerRatio;
        // Red keeps one colour at any health. For others a ratio of 0.75 lies midway between half
        // and full colour, and from 0.5 down to just above 0.2 it is the plain half colour. At 0.2
        // the mix holds 0.4 of the half colour, and at 0 none.
        if (followUnit.team == TeamType.Red) healthBarFill.Color = EnermyFullColor;
        else if (ratio > DangerRatio) healthBarFill.Color = Rgba.Lerp(PlayerHalfColor, PlayerFullColor, Math.Clamp((ratio - 0.5f) * 2, 0, 1));
        else healthBarFill.Color = Rgba.Lerp(PlayerDangerColor, PlayerHalfColor, Math.Clamp(ratio * 2, 0, 1));
    }

    private void WritePercent(float current, float maximum)
    {
        if (healthText == null || !(maximum > 0)) return;
        // Halves go to the even number: 1 of 8 is 12.5 and reads 12%, 3 of 8 reads 38%. The clamp
        // keeps the index inside the table when health is above its maximum or below 0.
        int percent = Math.Clamp((int)MathF.Round(current / maximum * 100, MidpointRounding.ToEven), 0, 100);
        healthText.Text = PercentTexts[percent] ??= string.Create(CultureInfo.InvariantCulture, $"{percent}%");
    }
}
