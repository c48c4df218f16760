using HammerHatch.Engine.Objects;

namespace HammerHatch.Engine.Runtime;

public enum LogKind { Info, Warning, Error, Exception }

/// <summary>A line as it was written.</summary>
/// <param name="Time">By the device's clock.</param>
public readonly record struct LogLine(DateTime Time, string Text, LogKind Kind);

/// <summary>One line for the people who build the game. May be written from any thread.</summary>
public static class Log
{
    /// <summary>Receives every line, on the thread that wrote it: message, stack trace ("" where there is none), kind.</summary>
    public static event Action<string, string, LogKind>? Written;

    /// <summary>Whether lines also go to the console; tests switch it off.</summary>
    public static bool ToConsole { get; set; } = true;

    /// <summary>The last lines, the oldest first, without their stack traces.</summary>
    public static LogLine[] Recent => Memory.Read();

    public static void Info(string message) => Write(message, "", LogKind.Info);

    public static void Warning(string message, SceneObject? context = null) => Write(WithPath(message, context), "", LogKind.Warning);

    public static void Error(string message, SceneObject? context = null) => Write(WithPath(message, context), "", LogKind.Error);

    public static void Exception(Exception exception, SceneObject? context = null) =>
        Write(WithPath($"{exception.GetType().Name}: {exception.Message}", context), exception.ToString(), LogKind.Exception);

    private static readonly LogMemory Memory = new();

    private static string WithPath(string message, SceneObject? context) => context == null ? message : $"{message} [{context.Path}]";

    private static void Write(string message, string trace, LogKind kind)
    {
        if (ToConsole)
        {
            TextWriter writer = kind >= LogKind.Error ? Console.Error : Console.Out;
            writer.WriteLine(kind == LogKind.Exception ? trace : message);
        }
        Memory.Keep(new LogLine(DateTime.Now, message, kind));
        Written?.Invoke(message, trace, kind);
    }
}

/// <summary>Keeps the last lines for whoever asks what happened. Any thread may write.</summary>
internal sealed class LogMemory
{
    public const int Capacity = 50;

    private readonly LogLine[] lines = new LogLine[Capacity];
    private int count;

    public void Keep(in LogLine line)
    {
        lock (lines) lines[count++ % Capacity] = line;
    }

    public LogLine[] Read()
    {
        lock (lines) return [.. Enumerable.Range(Math.Max(0, count - Capacity), Math.Min(count, Capacity)).Select(i => lines[i % Capacity])];
    }
}
