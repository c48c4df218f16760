using System.Globalization;
using HammerHatch.Ui;

namespace HammerHatch.Sdk;

// The list of what the SDK knows about the player.
public sealed partial class KVUIGm
{
    /// <summary>What the strategy's conditions often ask for. Those that are counted cannot be written.</summary>
    private static readonly (string Key, Func<int>? Read)[] m_InfoKeys =
    [
        ("kv_country", null), ("c_lv_times_winning", null), ("c_lv_difficulty", null),
        Portrait(KVDText.SinceVideo), Portrait(KVDText.SinceInterstitial),
        (KVDText.VideoEcpm, KVUInvoke._AdVideoECPM), (KVDText.InterstitialEcpm, KVUInvoke._AdNgsECPM),
        .. new[] { 3, 5, 7, 10, 20, 30 }.Select(static count => Portrait(KVDText.RecentStarts + KVUtil.Text(count))),
        .. new[] { 1, 3, 5, 10 }.Select(static count => Portrait(KVDText.RecentConsumption + KVUtil.Text(count))),
        (KVDText.TestList, null),
    ];

    public void BuildInfoList()
    {
        m_InfoContent!.ClearChildren();
        float y = 8;
        Heading("What the plan asks for");
        KVDUserData data = KVDUserData.GetInstance();
        data.InitAllLvTimesStartPre();
        data.InitAllLvConsumePre();
        foreach ((string key, Func<int>? read) in m_InfoKeys)
        {
            if (read == null) AddField(m_InfoContent, key, y);
            else m_InfoContent.ToolRow(key, key, KVUtil.Text(read()), Left, y, Width, RowHeight);
            y += RowHeight;
        }
        Heading("Values sent last");
        foreach (System.Reflection.FieldInfo field in typeof(SUserAttribute).GetFields())
        {
            AddField(m_InfoContent, field.Name, y);
            y += RowHeight;
        }
        m_InfoContent.Rect.SizeDelta = m_InfoContent.Rect.SizeDelta with { Y = y + 24 };

        void Heading(string text)
        {
            m_InfoContent.ToolGroup(text, Left, y + 12, Width);
            y += 58;
        }
    }

    /// <summary>A value of the record that is stored with each letter. One that does not fit turns red and goes back.</summary>
    private static void AddField(SceneObject content, string name, float y)
    {
        string stored = ValueOf(name);
        ToolField field = content.ToolRowField(name, name, stored, Left, y, Width, RowHeight);
        field.Field.ValueChanged += text =>
        {
            string? result = KVUtil.AmendUserData(name, text);
            field.IsRefused = result == null;
            if (result == null)
            {
                GLog.LogWarning($"=== KVUIGm: {name} does not take '{text}' ===");
                field.Text = stored;
                return;
            }
            GLog.Log($"=== KVUIGm: {name} is {result} ===");
            stored = result;
        };
        // Only now: who writes "0.5" has written "0." on the way, and must not lose his point.
        field.Field.EditEnded += _ => field.Text = stored;
    }

    private static string ValueOf(string name) =>
        Convert.ToString(KVUserFields.Find(name)?.GetValue(KVDUserData.GetInstance()), CultureInfo.InvariantCulture) ?? KVDText.Default;

    private static (string, Func<int>?) Portrait(string key) => (key, () => KVOPSUserPortrait.Instance.GetUserPortraitByInt(key, false));
}
