/*
 * Sends a read or write to the mini-game container's store if there is one at that moment, else to
 * the preferences. The choice is made anew on each call, and nothing here copies values between
 * the two. A value written to one is therefore not looked up in the other if the store comes or
 * goes in between.
 */
namespace HammerHatch.Sdk;

/// <summary>Small values by key that outlive the program: in the mini-game container that the game runs in, else in the preferences.</summary>
public static class KVStorage
{
    public static int GetInt(string key, int fallback = 0) => KVContainers.Store is { } store ? store.GetInt(key, fallback) : Preferences.GetInt(key, fallback);

    public static float GetFloat(string key, float fallback = 0) => KVContainers.Store is { } store ? store.GetFloat(key, fallback) : Preferences.GetFloat(key, fallback);

    public static string GetString(string key, string fallback = KVDText.Default) =>
        KVContainers.Store is { } store ? store.GetString(key, fallback) : Preferences.GetString(key, fallback);

    public static void SetInt(string key, int value)
    {
        // A null or empty key drops the write without notice, so the caller cannot tell; the reads
        // hand such a key on.
        if (string.IsNullOrEmpty(key)) return;
        if (KVContainers.Store is { } store) store.SetInt(key, value);
        else Preferences.SetInt(key, value);
    }

    public static void SetFloat(string key, float value)
    {
        if (string.IsNullOrEmpty(key)) return;
        if (KVContainers.Store is { } store) store.SetFloat(key, value);
        else Preferences.SetFloat(key, value);
    }

    public static void SetString(string key, string value)
    {
        if (string.IsNullOrEmpty(key)) return;
        if (KVContainers.Store is { } store) store.SetString(key, value);
        else Preferences.SetString(key, value);
    }
}
