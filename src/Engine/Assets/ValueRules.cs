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

/// <summary>A text of a table under which a drawing, a figure or a sound lies.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class AddressAttribute : Attribute;

/// <summary>
/// A number of a table that may be 0 though its property begins with more. Of others, one that begins above 0 stays above 0, and none
/// is ever below.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class OrZeroAttribute : Attribute;

/// <summary>A number of a table that may be anything, such as a place beside another.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class AnyNumberAttribute : Attribute;

/// <summary>What a property of a row says of its values. Only tools ask: the game starts without looking.</summary>
internal sealed class ValueRule(MemberInfo member)
{
    private readonly RowNameAttribute? name = member.GetCustomAttribute<RowNameAttribute>();
    private readonly bool isAny = member.IsDefined(typeof(AnyNumberAttribute)), mayBeZero = member.IsDefined(typeof(OrZeroAttribute)) || !(BeginningOf(member) > 0);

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
        isAny || number > 0 || (number == 0 && mayBeZero) ? null : mayBeZero ? "It must be 0 or more." : "It must be above 0.";

    /// <summary>The number that the property of a new object has.</summary>
    private static double BeginningOf(MemberInfo member)
    {
        if (member.ReflectedType is not { IsAbstract: false } type || (!type.IsValueType && type.GetConstructor(Type.EmptyTypes) == null)) return 0;
        object? value = member is PropertyInfo property ? property.PropertyType.IsPrimitive ? property.GetValue(Activator.CreateInstance(type)) : null
            : ((FieldInfo)member).GetValue(Activator.CreateInstance(type));
        return value is int or long or float or double ? Convert.ToDouble(value, CultureInfo.InvariantCulture) : 0;
    }
}
