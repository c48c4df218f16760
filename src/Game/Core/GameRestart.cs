namespace HammerHatch.Core;

/// <summary>New starts of the game, for rooms below the one that starts it.</summary>
public static class GameRestart
{
    /// <summary>Starts the main scene anew; set when the program begins.</summary>
    public static Action Restart { get; set; } = static () => { };

    /// <summary>Starts from the very beginning, and asks for the time again; set when the program begins.</summary>
    public static Action RestartApplication { get; set; } = static () => { };
}
