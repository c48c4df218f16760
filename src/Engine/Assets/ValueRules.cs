using System.Collections;
using System.Globalization;
using System.Reflection;

namespace HammerHatch.Engine.Assets;

/// <summary>A text of a table that is the name of a row, where the program wants the name and not the row itself.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class RowNameAttribute(Type kind) : Attribute
{
    public Type Kind { get; } = kind;

    /// <summary>Ends the name where more follows: "item_gem^300".</summary>
    public char End { get; init; }
}

/// <summary>A number of a table that must be more than another. Those of which nothing is said are 0 or more.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public class AboveAttribute(double limit) : Attribute
{
    public double Limit { get; } = limit;
}

/// <summary>A number of a table that may be anything, such as a place beside another.</summary>
public sealed class AnyNumberAttribute() : AboveAttribute(double.NegativeInfinity);

/// <summary>What a property of a row says of its values. Only tools ask: the game starts without looking.</summary>
internal sealed class ValueRule(MemberInfo member)
{
    private readonly RowNameAttribute? name = member.GetCustomAttribute<RowNameAttribute>();
    private readonly AboveAttribute? above = member.GetCustomAttribute<AboveAttribute>();

    /// <summary>What is wrong with a value, or with one of a list; null for nothing.</summary>
    public string? FaultOf(object? value, DataSet set) => value switch
    {
        string text => FaultOf(text, set),
        int or long or float or double => FaultOf(Convert.ToDouble(value, CultureInfo.InvariantCulture)),
        IList list => list.Cast<object?>().Select(one => FaultOf(one, set)).FirstOrDefault(static fault => fault != null),
        _ => null,
    };

    private string? FaultOf(string text, DataSet set)
    {
        if (name == null || text.Length == 0) return null;
        string row = name.End == 0 ? text : text.Split(name.End)[0];
        return set.Find(name.Kind, row) == null ? $"There is no {name.Kind.Name} '{row}'." : null;
    }

    private string? FaultOf(double number) =>
        above == null ? number >= 0 ? null : "It must be 0 or more."
        : number > above.Limit ? null : string.Create(CultureInfo.InvariantCulture, $"It must be above {above.Limit}.");
}
