using System.Globalization;
using System.Text;

namespace HammerHatch.Platform;

/// <summary>Records that wait in a folder until they are delivered, the oldest first. They survive the program.</summary>
internal sealed class VeloSpool
{
    private static readonly UTF8Encoding WithMark = new(encoderShouldEmitUTF8Identifier: true);

    private readonly List<string> paths;
    private readonly string folder, prefix;
    private readonly int most;
    private readonly Action<string, Exception> complain;

    /// <param name="name">The folder, below that of all data.</param>
    /// <param name="prefix">Begins the names of its files.</param>
    /// <param name="most">More than that never wait: the oldest go.</param>
    /// <param name="complain">Hears what could not be done.</param>
    public VeloSpool(string name, string prefix, int most, Action<string, Exception> complain)
    {
        (this.prefix, this.most, this.complain) = (prefix, most, complain);
        folder = Directory.CreateDirectory(DataFolder.File(name)).FullName;
        paths = [.. Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal)];
        Trim();
    }

    public int Count => paths.Count;

    public string PathOf(string file) => Path.Combine(folder, file);

    /// <returns>Whether it is kept.</returns>
    public bool Add(string id, string json)
    {
        string path = PathOf(string.Create(CultureInfo.InvariantCulture, $"{prefix}{VelomireRuntime.UtcNow().Ticks}_{id}.json"));
        if (!Try("本地保存失败", () => AtomicFile.Write(path, Bytes(json)))) return false;
        paths.Add(path);
        Trim();
        return true;
    }

    /// <summary>The oldest records with their bytes. One that cannot be read is set aside, so that it does not hold up all others.</summary>
    public List<(string Path, byte[] Bytes)> Oldest(int count)
    {
        var found = new List<(string, byte[])>();
        foreach (string path in paths.Take(count).ToArray())
        {
            byte[] bytes = [];
            if (File.Exists(path) && Try("读取待上传文件失败", () => bytes = File.ReadAllBytes(path))) found.Add((path, bytes));
            else paths.Remove(path);
        }
        return found;
    }

    /// <summary>Deletes exactly these: others may have come or gone while they were under way.</summary>
    public void Remove(IEnumerable<string> delivered)
    {
        foreach (string path in delivered)
        {
            paths.Remove(path);
            Try("删除已上传文件失败", () => File.Delete(path));
        }
    }

    public static byte[] Bytes(string text) => [.. WithMark.GetPreamble(), .. WithMark.GetBytes(text)];

    public static string TextOf(byte[] bytes) => Encoding.UTF8.GetString(bytes).TrimStart('\ufeff');

    private void Trim()
    {
        if (paths.Count > most) Remove(paths.Take(paths.Count - most).ToArray());
    }

    private bool Try(string what, Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            complain(what, exception);
            return false;
        }
    }
}

/// <summary>
/// A small record of what is going on, to be found again if the program dies. It is written beside the frame loop; the newest wins,
/// whichever comes to the disk first.
/// </summary>
internal sealed class VeloState(string path, Action<string, Exception> complain)
{
    private readonly Lock gate = new();
    private int newest;

    public void Write(string json)
    {
        int number = Interlocked.Increment(ref newest);
        byte[] bytes = VeloSpool.Bytes(json);
        Worker.Run(() => Change(number, () => AtomicFile.Write(path, bytes))).Forget();
    }

    public void Delete() => Change(Interlocked.Increment(ref newest), () => File.Delete(path));

    /// <returns>Null where there is none.</returns>
    public T? Read<T>() where T : class
    {
        try { return File.Exists(path) ? VelomireRuntime.Read<T>(VeloSpool.TextOf(File.ReadAllBytes(path))) : null; }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            complain("读取状态失败", exception);
            return null;
        }
    }

    private bool Change(int number, Action change)
    {
        lock (gate)
        {
            if (number < Volatile.Read(ref newest)) return false;
            try { change(); }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException) { complain("保存状态失败", exception); }
            return true;
        }
    }
}
