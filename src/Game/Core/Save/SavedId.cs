namespace HammerHatch.Core;

/// <summary>Names for the single things that a player owns.</summary>
public static class SavedId
{
    /// <summary>32 hexadecimal digits, drawn from the game's own source, so that a simulation repeats.</summary>
    public static string New() => string.Create(32, 0, static (text, _) =>
    {
        Span<byte> bytes = stackalloc byte[16];
        GameRandom.Source.NextBytes(bytes);
        Convert.TryToHexStringLower(bytes, text, out int _);
    });

    /// <summary>One that is not among the given ones.</summary>
    public static string NewBeside(IReadOnlySet<string> ids)
    {
        string id;
        do id = New();
        while (ids.Contains(id));
        return id;
    }
}
