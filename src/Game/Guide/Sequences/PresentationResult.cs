namespace HammerHatch.Guide;

public enum PresentationStatus
{
    Completed = 0,

    /// <summary>There was nothing to show, or the player did not want to see it.</summary>
    Skipped = 1,

    /// <summary>It was interrupted and starts anew when the player is home again.</summary>
    Cancelled = 2,

    /// <summary>It did not work now but may work later.</summary>
    RetryableFailure = 3,
    FatalFailure = 4,
}

/// <summary>How a presentation ended.</summary>
public readonly record struct PresentationResult(PresentationStatus Status, string Message = "", Exception? Exception = null)
{
    public static readonly PresentationResult Completed = new(PresentationStatus.Completed);
    public static readonly PresentationResult Skipped = new(PresentationStatus.Skipped);
    public static readonly PresentationResult Cancelled = new(PresentationStatus.Cancelled);

    public bool IsFine => Status is PresentationStatus.Completed or PresentationStatus.Skipped;

    public static PresentationResult Fatal(string message) => new(PresentationStatus.FatalFailure, message);

    public static PresentationResult Retry(string message, Exception? exception = null) => new(PresentationStatus.RetryableFailure, message, exception);
}
