using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>Hears how sharing goes.</summary>
public interface IDeepLink
{
    void Share(bool isSuccess);

    /// <param name="users">Everybody who installed the game by the player's link.</param>
    void A_TaskComplete_Instance(List<string> users);

    /// <param name="users">Everybody who came so far in a level.</param>
    void A_TaskComplete_Level(List<string> users);
}

public sealed class KVDLGetTaskStatus
{
    public string code = "", task_id = "";
    public KVDLGetTaskStatusConfig config = new();
}

public sealed class KVDLGetTaskStatusConfig
{
    public List<string> cpt_users = [];
}

public sealed class KVStorageUsersList
{
    public List<KVStorageUsers> list = [];
}

public sealed class KVStorageUsers
{
    public string task_id = "";
    public List<string> cpt_users = [];
}

/// <summary>Shares texts and links, and remembers who did what a shared link asked for.</summary>
public sealed class KVDeepLink : KVSingleton<KVDeepLink>
{
    private IDeepLink? listener;

    public KVDeepLink() => KorvoSDK.CallBack += OnNativeCallback;

    /// <summary>Writes what is stored to the log after each change.</summary>
    public bool isTest { get; set; }

    /// <summary>Ids of the two tasks that the game knows.</summary>
    public string TASK_INSTALL { get; set; } = KVDText.Default;

    /// <inheritdoc cref="TASK_INSTALL"/>
    public string TASK_LEVEL { get; set; } = KVDText.Default;

    public void setListener(IDeepLink? heard) => listener = heard;

    public static void Share(string text) => KVUInvoke.Send(0x204, new KVTable { { KVDText.ShareText, text }, { KVDText.ShareTitle, KVDText.Default } });

    public static void DLShare(string text, string url, string task) =>
        KVUInvoke.Send(0x1602, new KVTable { { KVDText.ShareText, text }, { KVDText.ShareUrl, url }, { KVDText.ShareTask, task } });

    /// <summary>Forgets users whose deed was rewarded.</summary>
    public void A_UpdateCompleteUser(string task, IEnumerable<string> users)
    {
        KVStorageUsersList stored = Read();
        if (stored.list.Find(entry => entry.task_id == task) is not { } known) return;
        foreach (string user in users) known.cpt_users.Remove(user);
        Write(stored);
    }

    public void OnNativeCallback(int code, string payload)
    {
        if (code == 0x204) listener?.Share(payload == KVDText.Yes);
        else if (code == 0x1603 && KVJson.Read<KVDLGetTaskStatus>(payload) is { code: KVDText.TaskDone } status) AddCompleteUsers(status.task_id, status.config.cpt_users);
    }

    public void AddCompleteUsers(string task, IEnumerable<string> users)
    {
        KVStorageUsersList stored = Read();
        if (stored.list.Find(entry => entry.task_id == task) is not { } known) stored.list.Add(known = new KVStorageUsers { task_id = task });
        known.cpt_users.AddRange(users.Except(known.cpt_users).ToArray());
        Write(stored);
        if (task == TASK_INSTALL) listener?.A_TaskComplete_Instance(known.cpt_users);
        else if (task == TASK_LEVEL) listener?.A_TaskComplete_Level(known.cpt_users);
    }

    private static KVStorageUsersList Read() => KVJson.Read<KVStorageUsersList>(KVStorage.GetString(KVDText.ShareUsers)) ?? new KVStorageUsersList();

    private void Write(KVStorageUsersList stored)
    {
        string json = KVJson.Write(stored);
        KVStorage.SetString(KVDText.ShareUsers, json);
        if (isTest) KVLog.Log_DeepLink(json);
    }
}
