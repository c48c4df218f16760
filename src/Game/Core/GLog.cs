using System.Globalization;

namespace HammerHatch.Core;

/// <summary>The game's door to the engine's log. It adds nothing to the texts.</summary>
public static class GLog
{
    public static void Log(object? message) => Engine.Runtime.Log.Info(Text(message));

    /// <param name="context">The object that the line is about.</param>
    public static void Log(object? message, SceneObject? context) =>
        Engine.Runtime.Log.Info(context == null ? Text(message) : $"{Text(message)} [{context.Path}]");

    public static void LogFormat(string format, params object?[] args) =>
        Engine.Runtime.Log.Info(string.Format(CultureInfo.InvariantCulture, format, args));

    public static void LogWarning(object? message) => Engine.Runtime.Log.Warning(Text(message));

    public static void LogError(object? message) => Engine.Runtime.Log.Error(Text(message));

    private static string Text(object? message) => message?.ToString() ?? "";
}
