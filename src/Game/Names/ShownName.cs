using System.Text.RegularExpressions;

namespace HammerHatch.Names;

/// <summary>A name as pages show it. Names that the game gives are written in one, "TidyCooper4821"; whoever named himself is left alone.</summary>
/// <param name="Words">"Tidy Cooper".</param>
/// <param name="Number">"4821", for a smaller line of its own; "" for none.</param>
public readonly partial record struct ShownName(string Words, string Number)
{
    public static ShownName Of(string? name)
    {
        Match given = Given().Match(name ?? "");
        return given.Success ? new($"{given.Groups[1].Value} {given.Groups[2].Value}", given.Groups[3].Value) : new(name ?? "", "");
    }

    /// <summary>All in one line.</summary>
    public override string ToString() => Number.Length == 0 ? Words : Words + " " + Number;

    [GeneratedRegex("^([A-Z][a-z]+)([A-Z][a-z]+)([0-9]+)$", RegexOptions.CultureInvariant)]
    private static partial Regex Given();
}
