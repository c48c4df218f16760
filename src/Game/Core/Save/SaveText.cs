using System.Buffers;
using System.Text.Json;

namespace HammerHatch.Core;

/// <summary>
/// A save on its way to the disk. A long game's is large, so the buffers are used again: fresh ones for each save would make the
/// frames stutter.
/// </summary>
internal sealed class SaveText
{
    private static readonly JsonWriterOptions Indented = new() { Indented = true, NewLine = "\n", Encoder = SaveJson.Options.Encoder, SkipValidation = true };
    private static SaveText? spare;
    private readonly ArrayBufferWriter<byte> snapshot = new(), file = new();

    /// <summary>
    /// Takes the document as it is now, in the shortest form: the main thread's share of a save. What is made of it later no longer
    /// looks at the document.
    /// </summary>
    public static SaveText Of(UserData data)
    {
        SaveText text = Interlocked.Exchange(ref spare, null) ?? new SaveText();
        SaveJson.Write(data, text.snapshot);
        return text;
    }

    /// <summary>The content of the save file: indented, with a byte-order mark.</summary>
    public ReadOnlySpan<byte> LayOut()
    {
        file.ResetWrittenCount();
        file.Write(SaveJson.Mark);
        using (JsonDocument document = JsonDocument.Parse(snapshot.WrittenMemory))
        using (var writer = new Utf8JsonWriter(file, Indented))
            document.WriteTo(writer);
        return file.WrittenSpan;
    }

    /// <summary>Gives the buffers to the next save.</summary>
    public void Release() => spare = this;
}
