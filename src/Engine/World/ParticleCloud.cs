/*
 * Moves and draws the particles of one style; the caller supplies the elapsed time and the
 * matrices. Begin opens emission, each Step first ages and moves the living and then adds new
 * ones, and Draw turns them into quads without changing them. The living fill the front of one
 * array, from 0 to Count - 1, oldest first. End stops only emission and Clear drops only the
 * living, so a full restart needs both before Begin.
 */
using System.Numerics;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.World;

/// <summary>The particles of one system: how they move, without a place to be shown. Allocates nothing while it runs.</summary>
internal sealed class ParticleCloud
{
    private readonly ParticleStyle style;
    private readonly EffectDrawing[] drawings;
    private readonly Particle[] particles;
    private uint random;
    /// <summary>
    /// Seconds of delay still left, seconds into the current round, and the fraction of a particle
    /// carried over to the next Step.
    /// </summary>
    private float wait, time, owed;
    private int made;

    private struct Particle
    {
        public Vector2 At, Way;
        public float Age, Life, Size, Turn, Spin;
        public int Drawing;
    }

    public ParticleCloud(ParticleStyle style, EffectDrawings effects, int seed)
    {
        this.style = style;
        string[] sets = style.ColorSets.Length == 0 ? [""] : style.ColorSets;
        drawings = [.. style.Drawings.SelectMany(name => sets.Select(set => effects.Find(name, set)
            ?? throw new ArgumentException($"The particles '{style.Name}' need a drawing '{name}'.")))];
        // Without drawings there is no room, so Begin never starts emission and Add never picks
        // from an empty array.
        particles = new Particle[drawings.Length == 0 ? 0 : style.MostAlive];
        random = (uint)seed * 2654435761 + 1;
    }

    public IEnumerable<Picture> Pictures => drawings.Select(drawing => drawing.Sprite.Picture);

    private int Count { get; set; }

    /// <summary>New ones still come.</summary>
    private bool IsEmitting { get; set; }

    /// <inheritdoc cref="IParticles.IsPlaying"/>
    public bool IsPlaying => IsEmitting || Count > 0;

    /// <inheritdoc cref="IParticles.Play"/>
    public void Begin()
    {
        if (IsEmitting) return;
        IsEmitting = particles.Length > 0;
        wait = style.Delay;
        time = owed = 0;
        made = 0;
    }

    public void End() => IsEmitting = false;

    public void Clear() => Count = 0;

    /// <param name="seconds">Time that passed.</param>
    /// <param name="source">Takes the style's lengths to where particles live.</param>
    public void Step(float seconds, in Matrix3x2 source)
    {
        // Held at 0, since a long step would otherwise reverse the movement: a drag of 2 keeps 0.8
        // of the speed over 0.1 s, and none from 0.5 s on.
        float drag = MathF.Max(0, 1 - style.Drag * seconds);
        // Backwards, because a removal then moves down only particles that this step has already
        // handled.
        for (int i = Count - 1; i >= 0; i--)
        {
            ref Particle p = ref particles[i];
            p.Age += seconds;
            if (p.Age >= p.Life)
            {
                // Keeps the order, so that none jumps in front of another.
                Array.Copy(particles, i + 1, particles, i, Count - i - 1);
                Count--;
                continue;
            }
            p.Way = (p.Way + style.Pull * seconds) * drag;
            p.At += p.Way * seconds;
            p.Turn += p.Spin * seconds;
        }
        if (!IsEmitting) return;
        if (wait > 0)
        {
            wait -= seconds;
            if (wait > 0) return;
            // Only the time beyond the delay counts: 0.05 s left and a step of 0.08 s give 0.03 s
            // of emission.
            seconds = -wait;
        }

        if (made == 0)
            for (; made < style.Burst; made++) Add(source);
        time += seconds;
        // At a rate of 30, a step of 0.05 s owes 1.5: one comes now and 0.5 stays.
        owed += style.Rate * seconds;
        for (; owed >= 1; owed--) Add(source);
        if (time < style.Duration) return;
        if (!style.Loops)
        {
            IsEmitting = false;
            return;
        }
        // Keeps the overshoot, so that rounds don't drift; the zero in made lets the next Step
        // bring the burst again.
        time -= style.Duration;
        made = 0;
    }

    /// <param name="list">Receives the quads.</param>
    /// <param name="place">Takes the particles' space (y up) to the picture.</param>
    /// <param name="unit">Length in that space that a drawing unit takes.</param>
    /// <param name="color">Multiplies all colours.</param>
    public void Draw(DrawList list, in Matrix3x2 place, float unit, Rgba color)
    {
        for (int i = 0; i < Count; i++)
        {
            ref readonly Particle p = ref particles[i];
            float age = p.Age / p.Life;
            float size = p.Size * (style.SizeOverLife?.Evaluate(age) ?? 1) * unit;
            float alpha = style.AlphaOverLife?.Evaluate(age) ?? MathF.Min(1, (1 - age) * 3);
            if (size <= 0 || alpha <= 0) continue;
            EffectDrawing drawing = drawings[p.Drawing];
            Rgba tint = Rgba.Lerp(style.Color, style.EndColor, age) * color;
            float turn = p.Turn * (MathF.PI / 180) + (style.AlongWay ? MathF.Atan2(p.Way.Y, p.Way.X) : 0);
            (float sin, float cos) = MathF.SinCos(turn);
            // The second row is turned over because a sprite's corners count y down while
            // particles live with y up.
            Matrix3x2 own = new Matrix3x2(cos * size, sin * size, sin * size, -cos * size, p.At.X, p.At.Y) * place;
            Sprite sprite = drawing.Sprite;
            // The pivot counts from the bottom: at 0.25 and a height of 100, the quad runs from
            // -75 to 25.
            float left = -sprite.Pivot.X * sprite.Width, top = (sprite.Pivot.Y - 1) * sprite.Height;
            list.Add(sprite.Picture.Id, own, left, top, left + sprite.Width, top + sprite.Height, Ink.Of(tint.WithAlpha(tint.A * alpha), default, 0, drawing.Light));
        }
    }

    private void Add(in Matrix3x2 source)
    {
        // A full cloud drops the newcomer; Step counts it as made all the same.
        if (Count == particles.Length) return;
        float angle = (style.Direction + (Next() - 0.5f) * style.Spread) * (MathF.PI / 180), speed = Between(style.Speed);
        (float sin, float cos) = MathF.SinCos(angle);
        var at = new Vector2((Next() - 0.5f) * style.Area.X, (Next() - 0.5f) * style.Area.Y);
        particles[Count++] = new Particle
        {
            At = Vector2.Transform(at, source),
            Way = Vector2.TransformNormal(new Vector2(cos, sin) * speed, source),
            Life = MathF.Max(0.01f, Between(style.Life)),
            Size = Between(style.Size) * MathF.Sqrt(MathF.Abs(source.GetDeterminant())),
            Turn = Between(style.Turn),
            Spin = Between(style.Spin),
            Drawing = (int)(Next() * drawings.Length),
        };
    }

    private float Between(Vector2 range) => range.X + (range.Y - range.X) * Next();

    /// <summary>0 to just below 1. Looks only: the game's own source of chance is left alone.</summary>
    private float Next()
    {
        random ^= random << 13;
        random ^= random >> 17;
        random ^= random << 5;
        // The upper 24 bits fit a float exactly, so the result stays below 1 and a drawing's index
        // within the array.
        return (random >> 8) / (float)(1 << 24);
    }
}
