using HammerHatch.Engine.Assets;

namespace HammerHatch.Engine.Animation;

/// <summary>Something that happens in a clip.</summary>
/// <param name="Time">Seconds from its start.</param>
/// <param name="Function">Name of the method that is called on the animated object and those above it.</param>
/// <param name="Argument">Passed to the method if it takes one: a text or a number.</param>
public readonly record struct AnimationEvent(float Time, string Function, object? Argument = null);

/// <summary>A motion: parts with their values over time, and events. Shared by all who play it; never changes.</summary>
public sealed class AnimationClip : DataAsset
{
    /// <summary>Seconds of one round.</summary>
    public float Length { get; init; } = 1;

    public bool IsLooping { get; init; }

    public IReadOnlyList<AnimationEvent> Events { get; init; } = [];

    /// <summary>Nothing moves in it.</summary>
    public bool IsEmpty => Tracks.Length == 0;

    /// <summary>Share of a round during which a foot stands on the ground.</summary>
    internal float Duty { get; init; } = 0.5f;

    /// <summary>Faces from a share of the clip on; "" is the usual one.</summary>
    internal (float At, string Mood)[] Moods { get; init; } = [];

    /// <summary>Values by part; "*" stands for all parts that have the channel's own amount.</summary>
    internal (string Part, PoseChannel Channel, Track Track)[] Tracks { get; init; } = [];

    /// <summary>Wheels turn and feet cover ground.</summary>
    internal bool Travels { get; init; }

    /// <summary>The same motion under another name.</summary>
    internal AnimationClip Named(string name) => new()
    {
        Name = name, Length = Length, IsLooping = IsLooping, Events = Events, Duty = Duty, Moods = Moods, Tracks = Tracks, Travels = Travels,
    };

    public bool HasEvent(string function)
    {
        foreach (AnimationEvent happening in Events)
            if (happening.Function == function) return true;
        return false;
    }
}
