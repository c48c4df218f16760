using System.Security.Cryptography;

namespace HammerHatch.Core;

/// <summary>
/// The files of the save: the document, its backup, and copies of what could not be read. Errors of the file system reach the
/// caller.
/// </summary>
public static class ReadWrite
{
    private const int DamagedFilesKept = 10, ReadTries = 5, ReadPauseMilliseconds = 50;
    private static readonly Lock Gate = new();
    private static long lastTicket, writtenTicket;
    private static (string Path, byte[] Content)? lastRead;

    public static string UserDataDir => DataFolder.File("user");

    public static string UserDataPath => Path.Combine(UserDataDir, "userdata.json");

    public static string UserDataBakPath => Path.Combine(UserDataDir, "userdata.bak.json");

    /// <summary>Takes the document as it is now and writes it on a worker thread.</summary>
    public static async Task WriteUserDataAsync(UserData data)
    {
        Write write = Prepare(data);
        await Worker.Run(write.Run);
        GLog.Log("=== ReadWrite: 用户数据保存成功（异步）===");
    }

    /// <summary>Writes the document inside this call.</summary>
    public static void WriteUserData(UserData data)
    {
        Prepare(data).Run();
        GLog.Log("=== ReadWrite: 用户数据保存成功（同步）===");
    }

    /// <summary>
    /// The document of the last save, or else its backup. Null where there is neither. A damaged file is set aside, so that the
    /// next save does not destroy what may be left in it.
    /// </summary>
    public static UserData? ReadUserData()
    {
        lastRead = null;
        if (ReadDocument(UserDataPath, out bool exists) is { } main) return main;
        GLog.LogWarning(exists
            ? "=== ReadWrite: 主存档 JSON 损坏，尝试读取备份 ==="
            : "=== ReadWrite: 主存档不存在，尝试读取备份 ===");

        if (ReadDocument(UserDataBakPath, out exists) is { } backup) return backup;
        if (exists) GLog.LogError("=== ReadWrite: 备份存档 JSON 也已损坏，将使用默认用户数据 ===");
        else GLog.LogWarning("=== ReadWrite: 备份存档不存在，将使用默认用户数据 ===");
        return null;
    }

    /// <summary>The backup beside a save that was read, for what may be missing there; null where there is none, or it is what was read.</summary>
    public static UserData? ReadBackupBeside() =>
        lastRead is { } read && read.Path != UserDataBakPath && File.Exists(UserDataBakPath) ? SaveJson.Read(ReadPatiently(UserDataBakPath, out _), out _) : null;

    /// <summary>Puts a copy of what was read last beside the damaged files, whatever was saved since.</summary>
    public static void KeepReadFile()
    {
        if (lastRead is { } read) SetAside(read.Path, read.Content, (_, copy, _) => File.WriteAllBytes(copy, read.Content));
    }

    /// <summary>Copies the save over its backup, unless it is damaged.</summary>
    public static void BackupUserData()
    {
        // A reset deletes both files; what it deleted must not come back as a backup.
        lock (Gate)
        {
            if (!File.Exists(UserDataPath))
            {
                GLog.LogWarning("=== ReadWrite: 主存档不存在，跳过备份 ===");
                return;
            }
            byte[] content = File.ReadAllBytes(UserDataPath);
            if (SaveJson.Read(content, out _) == null)
            {
                GLog.LogError("=== ReadWrite: 主存档 JSON 损坏，跳过备份以保护现有备份 ===");
                return;
            }
            AtomicFile.Write(UserDataBakPath, content);
        }
        GLog.Log("=== ReadWrite: 存档备份完成 ===");
    }

    /// <summary>Deletes the save with everything beside it. A write that is still on its way is dropped.</summary>
    public static void DeleteUserData()
    {
        lock (Gate)
        {
            writtenTicket = ++lastTicket;
            if (!Directory.Exists(UserDataDir))
            {
                GLog.LogWarning("=== ReadWrite: 存档目录不存在，无需删除 ===");
                return;
            }
            Directory.Delete(UserDataDir, recursive: true);
        }
        GLog.Log("=== ReadWrite: 用户存档已删除 ===");
    }

    private static Write Prepare(UserData data)
    {
        Directory.CreateDirectory(UserDataDir);
        return new Write(Interlocked.Increment(ref lastTicket), UserDataPath, SaveText.Of(data));
    }

    /// <summary>A document on its way to the disk.</summary>
    private sealed record Write(long Ticket, string Path, SaveText Text)
    {
        public void Run()
        {
            ReadOnlySpan<byte> file = Text.LayOut();
            lock (Gate)
            {
                // A save made later may have been written first; it must not be replaced by this older one.
                if (Ticket >= writtenTicket)
                {
                    AtomicFile.Write(Path, file);
                    writtenTicket = Ticket;
                }
            }
            Text.Release();
        }
    }

    private static UserData? ReadDocument(string path, out bool exists)
    {
        exists = File.Exists(path);
        if (!exists) return null;
        byte[] content = ReadPatiently(path, out string fault);
        if (fault.Length == 0 && SaveJson.Read(content, out fault) is { } data)
        {
            lastRead = (path, content);
            return data;
        }
        GLog.LogWarning($"=== ReadWrite: 存档损坏 [{path}]: {fault} ===");
        SetAside(path, content, File.Move);
        return null;
    }

    /// <summary>A scanner or a backup may hold the file for a moment. One that cannot be read at all is as good as damaged.</summary>
    private static byte[] ReadPatiently(string path, out string fault)
    {
        fault = "";
        for (int tries = 1; ; tries++)
        {
            try { return File.ReadAllBytes(path); }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                if (tries == ReadTries)
                {
                    fault = exception.Message;
                    return BitConverter.GetBytes(File.GetLastWriteTimeUtc(path).Ticks); // tells such files apart
                }
                SpinWait.SpinUntil(static () => false, ReadPauseMilliseconds);
            }
        }
    }

    /// <summary>One file for each content, so that repeated starts do not pile up copies.</summary>
    private static void SetAside(string path, byte[] content, Action<string, string, bool> transfer)
    {
        try
        {
            string name = $"damaged-{Convert.ToHexStringLower(SHA256.HashData(content).AsSpan(0, 4))}.json";
            transfer(path, Path.Combine(UserDataDir, name), true);
            GLog.LogWarning($"=== ReadWrite: 无法读取的存档已另存为 [{name}] ===");
            foreach (string old in Directory.GetFiles(UserDataDir, "damaged-*.json").OrderByDescending(File.GetLastWriteTimeUtc).Skip(DamagedFilesKept))
                File.Delete(old);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            GLog.LogError($"=== ReadWrite: 无法另存损坏的存档 [{path}]: {exception.Message} ===");
        }
    }
}
