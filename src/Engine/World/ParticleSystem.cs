using System.Numerics;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;
using HammerHatch.Engine.Ui;

namespace HammerHatch.Engine.World;

/// <summary>Something that sets particles free; in the world or in the user interface.</summary>
public interface IParticles
{
    /// <summary>New particles come, or old ones are still there.</summary>
    bool IsPlaying { get; }

    /// <summary>Begins; one that still emits goes on undisturbed.</summary>
    void Play();

    /// <summary>No new ones come; those that are there finish.</summary>
    void Stop();

    /// <summary>Removes those that are there.</summary>
    void Clear();
}

/// <summary>Orders to all particle systems on an object and below it, inactive ones included.</summary>
public static class ParticleOrders
{
    private static readonly List<IParticles> Found = [];

    public static void PlayParticles(this SceneObject root) => All(root, static system => system.Play());

    public static void StopParticles(this SceneObject root, bool clear = false)
    {
        All(root, static system => system.Stop());
        if (clear) root.ClearParticles();
    }

    public static void ClearParticles(this SceneObject root) => All(root, static system => system.Clear());

    /// <summary>Clears them and begins from the start.</summary>
    public static void RestartParticles(this SceneObject root) => All(root, static system =>
    {
        system.Stop();
        system.Clear();
        system.Play();
    });

    private static void All(SceneObject root, Action<IParticles> order)
    {
        Found.Clear();
        root.FindAll(Found);
        foreach (IParticles system in Found) order(system);
    }
}

/// <summary>Particles in the world.</summary>
public sealed class ParticleSystem : WorldRenderer, IParticles, IAnimated, ITinted
{
    private readonly ParticleStyle style;
    private readonly ParticleCloud cloud;

    public ParticleSystem(ParticleStyle style, EffectDrawings effects)
    {
        this.style = style;
        cloud = new ParticleCloud(style, effects, GetHashCode());
    }

    /// <summary>World units that a drawing unit takes.</summary>
    public float Unit { get; set; } = 0.007f;

    public Rgba Color { get; set; } = Rgba.White;

    public bool IsPlaying => cloud.IsPlaying;

    public override (IEnumerable<Picture> Pictures, float Unit) Palette => (cloud.Pictures, Unit * style.Size.Y);

    public void Play() => cloud.Begin();

    public void Stop() => cloud.End();

    public void Clear() => cloud.Clear();

    void IAnimated.Animate()
    {
        if (IsPlaying) cloud.Step(Time.Delta, style.InWorld ? Transform.WorldMatrix : Matrix3x2.Identity);
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        EngineRuntime.Current.Animation.Add(this);
        Play();
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        EngineRuntime.Current.Animation.Remove(this);
        Stop();
        Clear();
    }

    protected internal override void Draw(WorldView view) =>
        cloud.Draw(view.List, style.InWorld ? view.ToScreen : Transform.WorldMatrix * view.ToScreen, Unit, Color);
}

/// <summary>Particles in the user interface; they move with their rectangle, from its middle, and go on in a pause.</summary>
public sealed class ParticleView : Graphic, IParticles, IAnimated
{
    private readonly ParticleCloud cloud;

    public ParticleView(ParticleStyle style, EffectDrawings effects)
    {
        cloud = new ParticleCloud(style, effects, GetHashCode());
        CatchesTouches = false;
    }

    /// <summary>Pixels that a drawing unit takes.</summary>
    public float Unit { get; set; } = 1;

    public bool IsPlaying => cloud.IsPlaying;

    public void Play() => cloud.Begin();

    public void Stop() => cloud.End();

    public void Clear()
    {
        cloud.Clear();
        Refresh();
    }

    void IAnimated.Animate()
    {
        if (!IsPlaying) return;
        cloud.Step(Time.UnscaledDelta, Matrix3x2.Identity);
        Refresh();
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        EngineRuntime.Current.Animation.Add(this);
        Play();
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        EngineRuntime.Current.Animation.Remove(this);
        Stop();
        Clear();
    }

    protected override void Fill(DrawList list, in Matrix3x2 place, Vector2 size, float alpha) =>
        cloud.Draw(list, new Matrix3x2(1, 0, 0, -1, size.X / 2, size.Y / 2) * place, Unit, Color.WithAlpha(Color.A * alpha));
}
