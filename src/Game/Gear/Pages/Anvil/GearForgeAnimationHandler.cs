using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;

namespace HammerHatch.Gear;

/// <summary>On the anvil: plays the stroke, with light, sparks and sound at each blow, and tells when it is over.</summary>
public sealed class GearForgeAnimationHandler : Component
{
    public const string IdleStateName = "idle", PlayStateName = "play";
    private const string StrikeSound = "sfxgroup_gear_forge_strike";

    /// <summary>Seconds in which the light of a blow fades.</summary>
    private const float Glow = 0.3f;

    public static readonly int IdleStateHash = Animator.HashOf(IdleStateName);
    public static readonly int PlayStateHash = Animator.HashOf(PlayStateName);

    private Action? onPlayCompleted, onStruck;
    private bool hasLoggedConfigurationError;

    public Animator? targetAnimator { get; private set; }

    /// <summary>The light of the blow.</summary>
    public CanvasGroup? effectCanvasGroup { get; set; }

    /// <summary>What flies at each blow.</summary>
    public SceneObject? primaryParticleRoot { get; set; }

    /// <inheritdoc cref="primaryParticleRoot"/>
    public SceneObject? secondaryParticleRoot { get; set; }

    public bool IsPlaying { get; private set; }

    public void Initialize(Animator? animator)
    {
        targetAnimator = animator ?? targetAnimator;
        ResolveReferences();
    }

    /// <summary>Strikes once. False where it cannot, or while a stroke runs.</summary>
    /// <param name="completed">Called when the stroke is over, unless it is broken off.</param>
    /// <param name="speed">1 for the clip's own.</param>
    /// <param name="struck">Called at the blow.</param>
    public bool Play(Action? completed, float speed = 1, Action? struck = null)
    {
        if (IsPlaying || !TryResolveState(PlayStateHash, PlayStateName)) return false;
        onPlayCompleted = completed;
        onStruck = struck;
        IsPlaying = true;
        targetAnimator!.Speed = speed;
        targetAnimator.Play(PlayStateHash);
        if (targetAnimator.IsActiveAndEnabled) targetAnimator.Advance(0);
        hasLoggedConfigurationError = false;
        return true;
    }

    /// <summary>Called by the clip, by name, when the hammer comes down.</summary>
    public void OnForgeBlow()
    {
        if (!IsPlaying) return;
        AudioManager.PlayEffect(StrikeSound);
        if (effectCanvasGroup != null)
        {
            Tween.KillAll(effectCanvasGroup);
            effectCanvasGroup.Alpha = 1;
            effectCanvasGroup.TweenAlpha(0, Glow).WithTarget(effectCanvasGroup).Unscaled();
        }
        Burst(primaryParticleRoot);
        Burst(secondaryParticleRoot);
        onStruck?.Invoke();
    }

    /// <summary>Called by the clip, by name, at its end.</summary>
    public void OnPlayAnimationComplete()
    {
        if (!IsPlaying) return;
        Action? completed = onPlayCompleted;
        ResetVisualState();
        completed?.Invoke();
    }

    /// <summary>Breaks the stroke off; nobody is told.</summary>
    public void Cancel() => ResetVisualState();

    public void ClearPlaybackState()
    {
        onPlayCompleted = onStruck = null;
        IsPlaying = false;
    }

    protected override void OnEnable() => ResetVisualState();

    protected override void OnDisable()
    {
        ClearPlaybackState();
        ResetTransientVisuals();
    }

    private static void Burst(SceneObject? root)
    {
        if (root == null) return;
        root.Active = true;
        root.RestartParticles();
    }

    private void ResetVisualState()
    {
        ClearPlaybackState();
        ResolveReferences();
        if (IsActiveAndEnabled && targetAnimator.Exists() && targetAnimator is { IsActiveAndEnabled: true, Controller: not null } && TryResolveState(IdleStateHash, IdleStateName))
        {
            targetAnimator.Speed = 1;
            targetAnimator.Rebind();
            targetAnimator.Play(IdleStateHash);
            targetAnimator.Advance(0);
            hasLoggedConfigurationError = false;
        }
        ResetTransientVisuals();
    }

    private void ResetTransientVisuals()
    {
        if (effectCanvasGroup != null)
        {
            Tween.KillAll(effectCanvasGroup);
            effectCanvasGroup.Alpha = 0;
        }
        if (primaryParticleRoot != null) primaryParticleRoot.Active = false;
        if (secondaryParticleRoot != null) secondaryParticleRoot.Active = false;
    }

    private bool TryResolveState(int hash, string name)
    {
        ResolveReferences();
        if (targetAnimator.Exists() && targetAnimator.HasState(hash)) return true;
        if (!hasLoggedConfigurationError) GLog.LogError("=== GearForgeAnimationHandler: 未找到灵魂铁砧动画状态 [Base Layer." + name + "] ===");
        hasLoggedConfigurationError = true;
        return false;
    }

    private void ResolveReferences()
    {
        targetAnimator ??= Object.Get<Animator>();
        effectCanvasGroup ??= Object.FindObject("Effect")?.Get<CanvasGroup>();
        primaryParticleRoot ??= Object.FindObject("Particale");
        secondaryParticleRoot ??= Object.FindObject("Particale2");
    }
}
