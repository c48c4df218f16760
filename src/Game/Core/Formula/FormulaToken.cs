namespace HammerHatch.Core;

/// <summary>What a piece of a formula is.</summary>
public enum FormulaTokenType
{
    Number = 0,
    Variable = 1,
    Operator = 2,
    Function = 3,
    Comma = 4,
    LeftParen = 5,
    RightParen = 6,
}

/// <summary>One piece of a formula; the fields that its kind does not use are empty.</summary>
public readonly record struct FormulaToken(
    FormulaTokenType type, double number, string variableName, string functionName, char operatorChar)
{
    public static readonly FormulaToken Comma = new(FormulaTokenType.Comma, 0, "", "", '\0');
    public static readonly FormulaToken LeftParen = new(FormulaTokenType.LeftParen, 0, "", "", '\0');
    public static readonly FormulaToken RightParen = new(FormulaTokenType.RightParen, 0, "", "", '\0');

    public static FormulaToken Number(double value) => new(FormulaTokenType.Number, value, "", "", '\0');

    public static FormulaToken Variable(string name) => new(FormulaTokenType.Variable, 0, name, "", '\0');

    public static FormulaToken Function(string name) => new(FormulaTokenType.Function, 0, "", name, '\0');

    public static FormulaToken Operator(char symbol) => new(FormulaTokenType.Operator, 0, "", "", symbol);
}
