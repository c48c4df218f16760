/*
 * Puts a report of a failed start on the screen and into a log file. The first call of Show builds
 * one object that outlives scene loads and registers Draw. Each call then composes the message,
 * saves it and lays it out, in that order, because the layout names the log path that saving
 * finds. Draw only reads the finished texts, so a later failure simply replaces them.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Start;

/// <summary>
/// Says that the game could not start, and why, on the screen and in a file. Plain on purpose: it is drawn without pages, drawings
/// and fonts of the game, since each of them may be what failed.
/// </summary>
public sealed class StartupFailureOverlay : Component
{
    public const string LogFileName = "startup_error.log";

    /// <summary>
    /// Closes the message and is also how Write finds the line to highlight, so it has to stay a
    /// single line.
    /// </summary>
    private const string Request = "Please take a screenshot and send it to the developer.";
    private const float LineHeight = 50, TitleSize = 52, TextSize = 28, Width = 940;

    private static readonly Rgba Ground = Rgba.Hex("2E1635"), Panel = Rgba.Hex("4A2C55"), Strong = Rgba.Hex("FFE08A");
    private static StartupFailureOverlay? instance;

    private string logPath = "";
    private PlainText? title, content;

    /// <summary>Where the start failed.</summary>
    public string stage { get; private set; } = "";

    public string message { get; private set; } = "";

    /// <summary>Shows a failure over everything else, until the program is closed.</summary>
    public static void Show(string? failedStage, Exception? exception)
    {
        if (!instance.Exists())
        {
            var thing = new SceneObject("[StartupFailureOverlay]");
            Scenes.KeepAcrossLoads(thing);
            EngineRuntime runtime = EngineRuntime.Current;
            instance = thing.Add<StartupFailureOverlay>();
            // Registered only together with the object, so a second failure does not add a second
            // drawing. Draw looks the instance up on each call and draws nothing once
            // ResetRuntimeState has cleared it.
            runtime.OnPhase(FramePhase.DrawOver, () => Draw(runtime.Picture));
        }
        instance.stage = string.IsNullOrWhiteSpace(failedStage) ? "unknown" : failedStage;
        instance.message = Describe(instance.stage, exception);
        instance.SaveLog(instance.message);
        instance.Write(exception?.ToString() ?? "");
    }

    /// <summary>
    /// The trace, even an empty one, and the request must stay the last two parts, since Write cuts
    /// them off by their length.
    /// </summary>
    private static string Describe(string stage, Exception? exception)
    {
        string width = Environment.Is64BitProcess ? "64" : "32";
        return string.Join('\n',
            "Startup failed",
            "Stage: " + stage,
            "Error: " + (exception?.GetType().Name ?? "Unknown"),
            "Message: " + (exception?.Message ?? "No exception message"),
            $"App: {VersionOf(typeof(StartupFailureOverlay))} / Engine {VersionOf(typeof(EngineRuntime))}",
            $"Device: PC / OS: {RuntimeInformation.OSDescription}",
            string.Create(CultureInfo.InvariantCulture, $"CPU: {RuntimeInformation.ProcessArchitecture} / {Environment.ProcessorCount} x {width}-bit"),
            "GPU: " + Device.Graphics,
            "Graphics API: " + Device.GraphicsInterface,
            exception?.ToString() ?? "",
            Request);
    }

    private static string VersionOf(Type type) => type.Assembly.GetName().Version?.ToString(3) ?? "0";

    /// <summary>
    /// Replaces the file of an earlier failure. The two expected kinds of exception are only
    /// logged, so that the screen still gets its text; if the path itself cannot be had, logPath
    /// keeps its old value.
    /// </summary>
    private void SaveLog(string text)
    {
        try
        {
            // The folder itself may be what failed.
            logPath = DataFolder.File(LogFileName);
            File.WriteAllText(logPath, text);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            GLog.LogError("=== StartupFailureOverlay: 写入启动日志失败 ===\n" + exception);
        }
    }

    /// <summary>
    /// Expects the very trace that Describe put into the message. With an empty trace, 0 + 54 + 1
    /// characters go: the request and the line break before it. The break ahead of the trace stays,
    /// so the log path starts on its own line.
    /// </summary>
    private void Write(string trace)
    {
        title = new PlainText(Width, 80, LineHeight, [new PlainLine("STARTUP ERROR", TitleSize, Strong)]);
        // A long trace must not push what the player needs off the screen.
        string beforeTrace = message[..^(trace.Length + Request.Length + 1)];
        // Traces may carry Windows line endings; made uniform, each line becomes one row without a
        // stray carriage return.
        string[] lines = string.Join('\n', beforeTrace + "Log: " + logPath, Request, "", trace).ReplaceLineEndings("\n").Split('\n');
        content = new PlainText(Width, 1640, LineHeight, [.. lines.Select(line => new PlainLine(line, TextSize, line == Request ? Strong : Rgba.White))]);
    }

    private static void Draw(DrawList list)
    {
        // Write sets the title before the content, so content that is there vouches for the title.
        if (!instance.Exists() || instance.content == null) return;
        Box(list, 0, 0, Screen.Width, Screen.Height, Ground);
        Box(list, 40, 40, 1000, 1840, Panel);
        Put(list, instance.title!, 84, 84);
        Put(list, instance.content, 84, 192);

        static void Box(DrawList list, float x, float y, float width, float height, Rgba color) =>
            list.Add(Picture.White.Id, System.Numerics.Matrix3x2.Identity, x, y, x + width, y + height, Ink.Tint(color));

        static void Put(DrawList list, PlainText text, float x, float y) =>
            list.Add(text.Id, System.Numerics.Matrix3x2.Identity, x, y, x + text.Width, y + text.Height, Ink.Plain);
    }

    internal static void ResetRuntimeState() => instance = null;
}
