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

    /// <summary>The same where it depends on what stands behind the name: before the level "2-5" the player has won all before it.</summary>
    int ProgressFor(string[] args) => Arguments.Level(args.FirstOrDefault()) is > 0 and var level ? level - 1 : Progress;

    /// <summary>Address of the popup that it shows with something in it, where it does: the sheet then does not open it once more.</summary>
    string? Popup => null;

    /// <summary>What else of it belongs onto the sheet: words behind its name.</summary>
    string[] Moments => [];

    /// <summary>Seconds after which it is seen best, where the command line does not say when.</summary>
    float BestMoment(string[] args) => 0.5f;

    /// <summary>Brings the game there. It stands in the lobby when this is called.</summary>
    /// <param name="args">What stands behind the name on the command line.</param>
    void Go(ShotGame game, string[] args);
}
