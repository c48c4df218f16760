/*
 * Checks the formula language: precedence, functions, error messages, rounding to integers and the
 * reaction to a changed text. The tables pair a text with its value or its fault, and a new
 * FormulaExpression evaluates it against one fixed context. Failures are read from the Try
 * methods, which return a message, and at the end from the methods that throw.
 */
namespace HammerHatch.Game.Tests.Core;

public class FormulaTests
{
    /// <summary>
    /// x and level are 3 here; baseValue and base are equal and cancel out, and star * evolve gives
    /// 8, so the long sum is 3 + 8 = 11.
    /// </summary>
    private static readonly FormulaContext Context = new(3, 50, 2, 4);

    /// <summary>
    /// Powers group from the right, 2^(3^2) = 512, and minus from the left. Halves round to the
    /// even neighbour: 2 + 4 * 10 - 2 * 100 = -158. Function names ignore case, while variables do
    /// not.
    /// </summary>
    [Theory]
    [InlineData("2^3^2", 512)]
    [InlineData("10-4-3", 3)]
    [InlineData("1 + 2 * 3", 7)]
    [InlineData("(1 + 2) * 3", 9)]
    [InlineData("-x^2", -9)]
    [InlineData("2*-x", -3)] // a sign before a variable subtracts from zero at the precedence of minus
    [InlineData("2*-3", -6)]
    [InlineData("2--3", 5)]
    [InlineData("3. + .5 + -2.5", 1)]
    [InlineData("level + baseValue - base + star * evolve", 11)]
    [InlineData("MAX(1, 2)", 2)]
    [InlineData("floor ( 2.9 ) + ceil(2.1) + abs(-4) + sqrt(9)", 12)]
    [InlineData("round(2.5) + round(3.5) * 10 + round(-2.5) * 100", -158)]
    [InlineData("pow(2, 10) - min(7, x)", 1021)]
    [InlineData("clamp(5, 1, 3)", 3)]
    [InlineData("clamp(0, 4, 2)", 2)] // the upper end wins
    [InlineData("x/0.0000001", 3e7)]
    public void Evaluates(string text, double expected)
    {
        FormulaExpression formula = new() { expression = text };
        Assert.True(formula.TryEvaluate(Context, out double value, out string error), error);
        Assert.Equal(expected, value, 6);
    }

    /// <summary>
    /// There is no exponent notation: 1e3 reads as 1 followed by a variable e3. In 2 + max(1) the
    /// fault shows at the plus, as max finds the 2 as its second value; max(1) alone finds none.
    /// </summary>
    [Theory]
    [InlineData(" ", "表达式为空")]
    [InlineData("*2", "运算符位置错误 *")]
    [InlineData("x # 2", "无法解析字符 #")]
    [InlineData("_x", "无法解析字符 _")]
    [InlineData("max(", "表达式不能以运算符结尾")]
    [InlineData("x+", "表达式不能以运算符结尾")]
    [InlineData("1.2.3", "数字格式错误")]
    [InlineData(".", "无法解析数字 .")]
    [InlineData("1,2", "函数参数分隔符位置错误")]
    [InlineData("(x", "括号不匹配")]
    [InlineData("x)", "括号不匹配")]
    [InlineData("X", "未提供变量 X")]
    [InlineData("1e3", "未提供变量 e3")]
    [InlineData("2 + max(1)", "运算参数不足")]
    [InlineData("max(1)", "函数 max 参数不足")]
    [InlineData("sin(1)", "不支持函数 sin")]
    [InlineData("x/(1-1)", "除数不能为 0")]
    [InlineData("2 3", "表达式结果异常")]
    [InlineData("(1)(2)", "表达式结果异常")]
    public void NamesTheFault(string text, string expected)
    {
        FormulaExpression formula = new() { expression = text };
        Assert.False(formula.TryEvaluateInt(Context, out int value, out string error));
        Assert.Equal((0, "FormulaExpression: " + expected), (value, error));
    }

    /// <summary>
    /// The value becomes a float before it is rounded: 1.00000001 turns into 1, so Ceil does not
    /// give 2, and 16777217 is no float and turns into 16777216. Results beyond int stop at its
    /// maximum.
    /// </summary>
    [Theory]
    [InlineData("2.5", FormulaRoundingMode.Round, 2)]
    [InlineData("3.5", FormulaRoundingMode.Round, 4)]
    [InlineData("-0.5", FormulaRoundingMode.Floor, -1)]
    [InlineData("1.00000001", FormulaRoundingMode.Ceil, 1)]
    [InlineData("16777217", FormulaRoundingMode.Floor, 16777216)]
    [InlineData("10^20", FormulaRoundingMode.Floor, int.MaxValue)]
    public void RoundsInSinglePrecision(string text, FormulaRoundingMode mode, int expected) =>
        Assert.Equal(expected, new FormulaExpression { expression = text, roundingMode = mode }.EvaluateInt(0));

    [Fact]
    public void FollowsChangesOfItsText()
    {
        FormulaExpression formula = new();
        // Without a text of its own the formula returns the number it is given.
        Assert.Equal(7, formula.EvaluateInt(7));
        // The text changes after an evaluation, so nothing compiled from the old one may be used
        // again.
        formula.expression = "x * 2";
        Assert.Equal(14, formula.EvaluateInt(7));
        formula.expression = "x *";
        Assert.Throws<FormatException>(formula.Precompile);
        Assert.Throws<FormatException>(() => formula.EvaluateInt(7));
    }
}
