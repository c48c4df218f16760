namespace HammerHatch.Battle.Presentation;

/// <summary>Stages the battle world for pages. Nothing is staged yet.</summary>
public static partial class BattlePresentationControl
{
    /// <summary>Shows the world as it is in battle.</summary>
    /// <param name="duration">Seconds that the change takes.</param>
    public static void ForceReset(float duration)
    {
    }
}
