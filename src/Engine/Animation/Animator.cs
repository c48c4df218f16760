using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Animation;

/// <summary>Which time moves an animator.</summary>
public enum AnimatorClock : byte
{
    Scaled,
    Unscaled,

    /// <summary>Only <see cref="Animator.Advance"/> does.</summary>
    Manual,
}

/// <summary>The state that an animator shows.</summary>
/// <param name="Name">Name in its controller; "" before anything was played.</param>
/// <param name="Clip">The clip that it plays.</param>
/// <param name="NormalizedTime">Rounds played: 1 is the end of a clip that does not loop, loops go on counting.</param>
public readonly record struct AnimatorState(string Name, AnimationClip? Clip, float NormalizedTime)
{
    /// <summary>Number of the state; see <see cref="Animator.HashOf"/>.</summary>
    public int Hash => Animator.HashOf(Name);

    /// <summary>Seconds of one round.</summary>
    public float Length => Clip?.Length ?? 0;
}

/// <summary>
/// Plays one named state of its controller at a time and shows it on the <see cref="IPoser"/> of its object or below. States change
/// only when told; events of clips call methods by name, each once, however long a frame was. Switching the object off and on
/// starts the first state anew.
/// </summary>
public sealed class Animator : Component, IAnimated
{
    private const string BaseLayer = "Base Layer.";
    private readonly List<string> triggers = [];
    private AnimationController? controller;
    private AnimationClip? clip;
    private IPoser? poser;
    private string state = "";
    private float progress, transition;
    private int rounds, version;

    /// <summary>The states; while it plays, the same state goes on in the new controller if that has it.</summary>
    public AnimationController? Controller
    {
        get => controller;
        set
        {
            if (controller == value) return;
            controller = value;
            clip = value?.ClipOf(state);
            if (clip == null && IsActiveAndEnabled) PlayFirst();
        }
    }

    /// <summary>State that it plays when it is switched on; null for "idle" or, without it, the controller's first; "" for none.</summary>
    public string? FirstState { get; set; }

    /// <summary>How fast it plays; 0 freezes the pose.</summary>
    public float Speed { get; set; } = 1;

    public AnimatorClock Clock { get; set; }

    /// <summary>A state whose first pose is laid over what is played, for the parts that it names; null for none.</summary>
    public string? Overlay { get; set; }

    public AnimatorState CurrentState => new(state, clip, rounds + progress);

    /// <summary>Number of a state's name, with or without "Base Layer." before it.</summary>
    public static int HashOf(string name) =>
        string.GetHashCode(name.StartsWith(BaseLayer, StringComparison.Ordinal) ? name.AsSpan(BaseLayer.Length) : name, StringComparison.Ordinal);

    public bool HasState(int hash) => controller?.Has(hash) == true;

    public bool HasState(string name) => HasState(HashOf(name));

    /// <summary>Starts a state at once; false without such a state.</summary>
    public bool Play(int hash, float normalizedTime = 0) => Play(hash, normalizedTime, null);

    /// <inheritdoc cref="Play(int, float)"/>
    public bool Play(string name, float normalizedTime = 0) => Play(HashOf(name), normalizedTime, null);

    /// <summary>Starts a state from its beginning while the old pose fades over to it.</summary>
    /// <param name="hash">Number of the state.</param>
    /// <param name="seconds">Length of the fade.</param>
    public bool CrossFade(int hash, float seconds) => Play(hash, 0, seconds);

    /// <inheritdoc cref="CrossFade(int, float)"/>
    public bool CrossFade(string name, float seconds) => Play(HashOf(name), 0, seconds);

    /// <summary>Plays the state of that name in the next step.</summary>
    public void SetTrigger(string name)
    {
        if (!triggers.Contains(name)) triggers.Add(name);
    }

    /// <summary>Takes a trigger back that was not used yet.</summary>
    public void ResetTrigger(string name) => triggers.Remove(name);

    /// <summary>Forgets what it found on its object, and starts its first state.</summary>
    public void Rebind()
    {
        poser = null;
        triggers.Clear();
        PlayFirst();
    }

    /// <summary>Moves it on by hand at its speed; 0 only shows the pose.</summary>
    public void Advance(float seconds)
    {
        for (int i = 0; i < triggers.Count; i++) Play(triggers[i]);
        triggers.Clear();
        if (clip == null) return;

        int playing = version;
        float step = MathF.Max(0, seconds) * Speed;
        transition = MathF.Max(0, transition - step);
        IPoser? target = Target;
        float before = progress;
        progress += clip.Length > 0 ? step * (target?.RateOf(clip) ?? 1) / clip.Length : step > 0 ? 1 : 0;
        if (step > 0) SendEvents(before, progress);
        // An event may have started another state, which has shown itself.
        if (playing != version || clip == null) return;

        if (clip.IsLooping)
        {
            int whole = (int)progress;
            rounds += whole;
            progress -= whole;
        }
        else progress = MathF.Min(progress, 1);
        Show(step);
    }

    void IAnimated.Animate()
    {
        if (Clock != AnimatorClock.Manual) Advance(Clock == AnimatorClock.Scaled ? Time.Delta : Time.UnscaledDelta);
    }

    protected internal override void OnEnable()
    {
        EngineRuntime.Current.Animation.Add(this);
        PlayFirst();
    }

    protected internal override void OnDisable() => EngineRuntime.Current.Animation.Remove(this);

    private IPoser? Target => poser is Component known && known.Exists() ? poser : poser = Object.Find<IPoser>();

    private void PlayFirst()
    {
        if (controller == null || FirstState == "") return;
        string first = FirstState ?? controller.FirstState;
        Play(HashOf(first), 0, 0);
    }

    private bool Play(int hash, float normalizedTime, float? blend)
    {
        if (controller?.NameOf(hash) is not { } name || controller.ClipOf(name) is not { } found) return false;
        version++;
        state = name;
        clip = found;
        rounds = (int)normalizedTime;
        progress = found.IsLooping ? normalizedTime - rounds : MathF.Min(normalizedTime, 1);
        if (!found.IsLooping) rounds = 0;
        transition = blend ?? 0;
        Target?.Begin(blend);
        Show(0);
        return true;
    }

    private void Show(float seconds)
    {
        if (clip == null) return;
        Target?.Show(clip, progress, Overlay == null ? null : controller?.ClipOf(Overlay), seconds);
    }

    /// <summary>Calls what lies between two places, in shares of the clip; the later one may lie beyond its end.</summary>
    private void SendEvents(float from, float to)
    {
        AnimationClip playing = clip!;
        int started = version;
        for (int i = 0; i < playing.Events.Count; i++)
        {
            AnimationEvent happening = playing.Events[i];
            float at = playing.Length > 0 ? happening.Time / playing.Length : 0;
            bool due = playing.IsLooping ? MathF.Floor(to - at) > MathF.Floor(from - at) : from < at && to >= at;
            // One at the very beginning belongs to the first step.
            due |= at == 0 && from == 0 && rounds == 0;
            if (due) EventReceivers.Send(Object, happening);
            if (started != version) return;
        }
    }
}
