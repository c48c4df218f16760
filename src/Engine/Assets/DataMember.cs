using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json.Serialization;

namespace HammerHatch.Engine.Assets;

/// <summary>What a name in a table file stands for in an object.</summary>
internal sealed class DataMember
{
    private static readonly ConcurrentDictionary<Type, Dictionary<string, DataMember>> OfRows = new();
    private static readonly ConcurrentDictionary<Type, Dictionary<string, DataMember>?> OfValues = new();

    private readonly FieldInfo? store;
    private readonly PropertyInfo? property;
    private ValueRule? rule;

    private DataMember(FieldInfo field) => (store, Type) = (field, field.FieldType);

    /// <summary>
    /// An automatic property only stores. Its field is written directly: for a call of a setter the runtime would compile code, which
    /// takes longer than reading all of its values.
    /// </summary>
    private DataMember(PropertyInfo property)
    {
        (this.property, Type) = (property, property.PropertyType);
        if (property.SetMethod!.IsDefined(typeof(CompilerGeneratedAttribute)))
            store = property.DeclaringType!.GetField($"<{property.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic);
    }

    public Type Type { get; }

    /// <summary>The fields of a row by name.</summary>
    public static Dictionary<string, DataMember> OfRow(Type type) => OfRows.GetOrAdd(type, static type =>
        type.GetProperties(BindingFlags.Public | BindingFlags.Instance)
            .Where(static property => property.SetMethod != null && property.Name != nameof(DataAsset.Origin))
            .ToDictionary(static property => property.Name, static property => new DataMember(property), StringComparer.Ordinal));

    /// <summary>What can be set in an object, by name; null where it is more than the members that it shows.</summary>
    public static Dictionary<string, DataMember>? OfPlain(Type type) => OfValues.GetOrAdd(type, static type =>
    {
        if (!IsPlain(type)) return null;
        IEnumerable<DataMember> properties = type.GetProperties(BindingFlags.Public | BindingFlags.Instance)
            .Where(static property => property.SetMethod is { IsPublic: true })
            .Select(static property => new DataMember(property));
        IEnumerable<DataMember> fields = type.GetFields(BindingFlags.Public | BindingFlags.Instance)
            .Where(static field => !field.IsInitOnly)
            .Select(static field => new DataMember(field));
        return properties.Concat(fields).ToDictionary(static member => member.Name, StringComparer.Ordinal);
    });

    public string Name => property?.Name ?? store!.Name;

    /// <summary>What it says of its values.</summary>
    public ValueRule Rule => rule ??= new ValueRule(property ?? (MemberInfo)store!);

    public void Set(object target, object? value)
    {
        if (store != null) store.SetValue(target, value);
        else property!.SetValue(target, value);
    }

    private static bool IsPlain(Type type) =>
        !type.IsAbstract && !type.IsAssignableTo(typeof(IEnumerable)) && !type.IsSubclassOf(typeof(DataAsset))
        && (type.IsValueType || type.GetConstructor(Type.EmptyTypes) != null)
        && !type.IsDefined(typeof(JsonConverterAttribute)) && !type.IsDefined(typeof(RequiredMemberAttribute))
        && !type.GetMembers(BindingFlags.Public | BindingFlags.Instance).Any(static member => member.IsDefined(typeof(JsonAttribute)));
}
