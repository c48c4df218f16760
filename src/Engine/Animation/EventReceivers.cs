/*
 * Delivers an animation event to the components of an object and then to those of each ancestor.
 * Send asks Find for a delegate by component type and function name; Find keeps the answers in the
 * shared Methods dictionary. On a miss, Make searches by reflection and has Plain or WithArgument
 * wrap the method in a typed delegate.
 */
using System.Reflection;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Animation;

/// <summary>
/// Calls the methods that clips name: every public method of that name without arguments or with one, on the animated object's
/// components and on those of all objects above.
/// </summary>
internal static class EventReceivers
{
    /// <summary>
    /// A null value records that the type has no fitting method, so a failed search is not repeated
    /// either.
    /// </summary>
    private static readonly Dictionary<(Type Type, string Function), Action<Component, object?>?> Methods = [];

    public static void Send(SceneObject from, in AnimationEvent happening)
    {
        for (SceneObject? at = from; at != null; at = at.Parent)
        {
            for (int i = 0; i < at.Components.Count; i++)
            {
                Component component = at.Components[i];
                if (Find(component.GetType(), happening.Function) is not { } call) continue;
                // Caught per call, so one failing receiver does not keep the event from the
                // others.
                try { call(component, happening.Argument); }
                catch (Exception exception) { Log.Exception(exception, at); }
            }
        }
    }

    private static Action<Component, object?>? Find(Type type, string function) =>
        Methods.TryGetValue((type, function), out Action<Component, object?>? known) ? known : Methods[(type, function)] = Make(type, function);

    private static Action<Component, object?>? Make(Type type, string function)
    {
        // Only the first match is taken, so of several fitting overloads one runs.
        MethodInfo? method = type.GetMethods(BindingFlags.Public | BindingFlags.Instance)
            .FirstOrDefault(m => m.Name == function && m.ReturnType == typeof(void) && !m.IsGenericMethod && m.GetParameters().Length < 2);
        if (method == null) return null;
        // A typed call is made once for each method; calling by reflection each time would make garbage.
        Type? argument = method.GetParameters().FirstOrDefault()?.ParameterType;
        string maker = argument == null ? nameof(Plain) : nameof(WithArgument);
        Type[] types = argument == null ? [type] : [type, argument];
        return (Action<Component, object?>)typeof(EventReceivers).GetMethod(maker, BindingFlags.NonPublic | BindingFlags.Static)!
            .MakeGenericMethod(types).Invoke(null, [method])!;
    }

    private static Action<Component, object?> Plain<T>(MethodInfo method) where T : Component
    {
        // The delegate is bound to no instance; the component comes as first argument, so one
        // delegate serves all of its type.
        var call = method.CreateDelegate<Action<T>>();
        return (component, _) => call((T)component);
    }

    private static Action<Component, object?> WithArgument<T, TArgument>(MethodInfo method) where T : Component
    {
        var call = method.CreateDelegate<Action<T, TArgument?>>();
        // A null or unfitting argument becomes the default: a method taking int that is sent a
        // string gets 0.
        return (component, argument) => call((T)component, argument is TArgument fitting ? fitting : default);
    }
}
