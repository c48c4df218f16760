using System.Globalization;
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>Decides whether the terms of a condition hold: for an event, or for the player as he is.</summary>
public sealed class KVOPSCondition : KVSingleton<KVOPSCondition>
{
    private readonly Dictionary<string, int> m_OnlineRefCache = new(StringComparer.Ordinal);

    /// <summary>What the last reference to the online configuration gave.</summary>
    private float m_OnlineNumber;

    private string m_OnlineText = KVDText.Default;

    /// <param name="condition">An empty one holds.</param>
    /// <param name="table">The event's parameters; null where there is no event.</param>
    public bool AnalyzingCondition(string? condition, KVTable? table) => AnalyzingCondition(KVUtil.Instance.ParseMathDic(condition), table);

    /// <inheritdoc cref="AnalyzingCondition(string?, KVTable?)"/>
    public bool AnalyzingCondition(IReadOnlyList<KVOMathModel> terms, KVTable? table)
    {
        foreach (KVOMathModel term in terms)
        {
            (double number, string? text) = ValueOf(term.KEY, table);
            if (CompareTerm(term.KEY, term, number, text)) continue;
            if (KVLog.IsLog(KVLog.LogChannel.Strategy_1))
            {
                string online = !IsOnLineP(term.VALUE) ? "" : m_OnlineText.Length > 0 ? $" (online {m_OnlineText})" : string.Create(CultureInfo.InvariantCulture, $" (online {m_OnlineNumber})");
                KVLog.Log_Strategy_1(term.KEY, " ", term.SYMBOL, " ", term.VALUE, online, " does not hold for ", text ?? number.ToString(CultureInfo.InvariantCulture));
            }
            return false;
        }
        return true;
    }

    public bool CompareTerm(string key, KVOMathModel term, double number, string? text)
    {
        bool isOnline = InitOnLineP(term.VALUE);
        // Single precision, as the numbers of the documents were always meant.
        double Right() => isOnline ? m_OnlineNumber : KVUtil.ParseIntFloat(term.VALUE);
        return term.SYMBOL switch
        {
            KVDText.Greater => number > Right(),
            KVDText.Less => number < Right(),
            KVDText.GreaterOrEqual => number >= Right(),
            KVDText.LessOrEqual => number <= Right(),
            KVDText.LastDigit => GetCompareResult_Surplus(key, number, term),
            KVDText.Equal => text != null ? GetCompareResult_Equal(key, text, term) : GetCompareResult_Equal(key, number, term),
            KVDText.NotEqual => text != null ? GetCompareResult_NotEqual(key, text, term) : GetCompareResult_NotEqual(key, number, term),
            KVDText.Contains => !string.IsNullOrEmpty(text) && text.Contains(term.VALUE, StringComparison.Ordinal),
            KVDText.NotContains => string.IsNullOrEmpty(text) || !text.Contains(term.VALUE, StringComparison.Ordinal),
            _ => true,
        };
    }

    /// <summary>Whether the last digit is one of the alternatives.</summary>
    public bool GetCompareResult_Surplus(string key, double number, KVOMathModel term) =>
        term.VALUE.Length > 0 && term.GetValueStrs().Any(value => number % 10 == (IsOnLineP(value) ? (int)m_OnlineNumber : KVUtil.ParseInt(value)));

    public bool GetCompareResult_Equal(string key, double number, KVOMathModel term)
    {
        if (term.VALUE.Length == 0) return false;
        // The roll is from 1 to 100, so that a term holds with its number's chance.
        if (key == KVDText.Roll) return number <= KVUtil.ParseInt(term.GetValueStrs()[0]);
        return IsSpecial(key, term, out bool holds) ? holds : term.GetValueStrs().Any(value => number == NumberOf(value));
    }

    public bool GetCompareResult_Equal(string key, string text, KVOMathModel term) =>
        term.VALUE.Length > 0 && (IsSpecial(key, term, out bool holds) ? holds : term.GetValueStrs().Any(value => text == TextOf(value)));

    public bool GetCompareResult_NotEqual(string key, double number, KVOMathModel term) =>
        term.VALUE.Length > 0 && (IsSpecial(key, term, out bool holds) ? !holds : term.GetValueStrs().All(value => number != NumberOf(value)));

    public bool GetCompareResult_NotEqual(string key, string text, KVOMathModel term) =>
        term.VALUE.Length > 0 && (IsSpecial(key, term, out bool holds) ? !holds : term.GetValueStrs().All(value => text != TextOf(value)));

    /// <summary>Whether a value stands for one of the online configuration: "@online_int_5_key".</summary>
    public bool IsOnLineP(string value)
    {
        if (m_OnlineRefCache.TryGetValue(value, out int known)) return known == 1;
        bool isReference = value.StartsWith(KVDText.Online, StringComparison.Ordinal);
        m_OnlineRefCache[value] = isReference ? 1 : 0;
        return isReference;
    }

    /// <summary>The same, and asks for the value.</summary>
    public bool InitOnLineP(string value)
    {
        if (!IsOnLineP(value)) return false;
        string[] parts = value.Split('_', 4);
        if (parts.Length < 4) return true;
        string source = KorvoSDK.UTGetOnlineConfig(parts[3]);
        if (source.Length == 0) source = parts[2];
        switch (parts[1])
        {
            case KVDText.OnlineInt or KVDText.OnlineLong: m_OnlineNumber = KVUtil.ParseInt(source); break;
            case KVDText.OnlineFloat or KVDText.OnlineDouble: m_OnlineNumber = KVUtil.ParseFloat(source); break;
            case KVDText.OnlineText: m_OnlineText = source; break;
        }
        return true;
    }

    /// <summary>Whether the player has a variant: "test:variant".</summary>
    public static bool HasABTestTag(string text) => KVDUserData.GetInstance().m_ABTestTagList.Exists(test => test.key + KVDText.TestPair + test.value == text);

    /// <summary>A value of the event or the player as text, for parameters that are passed on.</summary>
    public static string? GetConditionValue(string key, KVTable? table)
    {
        if (key.Length == 0) return KVDText.Default;
        if (table != null && table.TryGetValue(key, out object? value) && value is string or int or float or double
            && Convert.ToString(value, CultureInfo.InvariantCulture) is { Length: > 0 } given) return given;
        (double number, string? text) = ValueOf(key, null);
        return number != 0 ? number.ToString(CultureInfo.InvariantCulture) : text;
    }

    private static (double Number, string? Text) ValueOf(string key, KVTable? table)
    {
        if (table != null && table.TryGetValue(key, out object? value))
        {
            return value switch
            {
                string text => (0, text),
                int number => (number, null),
                float number => (number, null),
                double number => (number, null),
                _ => (0, null),
            };
        }
        KVOPSUserPortrait portrait = KVOPSUserPortrait.Instance;
        double whole = portrait.GetUserPortraitByInt(key, false);
        if (whole == 0) whole = portrait.GetUserPortraitByFloat(key, false);
        return (whole, whole == 0 ? portrait.GetUserPortraitByStr(key) : null);
    }

    /// <summary>Keys that ask for something else than a value.</summary>
    private static bool IsSpecial(string key, KVOMathModel term, out bool holds)
    {
        holds = key switch
        {
            KVDText.Tags => term.GetValueStrs().Any(KVOPersona.IsContainsTag),
            KVDText.Installed => term.GetValueStrs().Any(KorvoSDK.UTGetAppInstall),
            KVDText.Tests => HasABTestTag(term.GetValueStrs()[0]),
            _ => false,
        };
        return key is KVDText.Tags or KVDText.Installed or KVDText.Tests;
    }

    private double NumberOf(string value) => IsOnLineP(value) ? m_OnlineNumber : KVUtil.ParseInt(value);

    private string TextOf(string value) => IsOnLineP(value) ? m_OnlineText : value;
}

/// <summary>Decides whether a row of a node is for the request that the game makes.</summary>
public sealed class KVOPSNodeParams : KVSingleton<KVOPSNodeParams>
{
    /// <param name="wanted">What the game passes with its request.</param>
    /// <param name="accepted">The row's terms: each must list it.</param>
    public static bool AnalyzingNodeParams(string wanted, string accepted) =>
        wanted.Length == 0 ? accepted.Length == 0 : KVUtil.Instance.ParseMathDic(accepted).All(term => GetCompareResult_Equal(wanted, term.VALUE));

    public static bool GetCompareResult_Equal(string wanted, string value) => value.Length > 0 && value.Split('|').Contains(wanted);
}
