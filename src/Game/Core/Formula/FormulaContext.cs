namespace HammerHatch.Core;

/// <summary>The values that the variables of a formula have in one evaluation.</summary>
/// <param name="x">A level or index, written "x" or "level".</param>
/// <param name="baseValue">Written "base" or "baseValue".</param>
/// <param name="star">Written "star".</param>
/// <param name="evolve">Written "evolve".</param>
public readonly record struct FormulaContext(double x, double baseValue, double star, double evolve)
{
    /// <summary>The value of a variable; names are case-sensitive.</summary>
    public bool TryGet(string name, out double value)
    {
        (bool known, value) = name switch
        {
            "x" or "level" => (true, x),
            "base" or "baseValue" => (true, baseValue),
            "star" => (true, star),
            "evolve" => (true, evolve),
            _ => (false, 0),
        };
        return known;
    }
}
