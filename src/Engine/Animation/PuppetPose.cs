using System.Numerics;

namespace HammerHatch.Engine.Animation;

/// <summary>
/// Where the parts of one figure stand at the moment. Computes them from a clip: blended from the last pose, feet kept on the
/// ground, loose parts following on springs. Allocates nothing.
/// </summary>
internal sealed class PuppetPose
{
    private const int Channels = (int)PoseChannel.Strike + 1;

    /// <summary>Steps of the springs, a second.</summary>
    private const float SpringRate = 240;

    /// <summary>Moved further than this in one frame, the figure was put somewhere else: nothing swings.</summary>
    private const float Jump = 60;

    private readonly PuppetFigure figure;
    private readonly PuppetPart[] parts;
    private readonly float[] rest, now, from;
    private readonly Spring[] springs;
    private readonly bool[] visible;
    private readonly float[] alpha, depth;
    private float blended = 1, blendSeconds = 1, carriedBefore;
    private int face = -1;
    private bool fresh = true, layered;

    private struct Spring
    {
        public Vector2 At, Velocity, Goal;
    }

    public PuppetPose(PuppetFigure figure)
    {
        this.figure = figure;
        parts = figure.Parts;
        Places = new Matrix3x2[parts.Length];
        springs = new Spring[parts.Length];
        visible = new bool[parts.Length];
        alpha = new float[parts.Length];
        depth = new float[parts.Length];
        rest = new float[parts.Length * Channels];
        for (int i = 0; i < parts.Length; i++)
        {
            rest[i * Channels + (int)PoseChannel.Scale] = rest[i * Channels + (int)PoseChannel.ScaleX] = rest[i * Channels + (int)PoseChannel.ScaleY] = 1;
            rest[i * Channels + (int)PoseChannel.Alpha] = 1;
            rest[i * Channels + (int)PoseChannel.Visible] = parts[i].Hidden ? 0 : 1;
        }
        now = [.. rest];
        from = [.. rest];
    }

    /// <summary>Takes each part's drawing to the figure's frame.</summary>
    public Matrix3x2[] Places { get; }

    /// <summary>Drawing units of ground that have passed; turns the wheels.</summary>
    public float Rolled { get; set; }

    /// <summary>The face where the clip asks for none.</summary>
    public string Mood { get; set; } = "";

    /// <summary>Some parts are drawn elsewhere than in their usual order.</summary>
    public bool IsLayered => layered;

    /// <summary>The next step shows its pose at once, springs at rest.</summary>
    public void Restart() => fresh = true;

    /// <summary>Leads over from the present pose.</summary>
    public void Blend(float seconds)
    {
        if (fresh || seconds <= 0) blended = 1;
        else
        {
            now.CopyTo(from, 0);
            blended = 0;
            blendSeconds = seconds;
        }
    }

    /// <summary>
    /// Ground that passes in one round of a clip, in drawing units, and how much faster it must run so that the legs can reach.
    /// </summary>
    public (float Distance, float Rate) Stride(AnimationClip clip, float speed)
    {
        float distance = speed * clip.Length, leg = float.PositiveInfinity;
        foreach (ref readonly PuppetFigure.BoundTrack track in figure.Bind(clip).AsSpan())
            if (track.Channel == PoseChannel.Step) leg = MathF.Min(leg, figure.Ground.Y - parts[track.Part].Pivot.Y);
        if (float.IsInfinity(leg)) return (distance, 1);
        float rate = MathF.Max(1, distance * clip.Duty / 2 / (leg * 0.45f + 10));
        return (distance / rate, rate);
    }

    /// <summary>Stands as it is drawn.</summary>
    public void Rest(AnimationClip? overlay, float carried)
    {
        blended = 1;
        Restart();
        Show(null, 0, overlay, 0, 0, carried);
    }

    /// <summary>Computes the pose at a share of a clip.</summary>
    /// <param name="clip">The clip that plays; null for the pose that is drawn.</param>
    /// <param name="progress">0 to 1.</param>
    /// <param name="overlay">A clip whose first pose replaces what it says of its parts, or null.</param>
    /// <param name="distance">Ground that a round covers.</param>
    /// <param name="seconds">Time that passed; 0 only poses.</param>
    /// <param name="carried">Height at which something carries the figure, in drawing units: loose parts feel it change.</param>
    public void Show(AnimationClip? clip, float progress, AnimationClip? overlay, float distance, float seconds, float carried)
    {
        rest.CopyTo(now, 0);
        if (clip != null) Sample(clip, progress);
        if (overlay != null) Sample(overlay, 0);
        if (blended < 1)
        {
            blended = MathF.Min(1, blended + seconds / blendSeconds);
            float share = blended * blended * (3 - 2 * blended);
            for (int i = 0, channel = 0; i < now.Length; i++, channel = channel + 1 == Channels ? 0 : channel + 1)
                if (channel is not ((int)PoseChannel.Visible or (int)PoseChannel.Depth)) now[i] = from[i] + (now[i] - from[i]) * share;
        }

        string mood = "";
        if (clip != null)
        {
            foreach ((float at, string name) in clip.Moods)
                if (at <= progress) mood = name;
        }
        face = figure.FaceFor(mood.Length > 0 ? mood : Mood);
        if (MathF.Abs(carried - carriedBefore) > Jump)
            for (int i = 0; i < springs.Length; i++)
            {
                springs[i].At.Y -= carried - carriedBefore;
                springs[i].Goal.Y -= carried - carriedBefore;
            }
        carriedBefore = carried;
        Solve(seconds, distance, carried);
        fresh = false;
    }

    public bool IsShown(int part)
    {
        PuppetPart p = parts[part];
        if (p.IsEyes) return IsShown(p.Up);
        if (p.Up > 0 && !visible[p.Up]) return false;
        if (!p.IsFace || face < 0) return visible[part];
        return part == face || visible[part] && p.Id != "face";
    }

    public float AlphaOf(int part) => alpha[part];

    public float DepthOf(int part) => depth[part];

    private void Sample(AnimationClip clip, float progress)
    {
        foreach (ref readonly PuppetFigure.BoundTrack track in figure.Bind(clip).AsSpan())
        {
            float value = track.Lag > 0 ? track.Track.At((progress - track.Lag + 1) % 1) : track.Track.At(progress);
            now[track.Part * Channels + (int)track.Channel] = track.Lag < 0 ? MathF.Max(0.3f, value) : value;
        }
    }

    private void Solve(float seconds, float distance, float carried)
    {
        float direction = figure.LooksLeft ? -1 : 1, percent = figure.Ground.Y / 100;
        float rootX = now[(int)PoseChannel.X], rootY = now[(int)PoseChannel.Y];
        layered = false;
        foreach (int i in figure.Order)
        {
            PuppetPart part = parts[i];
            Span<float> pose = now.AsSpan(i * Channels, Channels);
            float turn = pose[(int)PoseChannel.Turn] * direction + pose[(int)PoseChannel.Idle] * part.Idle + pose[(int)PoseChannel.Strike] * part.Strike;
            float x = pose[(int)PoseChannel.X] * direction * percent, y = -pose[(int)PoseChannel.Y] * percent;
            float scale = pose[(int)PoseChannel.Scale], stretch = 1 + pose[(int)PoseChannel.Stretch];
            Matrix3x2 up = part.Up < 0 ? Matrix3x2.Identity : Places[part.Up];
            if (part.Roll != 0) turn += direction * (Rolled + rootX * percent) / part.Roll * (180 / MathF.PI);
            if (i != 0 && part.Up < 0)
            {
                // The shadow stays on the ground, smaller the higher its owner.
                x += rootX * direction * percent;
                stretch = 1;
                scale *= 1 - MathF.Min(0.5f, MathF.Max(0, rootY) * 0.012f);
            }
            else if (pose[(int)PoseChannel.Step] != 0 || pose[(int)PoseChannel.Lift] != 0 || pose[(int)PoseChannel.Pull] != 0)
            {
                // The foot stands where the clip wants it on the ground; the leg turns, up to 30 degrees, and gives way for the rest.
                up = Places[0];
                float leg = figure.Ground.Y - part.Pivot.Y, to = pose[(int)PoseChannel.Step] * distance * direction;
                float angle = -MathF.Asin(Math.Clamp(to / leg, -0.5f, 0.5f));
                float together = part.OtherLeg < 0 ? 0 : (parts[part.OtherLeg].Pivot.X - part.Pivot.X) / 2;
                x = to + leg * MathF.Sin(angle) + pose[(int)PoseChannel.Pull] * Math.Clamp(together, -leg / 2, leg / 2);
                y = leg - leg * MathF.Cos(angle) - pose[(int)PoseChannel.Lift] * percent;
                turn = angle * (180 / MathF.PI);
            }

            if (part.Loose != null)
            {
                Matrix3x2 stiff = Matrix3x2.CreateRotation(turn * (MathF.PI / 180)) * Matrix3x2.CreateTranslation(part.Pivot.X + x, part.Pivot.Y + y) * up;
                turn += Hang(ref springs[i], part, stiff, seconds, carried);
            }
            (float sin, float cos) = turn == 0 ? (0, 1) : MathF.SinCos(turn * (MathF.PI / 180));
            float sx = scale * pose[(int)PoseChannel.ScaleX] / stretch, sy = scale * pose[(int)PoseChannel.ScaleY] * stretch;
            var local = new Matrix3x2(cos * sx, sin * sx, -sin * sy, cos * sy, 0, 0);
            local.M31 = part.Pivot.X + x - part.Pivot.X * local.M11 - part.Pivot.Y * local.M21;
            local.M32 = part.Pivot.Y + y - part.Pivot.X * local.M12 - part.Pivot.Y * local.M22;
            Places[i] = local * up;

            bool hasUp = part.Up > 0;
            visible[i] = pose[(int)PoseChannel.Visible] > 0.5f && (!hasUp || visible[part.Up]);
            alpha[i] = pose[(int)PoseChannel.Alpha] * (i == 0 ? 1 : alpha[Math.Max(0, part.Up)]);
            depth[i] = pose[(int)PoseChannel.Depth] is not 0 and float own ? own : hasUp ? depth[part.Up] : 0;
            layered |= depth[i] != 0;
        }
    }

    /// <summary>Hair, ears, lids, tails: their weight hangs on a spring and comes after. Answers degrees.</summary>
    private float Hang(ref Spring spring, PuppetPart part, in Matrix3x2 stiff, float seconds, float carried)
    {
        float[] loose = part.Loose!;
        Vector2 weight = part.Middle - part.Pivot;
        if (weight.LengthSquared() < 144) weight = new Vector2(0, -12);
        var lift = new Vector2(0, -carried);
        Vector2 pivot = new Vector2(stiff.M31, stiff.M32) + lift, goal = Vector2.Transform(weight, stiff) + lift;
        if (fresh) spring = new Spring { At = goal, Goal = goal };
        if (seconds > 0)
        {
            int steps = Math.Max(1, (int)MathF.Ceiling(seconds * SpringRate));
            float pull = loose[0] * MathF.Tau, step = seconds / steps, drag = 2 * loose[1] * pull;
            Vector2 way = (goal - spring.Goal) / steps, wanted = spring.Goal;
            for (int k = 0; k < steps; k++)
            {
                wanted += way;
                spring.Velocity += ((wanted - spring.At) * (pull * pull) - spring.Velocity * drag) * step;
                spring.At += spring.Velocity * step;
            }
        }
        spring.Goal = goal;
        Vector2 g = goal - pivot, b = spring.At - pivot;
        float turn = MathF.Atan2(g.X * b.Y - g.Y * b.X, g.X * b.X + g.Y * b.Y) * (180 / MathF.PI) * loose[2], most = loose[3];
        return most * MathF.Tanh(turn / most) * (stiff.GetDeterminant() < 0 ? -1 : 1);
    }
}
