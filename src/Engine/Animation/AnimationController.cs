namespace HammerHatch.Engine.Animation;

/// <summary>Named states of an animator, each with its clip.</summary>
public class AnimationController
{
    private readonly Dictionary<int, string> names = [];
    private readonly Dictionary<string, AnimationClip> states = new(StringComparer.Ordinal);
    private readonly List<AnimationClip> clips = [];

    public AnimationController(string name, IEnumerable<(string State, AnimationClip Clip)> states)
    {
        Name = name;
        foreach ((string state, AnimationClip clip) in states)
        {
            this.states[state] = clip;
            names[Animator.HashOf(state)] = state;
            if (!clips.Contains(clip)) clips.Add(clip);
        }
        FirstState = this.states.Keys.FirstOrDefault(state => state.Equals("idle", StringComparison.OrdinalIgnoreCase)) ?? this.states.Keys.FirstOrDefault() ?? "";
    }

    private protected AnimationController(string name, AnimationController inner) : this(name, inner.states.Select(s => (s.Key, s.Value))) { }

    public string Name { get; }

    /// <summary>The clips of all states, in the order of the states.</summary>
    public virtual IReadOnlyList<AnimationClip> Clips => clips;

    public IEnumerable<string> States => states.Keys;

    /// <summary>Where an animator begins unless told otherwise: "idle", or what was named first.</summary>
    public string FirstState { get; }

    public bool Has(int state) => names.ContainsKey(state);

    /// <summary>Name behind a state's number, or null.</summary>
    public string? NameOf(int state) => names.GetValueOrDefault(state);

    /// <summary>The clip that a state plays, or null without such a state.</summary>
    public virtual AnimationClip? ClipOf(string state) => states.GetValueOrDefault(state);
}

/// <summary>Another controller's states with some of its clips replaced.</summary>
public sealed class AnimationOverride(string name, AnimationController inner) : AnimationController(name, inner)
{
    private readonly (AnimationClip Clip, AnimationClip? Replacement)[] pairs = [.. BaseOf(inner).Clips.Select(clip => (clip, (AnimationClip?)null))];
    private AnimationClip[]? clips;

    /// <summary>The controller whose clips are replaced; it may be an override itself.</summary>
    public AnimationController Inner { get; } = inner;

    /// <summary>Each clip of the innermost controller with what is played instead, or null.</summary>
    public IReadOnlyList<(AnimationClip Clip, AnimationClip? Replacement)> Pairs => pairs;

    public override IReadOnlyList<AnimationClip> Clips => clips ??= [.. pairs.Select(pair => Resolve(pair.Clip))];

    /// <summary>Plays another clip in the place of the one with that name; null gives the old one back. False without such a clip.</summary>
    public bool Replace(string clipName, AnimationClip? replacement)
    {
        bool found = false;
        for (int i = 0; i < pairs.Length; i++)
        {
            if (pairs[i].Clip.Name != clipName) continue;
            pairs[i].Replacement = replacement;
            found = true;
        }
        clips = null;
        return found;
    }

    public override AnimationClip? ClipOf(string state) => BaseOf(this).ClipOf(state) is { } clip ? Resolve(clip) : null;

    /// <summary>The innermost controller that replaces nothing.</summary>
    public static AnimationController BaseOf(AnimationController controller)
    {
        while (controller is AnimationOverride replacing) controller = replacing.Inner;
        return controller;
    }

    private AnimationClip Resolve(AnimationClip clip)
    {
        foreach ((AnimationClip known, AnimationClip? replacement) in pairs)
            if (known == clip && replacement != null) return replacement;
        return (Inner as AnimationOverride)?.Resolve(clip) ?? clip;
    }
}
