using HammerHatch.Engine.Objects;

namespace HammerHatch.Engine.Animation;

/// <summary>What an <see cref="Animator"/> moves: a figure, or a piece of the user interface. Stands on its object or below it.</summary>
public interface IPoser
{
    /// <summary>How much faster than written a clip must run here.</summary>
    float RateOf(AnimationClip clip) => 1;

    /// <summary>The next pose belongs to another state.</summary>
    /// <param name="blendSeconds">Time for the way from the present pose; null for the usual one.</param>
    void Begin(float? blendSeconds);

    /// <summary>Shows a moment of a clip.</summary>
    /// <param name="clip">The clip that plays.</param>
    /// <param name="progress">0 to 1.</param>
    /// <param name="overlay">A clip whose first pose is laid over it, or null.</param>
    /// <param name="seconds">Time that passed at the animator's speed; 0 only poses.</param>
    void Show(AnimationClip clip, float progress, AnimationClip? overlay, float seconds);
}

/// <summary>Gets frame steps in the moment of tweens, animators and particles.</summary>
internal interface IAnimated
{
    void Animate();
}

/// <summary>Steps everything that moves by itself.</summary>
internal sealed class AnimationStage
{
    private readonly StepList<IAnimated> running = new(static item => item.Animate());

    public AnimationStage(Runtime.EngineRuntime runtime) => runtime.OnPhase(Runtime.FramePhase.Animate, running.Run);

    public void Add(IAnimated item) => running.Add(item);

    public void Remove(IAnimated item) => running.Remove(item);
}
