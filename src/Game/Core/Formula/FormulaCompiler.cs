namespace HammerHatch.Core;

public static class FormulaCompiler
{
    /// <exception cref="FormatException">The text is empty or malformed.</exception>
    public static FormulaCompiledExpression Compile(string? expression) => new(FormulaParser.ParseToRpn(expression));
}
