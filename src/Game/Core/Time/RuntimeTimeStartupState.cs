using System.Diagnostics.CodeAnalysis;

namespace HammerHatch.Core;

/// <summary>Tells the true time, in whole Unix seconds. 0 or less means that it could not.</summary>
public interface IRuntimeTimeProvider
{
    /// <summary>Raised when the true time has come after nobody waited for it any longer: who goes by it should ask again.</summary>
    event Action? CameLate { add { } remove { } }

    Task<long> GetUtcTimestampAsync();
}

/// <summary>Trusts the device's clock.</summary>
public sealed class DevelopmentRuntimeTimeProvider : IRuntimeTimeProvider
{
#pragma warning disable RS0030 // the one place that everybody else is sent to
    /// <summary>What the device believes, in whole Unix seconds.</summary>
    public static long DeviceTimestamp => DateTimeOffset.UtcNow.ToUnixTimeSeconds();
#pragma warning restore RS0030

    public Task<long> GetUtcTimestampAsync() => Task.FromResult(DeviceTimestamp);
}

/// <summary>What the program learned about the time before its main scene: ready or failed, once a launch.</summary>
public static class RuntimeTimeStartupState
{
    [MemberNotNullWhen(true, nameof(Provider))]
    public static bool IsReady { get; private set; }

    public static bool HasFailed { get; private set; }

    public static IRuntimeTimeProvider? Provider { get; private set; }

    /// <summary>Where the next clock begins, in Unix seconds; 0 unless ready.</summary>
    public static long InitialTimestamp { get; private set; }

    public static string ErrorCode { get; private set; } = "";

    public static string ErrorMessage { get; private set; } = "";

    public static void Reset()
    {
        Provider = null;
        InitialTimestamp = 0;
        IsReady = HasFailed = false;
        ErrorCode = ErrorMessage = "";
    }

    public static void SetReady(IRuntimeTimeProvider? provider, long initialTimestamp)
    {
        Provider = provider;
        InitialTimestamp = initialTimestamp;
        IsReady = initialTimestamp > 0 && provider != null;
        HasFailed = !IsReady;
        ErrorCode = IsReady ? "" : "TIME_PROVIDER_INVALID";
        ErrorMessage = IsReady ? "" : "Runtime time provider or initial timestamp is invalid";
    }

    /// <summary>A clock ends here; after a soft restart the next one goes on, or the same day would come twice.</summary>
    public static void MoveOn(long timestamp)
    {
        if (IsReady) InitialTimestamp = Math.Max(InitialTimestamp, timestamp);
    }

    public static void SetFailed(string? errorCode, string? errorMessage)
    {
        Reset();
        HasFailed = true;
        ErrorCode = errorCode ?? "";
        ErrorMessage = errorMessage ?? "";
    }
}
