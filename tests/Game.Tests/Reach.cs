/*
 * Walks the compiled code of the given assemblies from an entry type and collects the types it can
 * reach. Enter starts the walk and then empties a queue of methods: Read goes through a method's
 * instructions, Call queues the methods named there, and See records types along with what they
 * bring with them. See and Call lead to each other, and the sets of known types and methods end
 * the circles. Several entries may be walked in turn, and their results add up in Types.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace HammerHatch.Game.Tests;

/// <summary>
/// What the program can reach: every method that its code names, from the entry points on. Overrides and constructors of a reached type
/// count too, and so do the types of its fields: tables and saves make them by name.
/// </summary>
internal sealed class Reach
{
    /// <summary>
    /// DeclaredOnly leaves inherited members out; they are met when See goes on to the base type.
    /// </summary>
    internal const BindingFlags All = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    /// <summary>
    /// An opcode's value is a signed short, so two-byte codes are negative. The mask turns them
    /// into the form 0xFE.. that Read puts together.
    /// </summary>
    private static readonly Dictionary<int, OperandType> Operands = typeof(OpCodes).GetFields(BindingFlags.Public | BindingFlags.Static)
        .Select(static field => (OpCode)field.GetValue(null)!).ToDictionary(static code => code.Value & 0xFFFF, static code => code.OperandType);

    private readonly HashSet<Assembly> assemblies;
    private readonly Func<Type, Type, bool> ignores;
    /// <summary>
    /// Module and token name a method's definition, so Call queues a generic method once, whatever
    /// its type arguments are.
    /// </summary>
    private readonly HashSet<(Module, int)> methods = [];
    private readonly Queue<MethodBase> waiting = new();

    /// <param name="assemblies">Whose types count.</param>
    /// <param name="ignores">Whether a type may name another one without waking it.</param>
    public Reach(IEnumerable<Assembly> assemblies, Func<Type, Type, bool> ignores) => (this.assemblies, this.ignores) = ([.. assemblies], ignores);

    /// <summary>Reached types, and who named each first.</summary>
    public Dictionary<Type, Type> Types { get; } = [];

    /// <summary>
    /// The entry type counts as a whole: all its own methods and constructors are starting points,
    /// whether or not any code names them.
    /// </summary>
    public void Enter(Type entry)
    {
        See(entry, entry);
        foreach (MethodBase method in MethodsOf(entry)) Call(method, entry);
        while (waiting.TryDequeue(out MethodBase? method)) Read(method);
    }

    /// <summary>A lambda, an iterator and whatever else stands inside a type belongs to it.</summary>
    public static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;

    private static IEnumerable<MethodBase> MethodsOf(Type type) => [.. type.GetMethods(All), .. type.GetConstructors(All)];

    private void See(Type? type, Type by)
    {
        if (type == null || type.IsGenericParameter) return;
        // Arrays, references and pointers are not recorded themselves; what they are made of is.
        if (type.HasElementType) See(type.GetElementType(), by);
        // Comes before the assembly check, so that a List of a game type wakes the game type
        // although List lies outside.
        foreach (Type argument in type.GenericTypeArguments) See(argument, by);
        if (type.HasElementType || !assemblies.Contains(type.Assembly)) return;
        if (type.IsGenericType) type = type.GetGenericTypeDefinition();
        // An ignored type is not recorded, so another type may still wake it later. Adding comes
        // before the steps below because they lead back here, and types that name each other would
        // never end.
        if (ignores(Outermost(by), Outermost(type)) || !Types.TryAdd(type, by)) return;
        See(type.DeclaringType, by);
        See(type.BaseType, type);
        foreach (Type face in type.GetInterfaces()) See(face, type);
        foreach (FieldInfo field in type.GetFields(All)) See(field.FieldType, type);
        // Attributes can name a type that no instruction mentions, for example as a typeof
        // argument. Other arguments turn into null, which See passes over.
        foreach (MemberInfo member in type.GetProperties(All).Append<MemberInfo>(type))
            foreach (CustomAttributeData attribute in member.CustomAttributes)
            {
                See(attribute.AttributeType, type);
                foreach (CustomAttributeTypedArgument argument in attribute.ConstructorArguments) See(argument.Value as Type, type);
            }
        foreach (MethodBase method in MethodsOf(type))
            if (method is { IsVirtual: true } or ConstructorInfo) Call(method, type);
    }

    private void Call(MethodBase method, Type by)
    {
        Type? owner = method.DeclaringType;
        See(owner, by);
        if (method.IsGenericMethod) foreach (Type argument in method.GetGenericArguments()) See(argument, by);
        // Add stands last, so a call that is ignored here does not mark the method as known, and
        // another caller can still queue it.
        if (owner is null or { IsArray: true } || !assemblies.Contains(owner.Assembly) || ignores(Outermost(by), Outermost(owner)) || !methods.Add((method.Module, method.MetadataToken))) return;
        // Resolving the bare token gives the open generic definition, whose body is the one to
        // read.
        waiting.Enqueue(method.Module.ResolveMethod(method.MetadataToken)!);
    }

    private void Read(MethodBase method)
    {
        Type owner = method.DeclaringType!;
        foreach (ParameterInfo parameter in method.GetParameters()) See(parameter.ParameterType, owner);
        if (method is MethodInfo { ReturnType: { } result }) See(result, owner);
        // Abstract and external methods have no body; their signature has been seen by now.
        if (method.GetMethodBody() is not { } body || body.GetILAsByteArray() is not { } code) return;
        foreach (LocalVariableInfo local in body.LocalVariables) See(local.LocalType, owner);
        // Tokens inside generic code may refer to type parameters and cannot be resolved without
        // these.
        Type[] typeArguments = owner.GetGenericArguments(), methodArguments = method.IsGenericMethod ? method.GetGenericArguments() : [];
        for (int at = 0; at < code.Length;)
        {
            int value = code[at++];
            // 0xFE opens a two-byte code: FE 06, which loads a method's address for a delegate,
            // becomes 0xFE06. Methods that are only handed on as delegates are thus found too.
            if (value == 0xFE) value = 0xFE00 | code[at++];
            OperandType operand = Operands[value];
            if (operand is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok)
            {
                // The token is read without moving on; the step below skips it along with the
                // other operands.
                switch (method.Module.ResolveMember(BitConverter.ToInt32(code, at), typeArguments, methodArguments))
                {
                    case MethodBase called: Call(called, owner); break;
                    // The field's own type needs no step here, as See takes it in with the type
                    // that declares the field.
                    case FieldInfo field: See(field.DeclaringType, owner); break;
                    case Type type: See(type, owner); break;
                }
            }
            // Moves past the operand to the next opcode; a wrong size would make the rest of the
            // body nonsense. A switch holds a count and then four bytes for each target, so three
            // targets take 16 bytes.
            at += operand switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
        }
    }
}
