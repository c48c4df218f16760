namespace HammerHatch.Sdk;

// Lists that others keep in the record, and the joined texts that events report of them.
public sealed partial class KVDUserData
{
    /// <summary>The first window of a group, or of one item in it.</summary>
    public KVOPSLoopModel? GetEffectiveTime(string group, string? id = null) =>
        m_List_EffectiveTime.Find(window => window.group.Length > 0 && window.group == group && (id == null || window.id == id));

    public void RemoveEffectiveTime(string group)
    {
        if (GetEffectiveTime(group) is { } window) m_List_EffectiveTime.Remove(window);
    }

    public void AddABTest(string id, string variant)
    {
        m_ABTestTagList.Add(new KVSKeySValueModel { key = id, value = variant });
        u_testlist = string.Join(KVDText.Separator, m_ABTestTagList.Select(test => test.value));
    }

    public void AddEventUploadOnce(string key, int value) => m_EventUploadOnceDics[key] = value;

    public void AddEventUploadOnceDay(string key, int value) => m_EventUploadOnceDayDics[key] = value;

    /// <summary>Adds to one of the two list attributes what it does not hold yet.</summary>
    public void AddListByUserAttribute(string name, string value)
    {
        if (ListOf(name) is not { } list || value.Length == 0 || list.Contains(value)) return;
        list.Add(value);
        JoinLists();
    }

    public void AddRandomListByUserAttribute(string name, string value) => AddListByUserAttribute(name, KVUtil.GetRandomStr(value));

    public void RemoveListByUserAttribute(string name, string value)
    {
        if (ListOf(name)?.Remove(value) == true) JoinLists();
    }

    /// <summary>Leaves nothing in the list but the value, if there is one.</summary>
    public void RemoveAllListByUserAttribute(string name, string value)
    {
        if (ListOf(name) is not { } list) return;
        list.Clear();
        if (value.Length > 0) list.Add(value);
        JoinLists();
    }

    /// <summary>Notes how much of a resource the player has.</summary>
    public void SetResList(string type, int stock)
    {
        if (Find(m_List_ResStock, type)?.value == KVUtil.Text(stock)) return;
        Set(m_List_ResStock, type, KVUtil.Text(stock));
        u_res_list = KVUtil.GetJsonByHashtable(new KVTable(m_List_ResStock.Select(entry => KeyValuePair.Create<string, object?>(entry.key, entry.value))));
    }

    public void AddResLastCount(string key, int value)
    {
        if (key.Length > 0) m_ResLastCountDics[key] = value;
    }

    public void SetParams(string key, string value) => Set(m_List_Params, key, value);

    public string GetParams(string key, string fallback) => Find(m_List_Params, key)?.value ?? fallback;

    public void RemoveParams(string key) => m_List_Params.RemoveAll(entry => entry.key == key);

    /// <summary>Takes out what was noted when the purchase of a product began.</summary>
    public string[] GetIapBuyList(string product)
    {
        if (Find(m_List_IapBuy, product) is not { } entry) return [];
        m_List_IapBuy.Remove(entry);
        return entry.value.Split('|');
    }

    public void SetIapBuy(string product, string parameter) => Set(m_List_IapBuy, product, parameter);

    /// <param name="first">When it fires, in the device's seconds since 1970.</param>
    /// <param name="repeat">Seconds between its repetitions; 0 for once.</param>
    public void AddPush(int id, long first, long repeat) => Set(m_List_Push, KVUtil.Text(id), KVUtil.Text(first) + "&" + KVUtil.Text(repeat));

    /// <returns>Both numbers; null where the push is not scheduled.</returns>
    public string[]? GetPush(int id) => Find(m_List_Push, KVUtil.Text(id))?.value.Split('&');

    public void RemovePush(int id) => m_List_Push.RemoveAll(entry => entry.key == KVUtil.Text(id));

    internal static KVSKeySValueModel? Find(List<KVSKeySValueModel> entries, string key) => entries.Find(entry => entry.key == key);

    internal static void Set(List<KVSKeySValueModel> entries, string key, string value)
    {
        if (Find(entries, key) is { } known) known.value = value;
        else entries.Add(new KVSKeySValueModel { key = key, value = value });
    }

    private List<string>? ListOf(string name) => name switch
    {
        KVDText.TagList => m_UTagList,
        KVDText.TestList => m_UAbTestList,
        _ => null,
    };

    private void JoinLists() => (u_tag_list, u_abtest_list) = (string.Join(KVDText.Separator, m_UTagList), string.Join(KVDText.Separator, m_UAbTestList));
}
