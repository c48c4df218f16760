namespace HammerHatch.Workbench.Shot;

/// <summary>
/// Something of the game that can be photographed. Every class of this kind is found by itself: a new page brings a small file with
/// its place.
/// </summary>
internal interface IShotPlace
{
    /// <summary>What the command line calls it.</summary>
    string Name { get; }

    /// <summary>How far the player has come: campaign levels won. 0 for a new game, whose story begins.</summary>
    int Progress => 16;

    /// <summary>Brings the game there. It stands in the lobby when this is called.</summary>
    /// <param name="args">What stands behind the name on the command line.</param>
    void Go(ShotGame game, string[] args);
}
