/*
 * Counts attempts, consumption and wins by level or by date, and derives from them the sums that
 * the record offers as plain fields. Entries are lists of keyed numbers, changed through Add or
 * LevelOf, which create what is missing. The sums over earlier levels are renewed only by the two
 * InitAll methods, whereas AddLvMainStart and AddLvMainComplete renew their day sums at once.
 * Nothing here writes to storage; that takes a Save.
 */
namespace HammerHatch.Sdk;

// What the player did in which level.
public sealed partial class KVDUserData
{
    /// <summary>Adds the attempts at the last levels up.</summary>
    public void InitAllLvTimesStartPre()
    {
        // The results come in the order of the spans given, so both must be changed together.
        int[] sums = Sums(m_List_LvTimesStartPre, 3, 5, 7, 10, 20, 30);
        (c_lv_times_start_pre3, c_lv_times_start_pre5, c_lv_times_start_pre7) = (sums[0], sums[1], sums[2]);
        (c_lv_times_start_pre10, c_lv_times_start_pre20, c_lv_times_start_pre30) = (sums[3], sums[4], sums[5]);
    }

    /// <summary>The same with what they consumed.</summary>
    public void InitAllLvConsumePre()
    {
        int[] sums = Sums(m_List_LvConsumePre, 1, 3, 5, 10);
        (c_lv_consume_pre1, c_lv_consume_pre3, c_lv_consume_pre5, c_lv_consume_pre10) = (sums[0], sums[1], sums[2], sums[3]);
        // Unlike the sums, this looks at one level only, the highest that was won, and is 0 where
        // nothing was noted for it.
        c_lv_prop_consume = m_List_LvPropConsumePre.Find(entry => entry.key == KVUtil.Text(u_lv_maxComplte))?.value ?? 0;
    }

    public void AddLvTimesStartPre(int level) => Add(m_List_LvTimesStartPre, KVUtil.Text(level), 1);

    public void AddLvConsumePre(int level, int amount) => Add(m_List_LvConsumePre, KVUtil.Text(level), amount);

    public void AddLvPropConsumePre(int level, int amount) => Add(m_List_LvPropConsumePre, KVUtil.Text(level), amount);

    public void AddLvMainStart()
    {
        Add(m_LvMainStartList, KVUtil.Text(KVUTime.GetCurrentDate()), 1);
        GetDayLvStart();
    }

    public void AddLvMainComplete()
    {
        Add(m_LvMainCompleteList, KVUtil.Text(KVUTime.GetCurrentDate()), 1);
        GetDayLvComplete();
    }

    /// <summary>Adds up the main levels begun within 3 and 7 days.</summary>
    public void GetDayLvStart() => (u_lv_times_start_d3, u_lv_times_start_d7) = (SinceDays(m_LvMainStartList, 3), SinceDays(m_LvMainStartList, 7));

    /// <summary>The same with those that were won.</summary>
    public void GetDayLvComplete() => (u_lv_times_complete_d3, u_lv_times_complete_d7) = (SinceDays(m_LvMainCompleteList, 3), SinceDays(m_LvMainCompleteList, 7));

    /// <summary>Counts an attempt at a level, until it is won.</summary>
    /// <returns>Which attempt it is.</returns>
    public int AddLvTimesSuccess(int level, string topic, string mode)
    {
        // Two attempts return 1 and 2; once the level is won, further ones still return 2.
        KVSLevelModel entry = LevelOf(level, topic);
        return entry.won ? entry.value : ++entry.value;
    }

    public void SetlvTimesSuccess(int level, string topic) => LevelOf(level, topic).won = true;

    private KVSLevelModel LevelOf(int level, string topic)
    {
        // The topic is part of the key, so the same level number counts separately in each topic.
        string key = topic + KVDText.KeySeparator + KVUtil.Text(level);
        if (USER_LIST_LV_SUCCESS.Find(entry => entry.key == key) is { } known) return known;
        var added = new KVSLevelModel { key = key };
        USER_LIST_LV_SUCCESS.Add(added);
        return added;
    }

    /// <summary>Sums over so many levels below the highest one that was begun.</summary>
    private int[] Sums(List<KVSKeyIValueModel> entries, params int[] spans)
    {
        int[] sums = new int[spans.Length];
        foreach (KVSKeyIValueModel entry in entries)
        {
            // With 20 as the highest level begun, level 20 gives 0 and is left out, 19 gives 1 and
            // counts in each span, and 16 gives 4, which counts for 5 but not for 3.
            int below = u_lv_maxStart - KVUtil.ParseInt(entry.key);
            for (int i = 0; i < spans.Length; i++)
                if (below >= 1 && below <= spans[i]) sums[i] += entry.value;
        }
        return sums;
    }

    private static int SinceDays(List<KVSKeyIValueModel> entries, int days)
    {
        // Today is one of the days: 3 days on 20300302 begin with 20300228. Year, month and day in
        // that order make the numbers compare like dates, even across the end of a month.
        int first = KVUTime.DateNumber(KVUTime.LocalNow.AddDays(1 - days));
        return entries.Where(entry => KVUtil.ParseInt(entry.key) >= first).Sum(entry => entry.value);
    }

    private static void Add(List<KVSKeyIValueModel> entries, string key, int amount)
    {
        if (entries.Find(entry => entry.key == key) is { } known) known.value += amount;
        else entries.Add(new KVSKeyIValueModel { key = key, value = amount });
    }
}
