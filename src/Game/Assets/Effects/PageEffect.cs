namespace HammerHatch.Assets;

/// <summary>
/// An effect or a projectile of the world as a page shows it, small. Its lengths are world units still: whoever shows it scales it. It
/// does not end by itself.
/// </summary>
public sealed class PageEffect : Component
{
    /// <summary>What lies on the ground, under all who stand on it.</summary>
    public required SceneObject Ground { get; init; }

    /// <summary>Degrees to add to its way, so that its picture points along it; none for what does not turn with its way.</summary>
    public float? AngleOffset { get; init; }

    /// <summary>Degrees a second that it spins.</summary>
    public float Spin { get; init; }

    /// <summary>Where the page's picture of something in the world is found.</summary>
    public static string AddressOf(string worldAddress) => "page/" + worldAddress;
}
