namespace HammerHatch.Core;

/// <summary>How the integer forms of a formula are rounded.</summary>
public enum FormulaRoundingMode
{
    Floor = 0,

    /// <summary>To the nearest whole number, halves to the even neighbour.</summary>
    Round = 1,
    Ceil = 2,
}

/// <summary>
/// A formula as a field of a table row: infix arithmetic over x (or level), base, star and evolve. It is compiled on first use,
/// and again only when its text has changed.
/// </summary>
public sealed class FormulaExpression
{
    private FormulaCompiledExpression? compiledExpression;
    private string? compiledSource;

    /// <summary>The formula, such as "10 + 2 * floor(x / 5)".</summary>
    public string expression { get; set; } = "x";

    /// <summary>How the integer forms are rounded.</summary>
    public FormulaRoundingMode roundingMode { get; set; } = FormulaRoundingMode.Floor;

    /// <summary>Compiles now, so that a table reports a malformed formula while it is initialised.</summary>
    /// <exception cref="FormatException">The formula is malformed.</exception>
    public void Precompile() => Compiled();

    public double Evaluate(in FormulaContext context) => Compiled().Evaluate(context);

    public double Evaluate(int x) => Compiled().Evaluate(x);

    public int EvaluateInt(in FormulaContext context) => RoundToInt(Evaluate(context));

    public int EvaluateInt(int x) => RoundToInt(Evaluate(x));

    public bool TryEvaluate(in FormulaContext context, out double value, out string error)
    {
        try
        {
            value = Evaluate(context);
            error = "";
            return true;
        }
        catch (Exception fault)
        {
            value = 0;
            error = fault.Message;
            return false;
        }
    }

    public bool TryEvaluate(int x, out double value, out string error) => TryEvaluate(new FormulaContext(x, 0, 0, 0), out value, out error);

    public bool TryEvaluateInt(in FormulaContext context, out int value, out string error)
    {
        value = 0;
        if (!TryEvaluate(context, out double exact, out error)) return false;
        try
        {
            value = RoundToInt(exact);
            return true;
        }
        catch (ArgumentOutOfRangeException fault)
        {
            error = fault.Message;
            return false;
        }
    }

    public bool TryEvaluateInt(int x, out int value, out string error) => TryEvaluateInt(new FormulaContext(x, 0, 0, 0), out value, out error);

    /// <summary>
    /// Narrows to single precision first, so that a value a hair above a whole number is not rounded up to the next.
    /// Values beyond the integer range give its ends, not-a-number gives 0.
    /// </summary>
    public int RoundToInt(double value)
    {
        float narrow = (float)value;
        return (int)(roundingMode switch
        {
            FormulaRoundingMode.Floor => Math.Floor((double)narrow),
            FormulaRoundingMode.Round => Math.Round((double)narrow, MidpointRounding.ToEven),
            FormulaRoundingMode.Ceil => Math.Ceiling((double)narrow),
            _ => throw new ArgumentOutOfRangeException(nameof(value), roundingMode, null),
        });
    }

    private FormulaCompiledExpression Compiled()
    {
        if (compiledExpression != null && string.Equals(compiledSource, expression, StringComparison.Ordinal)) return compiledExpression;
        FormulaCompiledExpression fresh = FormulaCompiler.Compile(expression);
        compiledSource = expression;
        return compiledExpression = fresh;
    }
}
