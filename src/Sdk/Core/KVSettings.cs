namespace HammerHatch.Sdk;

/// <summary>The publisher's settings for this game, read from content/sdk/settings.json. All blank: nothing leaves the machine.</summary>
public sealed class KVSettings
{
    /// <summary>In Dev, a stand-in answers for the native part. Never in Release.</summary>
    public bool simulator;

    /// <summary>Unlocks the strategy document. It keeps the file from being read in passing and protects nothing.</summary>
    public string strategyKey = "";

    public string cloudKeys = "";
    public KVTimeServers timeServers = new();
    public KVPlugin plugin = new();
    public KVMiniGameAnalytics miniGameAnalytics = new();
}

/// <summary>Who is asked for the true time.</summary>
public sealed class KVTimeServers
{
    /// <summary>Web addresses; the date of any answer counts.</summary>
    public List<string> https = [];

    /// <summary>"host" or "host:port".</summary>
    public List<string> sntp = [];
}

/// <summary>An assembly beside the program that talks to a service instead of the native part.</summary>
public sealed class KVPlugin
{
    public bool firebase;

    /// <summary>File name without folder; blank for none.</summary>
    public string assembly = "";
}

public sealed class KVMiniGameAnalytics
{
    public string version = "";
    public KVMiniGameAddresses tiktok = new(), others = new();
}

public sealed class KVMiniGameAddresses
{
    public string requestUrl = "", regUrl = "", fidUrl = "";
}
