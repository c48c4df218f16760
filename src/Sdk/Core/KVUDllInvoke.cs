using System.Reflection;

namespace HammerHatch.Sdk;

/// <summary>Calls classes of the plug-in assembly by their names. Only one that lies beside the program and stands in the settings is loaded.</summary>
public static class KVUDllInvoke
{
    /// <summary>Calls a method on a new object of a class. Without the class nothing happens.</summary>
    public static void InvokeMethod(string className, string method, Type[] types, params object?[] arguments) => InvokeMethod_Return(className, method, types, arguments);

    /// <returns>The method's text; null without the class.</returns>
    public static string? InvokeMethod_Return(string className, string method, Type[] types, params object?[] arguments)
    {
        try
        {
            if (Plugin()?.GetType(className) is not { } type || Activator.CreateInstance(type) is not { } target) return null;
            return type.GetMethod(method, types)?.Invoke(target, arguments) as string;
        }
        catch (Exception exception) when (exception is TargetInvocationException or MissingMethodException or BadImageFormatException or IOException)
        {
            KVLog.Log_Error("the plug-in broke off in ", className, ".", method, ": ", exception.Message);
            return null;
        }
    }

    private static Assembly? Plugin()
    {
        string name = KVHost.Settings.plugin.assembly;
        if (name.Length == 0 || Path.GetFileName(name) != name) return null;
        string path = Path.Combine(AppContext.BaseDirectory, name);
        return File.Exists(path) ? Assembly.LoadFrom(path) : null;
    }
}
