namespace HammerHatch.Engine.Objects;

/// <summary>Counters by which the user interface sees, without asking every object, that nothing has changed.</summary>
internal static class UiChanges
{
    /// <summary>Rises when rectangles come, go, or change order or activity, and when a component that is drawn or nested does.</summary>
    public static int Tree;

    /// <summary>Rises when a rectangle moves or changes its size.</summary>
    public static int Places;
}
