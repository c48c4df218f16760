namespace HammerHatch.Sdk;

/// <summary>What the device believes about the time, and a count that nobody can set back.</summary>
public interface ISdkClock
{
    DateTime UtcNow { get; }

    /// <summary>What is added to a moment of universal time to get the device's own.</summary>
    TimeSpan OffsetAt(DateTime utc);

    /// <summary>Milliseconds that only ever go on.</summary>
    long Ticks { get; }
}

/// <summary>This machine's clock.</summary>
public sealed class DeviceSdkClock : ISdkClock
{
#pragma warning disable RS0030 // this is the device's clock
    public DateTime UtcNow => DateTimeOffset.UtcNow.UtcDateTime;
#pragma warning restore RS0030

    public long Ticks => Environment.TickCount64;

    public TimeSpan OffsetAt(DateTime utc) => TimeZoneInfo.Local.GetUtcOffset(utc);
}
