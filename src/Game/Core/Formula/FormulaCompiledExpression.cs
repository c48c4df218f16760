/*
 * Runs a formula by walking its tokens once from left to right over a stack of doubles. Numbers
 * and variables push a value; operators and functions take their arguments off the top and push
 * one result. A sound formula thus leaves exactly one value, which is the answer. Variables come
 * from the FormulaContext of the call, so unknown names and missing operands show up here as a
 * FormatException and not while parsing.
 */
namespace HammerHatch.Core;

/// <summary>A formula in reverse Polish order. It never changes and can be evaluated any number of times.</summary>
public sealed class FormulaCompiledExpression(IReadOnlyList<FormulaToken> rpnTokens)
{
    private const int StackOnStack = 64;

    /// <summary>
    /// Copied, so that later changes to the caller's list do not reach the formula.
    /// </summary>
    private readonly FormulaToken[] rpnTokens = [.. rpnTokens];

    public double Evaluate(int x) => Evaluate(new FormulaContext(x, 0, 0, 0));

    /// <exception cref="FormatException">The formula names something unknown or lacks operands.</exception>
    /// <exception cref="DivideByZeroException">The formula divides by zero.</exception>
    public double Evaluate(in FormulaContext context)
    {
        // A token adds at most one value, so as many slots as tokens are enough. Up to 64 tokens
        // need no heap allocation.
        ValueStack stack = new(rpnTokens.Length <= StackOnStack ? stackalloc double[StackOnStack] : new double[rpnTokens.Length]);
        foreach (ref readonly FormulaToken token in rpnTokens.AsSpan())
        {
            switch (token.type)
            {
                case FormulaTokenType.Number:
                    stack.Push(token.number);
                    break;
                case FormulaTokenType.Variable:
                    if (!context.TryGet(token.variableName, out double value)) throw new FormatException("FormulaExpression: 未提供变量 " + token.variableName);
                    stack.Push(value);
                    break;
                case FormulaTokenType.Operator:
                    if (stack.Count < 2) throw new FormatException("FormulaExpression: 运算参数不足");
                    // The right operand was pushed last and comes off first: 8 3 - must give 5,
                    // not -5.
                    double right = stack.Pop();
                    stack.Push(Operate(token.operatorChar, stack.Pop(), right));
                    break;
                case FormulaTokenType.Function:
                    Call(token.functionName, ref stack);
                    break;
                default:
                    throw new ArgumentOutOfRangeException(nameof(context), token.type, null);
            }
        }
        return stack.Count == 1 ? stack.Pop() : throw new FormatException("FormulaExpression: 表达式结果异常");
    }

    /// <summary>
    /// Only a zero divisor throws here; a negative base with a fractional power gives not-a-number,
    /// which is passed on as a value.
    /// </summary>
    private static double Operate(char symbol, double left, double right) => symbol switch
    {
        '+' => left + right,
        '-' => left - right,
        '*' => left * right,
        '/' => right == 0 ? throw new DivideByZeroException("FormulaExpression: 除数不能为 0") : left / right,
        '^' => Math.Pow(left, right),
        _ => throw new ArgumentOutOfRangeException(nameof(symbol), symbol, null),
    };

    /// <summary>
    /// Takes the stack by reference, since a copy would keep its own Count and the caller would
    /// miss the pops.
    /// </summary>
    private static void Call(string name, ref ValueStack stack)
    {
        int count = name switch
        {
            "abs" or "round" or "ceil" or "sqrt" or "floor" => 1,
            "pow" or "min" or "max" => 2,
            "clamp" => 3,
            _ => throw new FormatException("FormulaExpression: 不支持函数 " + name),
        };
        if (stack.Count < count) throw new FormatException($"FormulaExpression: 函数 {name} 参数不足");
        // Arguments come off last to first, hence c, b, a.
        double c = count > 2 ? stack.Pop() : 0, b = count > 1 ? stack.Pop() : 0, a = stack.Pop();
        // The last arm is clamp(value, low, high): clamp(12, 0, 10) gives max 12, then min 10.
        // With crossed bounds the high one wins.
        stack.Push(name switch
        {
            "abs" => Math.Abs(a),
            "round" => Math.Round(a, MidpointRounding.ToEven),
            "ceil" => Math.Ceiling(a),
            "sqrt" => Math.Sqrt(a),
            "floor" => Math.Floor(a),
            "pow" => Math.Pow(a, b),
            "min" => Math.Min(a, b),
            "max" => Math.Max(a, b),
            _ => Math.Min(c, Math.Max(b, a)),
        });
    }

    private ref struct ValueStack(Span<double> values)
    {
        private readonly Span<double> values = values;

        public int Count { get; private set; }

        public void Push(double value) => values[Count++] = value;

        public double Pop() => values[--Count];
    }
}
