using HammerHatch.Engine.Assets;

namespace HammerHatch.Core;

/// <summary>
/// What is wrong with a table is said where it is found, once for the log and once in English for whoever writes the tables and
/// has it checked.
/// </summary>
public static class Faults
{
    private static readonly AsyncLocal<Action<DataAsset, string>?> reader = new();

    /// <summary>The words for whoever asks.</summary>
    public static string Fault(string text, string english) => reader.Value == null ? text : english;

    /// <summary>Until disposed, this flow of work finds faults in English, and hears those that would only reach the log.</summary>
    public static IDisposable ReadInEnglish(Action<DataAsset, string> hear)
    {
        Action<DataAsset, string>? before = reader.Value;
        reader.Value = hear;
        return new Reading(before);
    }

    /// <summary>A fault that the game can start with: it leaves out what is wrong.</summary>
    public static void Report(DataAsset row, string text)
    {
        if (reader.Value is { } hear) hear(row, text);
        else GLog.LogError(text);
    }

    /// <summary>A fault with which the game does not start.</summary>
    public static InvalidOperationException Stop(DataAsset row, string text) => new(text) { Data = { [nameof(DataAsset)] = row } };

    private sealed class Reading(Action<DataAsset, string>? before) : IDisposable
    {
        public void Dispose() => reader.Value = before;
    }
}
