namespace HammerHatch.Engine.Runtime;

/// <summary>
/// Files that are always whole: whoever reads one finds the old content or the new one, also after a crash or a power cut in the
/// middle of writing. May be used from any thread; writers wait for each other.
/// </summary>
public static class AtomicFile
{
    private static readonly Lock Gate = new();

    /// <summary>Writes beside the file, under its name with ".tmp", and replaces it in one step. The folder must exist.</summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        lock (Gate)
        {
            string temporary = path + ".tmp";
            using (var stream = new FileStream(temporary, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0))
            {
                stream.Write(content);
                // Without this a power cut may leave the new name on an empty file.
                stream.Flush(flushToDisk: true);
            }
            File.Move(temporary, path, overwrite: true);
        }
    }
}
