using System.Text.Json.Serialization;

namespace HammerHatch.Core;

/// <summary>What the save remembers of the device's clock.</summary>
public sealed class UserClock
{
    /// <summary>Whole days by which the game's time is ahead of the device's, so that no day comes a second time.</summary>
    public int daysAhead { get; set; }

    /// <summary>The last long absence, as the clock told it. Unix seconds.</summary>
    public long awayFrom { get; set; }

    /// <inheritdoc cref="awayFrom"/>
    public long awayUntil { get; set; }

    /// <summary>The records that live by days, as they were before that absence.</summary>
    [JsonConverter(typeof(ModuleDataConverter))]
    public OrderedDictionary<string, SavedRecord>? before { get; set; }
}
