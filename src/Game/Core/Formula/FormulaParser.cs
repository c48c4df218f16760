/*
 * Compiles infix text in two passes. Tokenize cuts it into numbers, names, operators and
 * punctuation, tracking whether an operand is due so that it can tell a sign from a subtraction.
 * ToRpn then reorders the tokens with a stack of waiting operators, functions and parentheses, so
 * that precedence is settled and neither parentheses nor commas remain for
 * FormulaCompiledExpression. Names and argument counts are not checked here; they fail on
 * evaluation.
 */
using System.Globalization;

namespace HammerHatch.Core;

/// <summary>Turns the text of a formula into tokens, and tokens into reverse Polish order.</summary>
public static class FormulaParser
{
    /// <exception cref="FormatException">The text is empty or malformed.</exception>
    public static List<FormulaToken> ParseToRpn(string? expression)
    {
        if (string.IsNullOrWhiteSpace(expression)) throw new FormatException("FormulaExpression: 表达式为空");
        return ToRpn(Tokenize(expression));
    }

    /// <summary>
    /// Each branch that reads a longer piece moves the index itself and continues; pieces of one
    /// character share the step at the end of the loop.
    /// </summary>
    public static List<FormulaToken> Tokenize(string expression)
    {
        List<FormulaToken> tokens = [];
        int index = 0;
        // True at the start and after an operator, a function name, an opening parenthesis or a
        // comma.
        bool expectsOperand = true;
        while (index < expression.Length)
        {
            char c = expression[index];
            if (char.IsWhiteSpace(c))
            {
                index++;
                continue;
            }
            // A minus joins the number only where an operand is due: "-3" is one token, while "x
            // -3" is x, minus, 3.
            if (c == '.' || char.IsDigit(c) || (c == '-' && expectsOperand && HasNumberAfterSign(expression, index)))
            {
                tokens.Add(FormulaToken.Number(ParseNumber(expression, ref index)));
                expectsOperand = false;
                continue;
            }
            if (char.IsLetter(c))
            {
                string name = ParseIdentifier(expression, ref index);
                // A name followed by a parenthesis still awaits its arguments; any other name is a
                // finished operand.
                expectsOperand = IsFunctionCall(expression, index);
                // Function names are lowered because evaluation matches them in lower case, so
                // "Max" works. Variables keep their case, which the context distinguishes.
                tokens.Add(expectsOperand ? FormulaToken.Function(name.ToLowerInvariant()) : FormulaToken.Variable(name));
                continue;
            }
            if (IsOperator(c))
            {
                if (expectsOperand)
                {
                    if (c != '-') throw new FormatException($"FormulaExpression: 运算符位置错误 {c}");
                    // A sign before a variable or a parenthesis is a subtraction from zero.
                    tokens.Add(FormulaToken.Number(0));
                }
                tokens.Add(FormulaToken.Operator(c));
                expectsOperand = true;
            }
            else
            {
                tokens.Add(c switch
                {
                    '(' => FormulaToken.LeftParen,
                    ')' => FormulaToken.RightParen,
                    ',' => FormulaToken.Comma,
                    _ => throw new FormatException($"FormulaExpression: 无法解析字符 {c}"),
                });
                expectsOperand = c != ')';
            }
            index++;
        }
        // Also catches text that ends in an opening parenthesis or a comma, and text without any
        // token.
        if (expectsOperand) throw new FormatException("FormulaExpression: 表达式不能以运算符结尾");
        return tokens;
    }

    /// <summary>
    /// Operands go straight to the output, the rest waits until its operands are there: "2 + 3 * x"
    /// becomes 2 3 x * +.
    /// </summary>
    public static List<FormulaToken> ToRpn(IReadOnlyList<FormulaToken> tokens)
    {
        List<FormulaToken> output = new(tokens.Count);
        Stack<FormulaToken> waiting = new();
        foreach (FormulaToken token in tokens)
        {
            switch (token.type)
            {
                case FormulaTokenType.Number:
                case FormulaTokenType.Variable:
                    output.Add(token);
                    break;
                case FormulaTokenType.Operator:
                    // Stops at a parenthesis or function, so an operator never pulls out what
                    // waits outside its own parentheses.
                    while (waiting.TryPeek(out FormulaToken top) && top.type == FormulaTokenType.Operator
                        && ShouldPopOperator(top.operatorChar, token.operatorChar)) output.Add(waiting.Pop());
                    waiting.Push(token);
                    break;
                case FormulaTokenType.Function:
                case FormulaTokenType.LeftParen:
                    waiting.Push(token);
                    break;
                case FormulaTokenType.Comma:
                    // Finishes the argument before the comma but leaves the parenthesis for the
                    // next one: "max(1, x + 2)" becomes 1 x 2 + max.
                    PopToLeftParen(waiting, output, "FormulaExpression: 函数参数分隔符位置错误");
                    break;
                case FormulaTokenType.RightParen:
                    PopToLeftParen(waiting, output, "FormulaExpression: 括号不匹配");
                    // Drops the opening parenthesis; a function right beneath it now has all its
                    // arguments and follows them.
                    waiting.Pop();
                    if (waiting.TryPeek(out FormulaToken function) && function.type == FormulaTokenType.Function) output.Add(waiting.Pop());
                    break;
                default:
                    throw new ArgumentOutOfRangeException(nameof(tokens), token.type, null);
            }
        }
        // What still waits comes off top first, the tighter binding operators before the looser. A
        // parenthesis found here was never closed.
        while (waiting.TryPop(out FormulaToken rest))
        {
            if (rest.type is FormulaTokenType.LeftParen or FormulaTokenType.RightParen) throw new FormatException("FormulaExpression: 括号不匹配");
            output.Add(rest);
        }
        return output;
    }

    /// <summary>
    /// Leaves the opening parenthesis on the stack for the caller. Running out of tokens means
    /// there is none, and throws the caller's message.
    /// </summary>
    private static void PopToLeftParen(Stack<FormulaToken> waiting, List<FormulaToken> output, string error)
    {
        while (waiting.TryPeek(out FormulaToken top))
        {
            if (top.type == FormulaTokenType.LeftParen) return;
            output.Add(waiting.Pop());
        }
        throw new FormatException(error);
    }

    /// <summary>
    /// Looks at the very next character only, so "- 3" with a space is read as 0 - 3.
    /// </summary>
    private static bool HasNumberAfterSign(string text, int sign) =>
        sign + 1 < text.Length && (text[sign + 1] == '.' || char.IsDigit(text[sign + 1]));

    /// <summary>
    /// Leaves the index on the first character after the number. ".5" is accepted, a second point
    /// or a lone one throws. Exponents are not read: in "2e3" the number ends at 2 and e3 becomes a
    /// name.
    /// </summary>
    private static double ParseNumber(string text, ref int index)
    {
        int start = index;
        if (text[index] == '-') index++;
        bool hasPoint = false;
        for (; index < text.Length && (text[index] == '.' || char.IsDigit(text[index])); index++)
        {
            if (text[index] != '.') continue;
            if (hasPoint) throw new FormatException("FormulaExpression: 数字格式错误");
            hasPoint = true;
        }
        string number = text[start..index];
        return double.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out double value)
            ? value
            : throw new FormatException("FormulaExpression: 无法解析数字 " + number);
    }

    /// <summary>
    /// The caller has seen a letter first; digits and underscores may follow, so "base2" is one
    /// name.
    /// </summary>
    private static string ParseIdentifier(string text, ref int index)
    {
        int start = index;
        while (index < text.Length && (char.IsLetterOrDigit(text[index]) || text[index] == '_')) index++;
        return text[start..index];
    }

    /// <summary>
    /// The index is a copy, so looking past blanks does not move the caller; "max (1, 2)" is still
    /// a call.
    /// </summary>
    private static bool IsFunctionCall(string text, int index)
    {
        while (index < text.Length && char.IsWhiteSpace(text[index])) index++;
        return index < text.Length && text[index] == '(';
    }

    private static bool IsOperator(char c) => c is '+' or '-' or '*' or '/' or '^';

    private static int GetPrecedence(char symbol) => symbol switch { '^' => 3, '*' or '/' => 2, _ => 1 };

    private static bool IsRightAssociative(char symbol) => symbol == '^';

    /// <summary>
    /// Whether the waiting operator must be applied before the next one. Equal rank groups from the
    /// left, so 8 - 3 - 2 is 3, except for powers: 2 ^ 3 ^ 2 is 2 ^ 9 = 512.
    /// </summary>
    private static bool ShouldPopOperator(char waiting, char next)
    {
        int difference = GetPrecedence(next) - GetPrecedence(waiting);
        return difference < 0 || (difference == 0 && !IsRightAssociative(next));
    }
}
