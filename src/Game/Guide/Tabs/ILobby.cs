namespace HammerHatch.Guide;

/// <summary>The lobby, for those who lead the player there or tell stories on it. See <see cref="ModeHomeControl.Lobby"/>.</summary>
public interface ILobby
{
    /// <summary>Whether the story's beginning still has to be shown.</summary>
    bool IsStartupSequencePending { get; }

    /// <summary>Whether it is cleared for a scene of the story.</summary>
    bool IsStage { get; }

    /// <summary>Brings it to the front and up to date.</summary>
    void Open();

    /// <summary>Clears it for a scene of the story, or brings everything back. False when it is not in front.</summary>
    bool SetStage(bool isStage);
}
