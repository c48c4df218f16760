namespace HammerHatch.Workbench;

/// <summary>Finds the workbench's own checks, pages and places by their interface, so that a new one needs no entry in a list.</summary>
internal static class Implementations
{
    /// <summary>One of each class of a kind. They have a constructor without arguments.</summary>
    public static IEnumerable<T> Of<T>() => typeof(T).Assembly.GetTypes()
        .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(T)))
        .Select(type => (T)Activator.CreateInstance(type)!);
}
