using HammerHatch.Engine.Animation;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>
/// Plays one clip of the hero once, so that one sees the pieces move with his body. Else he stands as he is drawn. It runs in real
/// time, however fast the game goes.
/// </summary>
public sealed class GearEditorAnimationPreview : Component
{
    /// <summary>Seconds for which a clip without an end plays.</summary>
    public const float LoopPreviewDuration = 1;

    private const float ShortestPreview = 0.01f;

    private readonly List<AnimationClip> clips = [];
    private GearEditorController controller = null!;
    private Animator playAnimator = null!;
    private Routine? playRoutine;
    private bool notifiedPlaying;

    /// <summary>A preview begins (true) or ends.</summary>
    public event Action<bool>? PlaybackStateChanged;

    /// <summary>Chooses the clip.</summary>
    public required ToolDropdown dropdown { get; init; }

    public required Button playButton { get; init; }

    public bool IsPlaying => playRoutine is { IsRunning: true };

    /// <summary>Once: whose clips they are.</summary>
    public void Setup(GearEditorController owner)
    {
        controller = owner;
        playAnimator = owner.CharacterAnimator;
        playAnimator.FirstState = "";
        playAnimator.Clock = AnimatorClock.Unscaled;
        playAnimator.Enabled = false;
        owner.Rest();

        clips.Clear();
        foreach (AnimationClip clip in playAnimator.Controller?.Clips ?? [])
            if (clips.TrueForAll(known => known.Name != clip.Name)) clips.Add(clip);
        clips.Sort(static (a, b) => string.CompareOrdinal(a.Name, b.Name));
        GLog.Log("GearEditor animation clips: " + string.Join(", ", clips.Select(static clip => clip.Name)));
        dropdown.Options = clips.Count > 0 ? [.. clips.Select(static clip => clip.Name)] : ["无动画"];
        dropdown.SetWithoutNotify(0);
        dropdown.Interactable = playButton.Interactable = clips.Count > 0;
    }

    /// <summary>Plays the chosen clip; nothing while one plays.</summary>
    public void PlaySelected()
    {
        if (IsPlaying || dropdown.Value >= clips.Count) return;
        AnimationClip clip = clips[dropdown.Value];
        GLog.Log($"GearEditor play animation: {clip.Name} on {playAnimator.Object.Name}");
        Notify(true);
        playRoutine = StartRoutine(Play(clip));
    }

    /// <summary>Ends a preview at once.</summary>
    /// <param name="restoreSnapshot">He stands as before; else in the clip's last pose.</param>
    public void StopPreview(bool restoreSnapshot)
    {
        playRoutine?.Stop();
        End(restoreSnapshot);
    }

    protected override void OnDisable()
    {
        if (IsPlaying) StopPreview(restoreSnapshot: true);
    }

    private IEnumerator<RoutineWait> Play(AnimationClip clip)
    {
        playAnimator.Enabled = true;
        playAnimator.Play(playAnimator.Controller!.States.First(state => playAnimator.Controller.ClipOf(state) == clip));
        yield return RoutineWait.ForUnscaledSeconds(clip.IsLooping ? LoopPreviewDuration : MathF.Max(ShortestPreview, clip.Length));
        playRoutine = null;
        End(restoreSnapshot: true);
    }

    private void End(bool restoreSnapshot)
    {
        playRoutine = null;
        playAnimator.Enabled = false;
        if (restoreSnapshot && controller.Exists()) controller.Rest();
        Notify(false);
    }

    private void Notify(bool playing)
    {
        if (notifiedPlaying == playing) return;
        notifiedPlaying = playing;
        PlaybackStateChanged?.Invoke(playing);
    }
}
