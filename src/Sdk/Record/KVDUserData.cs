namespace HammerHatch.Sdk;

/// <summary>What the SDK knows about the player, stored beside the game's own save. Its fields are asked for by name everywhere.</summary>
public sealed partial class KVDUserData
{
    private static KVDUserData? instance;
    private static int session = -1;

    /// <summary>The one record, read from storage when it is first asked for.</summary>
    public static KVDUserData GetInstance()
    {
        if (instance != null && session == KVSession.Number) return instance;
        (session, instance) = (KVSession.Number, null);
        SetData("");
        return instance!;
    }

    /// <summary>Takes a record over, or the stored one for an empty text. One that cannot be read changes nothing; the stored one is then kept aside.</summary>
    public static void SetData(string? text)
    {
        bool isStored = string.IsNullOrEmpty(text);
        if (isStored) text = KVStorage.GetString(KVDText.UserRecord);
        if (KVJson.Read<KVDUserData>(text) is { } read)
        {
            read.Unpack();
            (session, instance) = (KVSession.Number, read);
            return;
        }
        if (isStored && !string.IsNullOrEmpty(text))
        {
            KVStorage.SetString(KVDText.UserRecord + KVDText.BadRecord, text);
            KVLog.Log_Error("the stored user record cannot be read and is kept aside");
        }
        if (instance != null && session == KVSession.Number) return;
        (session, instance) = (KVSession.Number, new KVDUserData { kv_event_version = KVDDataMigration.Newest });
    }

    /// <summary>Writes the record to the disk.</summary>
    public void Save()
    {
        Pack();
        KVStorage.SetString(KVDText.UserRecord, KVJson.Write(this));
        Preferences.Save();
    }

    private void Pack()
    {
        m_Dic_ShowTimesList = Pairs(m_Dic_ShowTimes);
        m_EventUploadOnce = Pairs(m_EventUploadOnceDics);
        m_EventUploadOnceDay = Pairs(m_EventUploadOnceDayDics);
        m_DynamicUserPropertyDicsList = Pairs(m_DynamicUserPropertyDics);
        userPropertyDicList = Pairs(userPropertyDic);
        m_ResLastCountDicsList = Pairs(m_ResLastCountDics);
    }

    private void Unpack()
    {
        m_Dic_ShowTimes = Map(m_Dic_ShowTimesList);
        m_EventUploadOnceDics = Map(m_EventUploadOnce);
        m_EventUploadOnceDayDics = Map(m_EventUploadOnceDay);
        m_DynamicUserPropertyDics = Map(m_DynamicUserPropertyDicsList);
        userPropertyDic = Map(userPropertyDicList);
        m_ResLastCountDics = Map(m_ResLastCountDicsList);
    }

    private static List<KVSKeyIValueModel> Pairs(Dictionary<string, int> map) => [.. map.Select(pair => new KVSKeyIValueModel { key = pair.Key, value = pair.Value })];

    private static Dictionary<string, int> Map(List<KVSKeyIValueModel> pairs)
    {
        var map = new Dictionary<string, int>(StringComparer.Ordinal);
        foreach (KVSKeyIValueModel pair in pairs) map[pair.key] = pair.value;
        return map;
    }
}
