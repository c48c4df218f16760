using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>
/// Lights up everything that can be seen of a unit, for a hit or to draw attention. It runs on unscaled time and gives every
/// renderer back exactly what it had. One flash runs at a time; a new one takes the place of the old.
/// </summary>
public sealed class ActorFlashHandler : Component, ILateUpdate
{
    /// <summary>Colour of a flash; its alpha is the most that it covers.</summary>
    public Rgba flashColor = new(1, 1, 1, 0.8f);

    /// <summary>Seconds that a hit stays white.</summary>
    public float hitFlashHoldDuration = 0.2f;

    /// <summary>Seconds in which it fades.</summary>
    public float hitFlashRecoverDuration = 0.1f;

    private WorldRenderer[] renderers = [];
    private RendererEffect?[] originalEffects = [];
    private bool isFlashing;
    private FlashCourse course;
    private double startedAt;

    /// <summary>Strength over time: rise, hold, fall, or swings between 0 and the peak.</summary>
    private struct FlashCourse
    {
        public float rise, hold, fall, peak, swing;

        /// <summary>How many swings there are; negative for endless.</summary>
        public int swings;

        public readonly bool IsOver(double elapsed) =>
            swing > 0 ? swings >= 0 && elapsed >= (double)swing * swings : !float.IsPositiveInfinity(hold) && elapsed >= rise + hold + fall;

        public readonly float At(double elapsed)
        {
            if (swing > 0)
            {
                double turn = elapsed / swing;
                double place = turn - Math.Floor(turn);
                return peak * (float)((long)Math.Floor(turn) % 2 == 0 ? place : 1 - place);
            }
            if (elapsed < rise) return Ease.OutQuad.Evaluate((float)(elapsed / rise));
            if (elapsed < rise + hold) return 1;
            return fall > 0 ? 1 - Ease.OutQuad.Evaluate((float)((elapsed - rise - hold) / fall)) : 0;
        }
    }

    /// <summary>It has found something to light up.</summary>
    public bool CanFlash => renderers.Length > 0;

    /// <summary>0 to 1.</summary>
    public float CurrentFlashAmount { get; private set; }

    public LateGroup LateGroup => LateGroup.Followers;

    /// <summary>Collects what is to be seen on and below an object, inactive parts too.</summary>
    public void InitHandler(SceneObject? flashRoot)
    {
        StopFlash();
        renderers = flashRoot.Exists() ? [.. flashRoot.FindAll<WorldRenderer>()] : [];
        originalEffects = new RendererEffect?[renderers.Length];
    }

    public void PlayHitFlash() => PlayHitFlash(hitFlashRecoverDuration);

    /// <summary>A hit with another time to fade.</summary>
    public void PlayHitFlash(float duration) => Play(new FlashCourse
    {
        hold = duration > 0 ? MathF.Max(0, hitFlashHoldDuration) : 0, fall = MathF.Max(0, duration),
    });

    public void PlayWhiteFlash(float toWhiteDuration, float holdDuration, float recoverDuration) => Play(new FlashCourse
    {
        rise = MathF.Max(0, toWhiteDuration), hold = MathF.Max(0, holdDuration), fall = MathF.Max(0, recoverDuration),
    });

    /// <summary>Blinks for a while and ends at the usual colours.</summary>
    public void PlayWhiteBlink(float blinkDuration, float blinkFrequency)
    {
        int swings = Math.Max(2, (int)MathF.Round(blinkDuration * blinkFrequency, MidpointRounding.ToEven));
        Play(new FlashCourse { swing = 1 / MathF.Max(blinkFrequency, 0.01f), swings = swings + swings % 2, peak = 1 });
    }

    /// <summary>Blinks until it is stopped.</summary>
    public void StartWhiteBlinkLoop(float blinkFrequency, float strength) =>
        Play(new FlashCourse { swing = 1 / MathF.Max(blinkFrequency, 0.01f), swings = -1, peak = Math.Clamp(strength, 0, 1) });

    /// <summary>White until it is stopped.</summary>
    public void SetWhite() => Play(new FlashCourse { hold = float.PositiveInfinity });

    public void StopFlash()
    {
        if (!isFlashing) return;
        isFlashing = false;
        CurrentFlashAmount = 0;
        for (int i = 0; i < renderers.Length; i++)
            if (renderers[i].Exists()) renderers[i].Effect = originalEffects[i];
    }

    public void ResetHandler() => StopFlash();

    public void LateUpdate()
    {
        if (!isFlashing) return;
        double elapsed = Time.UnscaledNow - startedAt;
        if (course.IsOver(elapsed)) StopFlash();
        else SetFlashAmount(course.At(elapsed));
    }

    protected override void OnDisable() => StopFlash();

    protected override void OnDestroy() => StopFlash();

    private void Play(in FlashCourse next)
    {
        if (!CanFlash) return;
        // What is remembered must never hold an old flash.
        StopFlash();
        for (int i = 0; i < renderers.Length; i++) originalEffects[i] = renderers[i].Effect;
        isFlashing = true;
        course = next;
        startedAt = Time.UnscaledNow;
        SetFlashAmount(course.At(0));
    }

    private void SetFlashAmount(float amount)
    {
        CurrentFlashAmount = Math.Clamp(amount, 0, 1);
        for (int i = 0; i < renderers.Length; i++)
        {
            if (!renderers[i].Exists()) continue;
            RendererEffect original = originalEffects[i] ?? default;
            renderers[i].Effect = original with { Flash = CurrentFlashAmount * flashColor.A, FlashColor = flashColor.WithAlpha(1) };
        }
    }
}
