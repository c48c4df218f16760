using HammerHatch.Engine.Objects;

namespace HammerHatch.Engine.Runtime;

public enum LogKind { Info, Warning, Error, Exception }

/// <summary>One line for the people who build the game. May be written from any thread.</summary>
public static class Log
{
    /// <summary>Receives every line, on the thread that wrote it: message, stack trace ("" where there is none), kind.</summary>
    public static event Action<string, string, LogKind>? Written;

    /// <summary>Whether lines also go to the console; tests switch it off.</summary>
    public static bool ToConsole { get; set; } = true;

    public static void Info(string message) => Write(message, "", LogKind.Info);

    public static void Warning(string message, SceneObject? context = null) => Write(WithPath(message, context), "", LogKind.Warning);

    public static void Error(string message, SceneObject? context = null) => Write(WithPath(message, context), "", LogKind.Error);

    public static void Exception(Exception exception, SceneObject? context = null) =>
        Write(WithPath($"{exception.GetType().Name}: {exception.Message}", context), exception.ToString(), LogKind.Exception);

    private static string WithPath(string message, SceneObject? context) => context == null ? message : $"{message} [{context.Path}]";

    private static void Write(string message, string trace, LogKind kind)
    {
        if (ToConsole)
        {
            TextWriter writer = kind >= LogKind.Error ? Console.Error : Console.Out;
            writer.WriteLine(kind == LogKind.Exception ? trace : message);
        }
        Written?.Invoke(message, trace, kind);
    }
}
