namespace HammerHatch.Sdk;

public delegate void onBoolCallback(bool result);

public delegate void onStrCallback(string result);

public delegate void onAdCallback(KVResultAdType result);

public delegate void onIAPCallback(KVResultIapType result);

/// <summary>Hears answers and notices of the native part.</summary>
public delegate void KVCallbackHandle(string payload);

/// <summary>What came of an advertisement.</summary>
public enum KVResultAdType { unknown = 0, noAds = 1, fail = 2, success = 3 }

/// <summary>What came of a purchase.</summary>
public enum KVResultIapType { completed = 0, pending = 1, canceled = 2, failed = 3, error = 4 }

/// <summary>Builds that the publisher makes.</summary>
public enum KVCPlatform { tiktok = 0, android_max, ios_max, amazon, dt, rustore, weixin, douyin, windows }

/// <summary>A text by key, as the record keeps it.</summary>
public sealed class KVSKeySValueModel
{
    public string key = "", value = "";
}

/// <summary>A number by key, as the record keeps it.</summary>
public sealed class KVSKeyIValueModel
{
    public string key = "";
    public int value;
}

/// <summary>
/// Values by key: parameters of an event, or a request. A key that is there already raises an error. Once handed on it must not be
/// changed: it is turned into text only when it is sent.
/// </summary>
public sealed class KVTable() : Dictionary<string, object?>(StringComparer.Ordinal)
{
    public KVTable(IEnumerable<KeyValuePair<string, object?>> entries) : this()
    {
        foreach ((string key, object? value) in entries) Add(key, value);
    }

    /// <summary>Adds a value unless it is empty.</summary>
    public void AddText(string key, string? value)
    {
        if (!string.IsNullOrEmpty(value)) Add(key, value);
    }
}
