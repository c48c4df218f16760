using HammerHatch.Core;

namespace HammerHatch.Home;

/// <summary>Marks what is worth a look. It marks nothing yet.</summary>
public sealed partial class RedDotSystem : Singleton<RedDotSystem>
{
    public void Init()
    {
    }
}

/// <summary>The features' door to the marks.</summary>
public static partial class RedDotControl
{
    /// <summary>Says when a mark shows, until the answer is disposed.</summary>
    public static IDisposable RegisterCondition(string key, Func<bool> condition) => new Registration();

    /// <summary>Asks a mark's condition again.</summary>
    public static void Refresh(string key)
    {
    }

    private sealed class Registration : IDisposable
    {
        public void Dispose()
        {
        }
    }
}
