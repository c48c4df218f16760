using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace HammerHatch.Sdk;

/// <summary>Tolerant parsers, draws and other small tools of the whole SDK.</summary>
public sealed partial class KVUtil : KVSingleton<KVUtil>
{
    /// <summary>There is no editor here, so none of its shortcuts.</summary>
    public static bool IsEditor() => false;

    /// <summary>The text, or a placeholder for an empty one.</summary>
    public static string GetNull(string? text) => string.IsNullOrEmpty(text) ? KVDText.Placeholder : text;

    public static int ParseInt(string? text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : 0;

    public static long ParseLong(string? text)
    {
        if (long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long value)) return value;
        KVLog.Log_Warning("no whole number: ", text);
        return 0;
    }

    /// <summary>"NaN" and numbers beyond all bounds count as 0 in every parser: one of them would spoil a sum for good.</summary>
    public static float ParseFloat(string? text)
    {
        if (IsFloat(text, out float value)) return value;
        KVLog.Log_Warning("no number: ", text);
        return 0;
    }

    public static double ParseDouble(string? text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double value) && double.IsFinite(value) ? value : 0;

    /// <summary>A whole number if it is one, else a broken one.</summary>
    public static float ParseIntFloat(string? text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : ParseFloat(text);

    /// <summary>A number cut off after some decimals, towards 0.</summary>
    public static float GetFloatToTruncateString(string? text, int decimals)
    {
        // In tenths, as it is written: 0.018 has no exact half, and would lose its last digit.
        double value = ParseDouble(text);
        return Math.Abs(value) < 1e9 ? (float)Math.Round((decimal)value, decimals, MidpointRounding.ToZero) : (float)value;
    }

    public static bool IsFloat(string? text, out float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value) && float.IsFinite(value);

    public static string Text(long value) => value.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Draws a key by weight: each has the chance of its weight among all. Negative weights and those that are no whole numbers
    /// count as 0.
    /// </summary>
    /// <returns>The default text where nothing can be drawn.</returns>
    public static string getWeightItem(IReadOnlyDictionary<string, string>? weights)
    {
        if (weights == null) return KVDText.Default;
        long sum = 0;
        foreach ((string key, string weight) in weights) sum += WeightOf(key, weight);
        if (sum <= 0) return KVDText.Default;
        long drawn = KVHost.Random.NextInt64(sum);
        foreach ((string key, string weight) in weights)
            if ((drawn -= WeightOf(key, weight)) < 0) return key;
        return KVDText.Default;
    }

    /// <summary>Any whole number from the first to the last.</summary>
    public static int GetRandomRange(int min, int max) => (int)KVHost.Random.NextInt64(min, (long)max + 1);

    /// <summary>One of the parts between '|'.</summary>
    public static string GetRandomStr(string? text)
    {
        if (string.IsNullOrEmpty(text)) return KVDText.Default;
        string[] parts = text.Split('|');
        return parts[KVHost.Random.Next(parts.Length)];
    }

    public static string Concat(params ReadOnlySpan<string?> texts) => string.Concat(texts);

    public static string ConcatKey(params ReadOnlySpan<string?> texts) => string.Join(KVDText.KeySeparator, texts);

    /// <summary>Reads what <see cref="Encrypt"/> wrote.</summary>
    /// <exception cref="FormatException">It is no text of that kind.</exception>
    /// <exception cref="CryptographicException">The key is another one.</exception>
    public static string Decrypt(string base64, string keyText)
    {
        using Aes aes = CipherFor(keyText);
        return Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(base64), new byte[16]));
    }

    public static string Encrypt(string text, string keyText)
    {
        using Aes aes = CipherFor(keyText);
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes(text), new byte[16]));
    }

    /// <summary>Names of an enumeration's members, by the name of the enumeration; null where there is none.</summary>
    public static string[]? GetEnumList(string typeName) =>
        Array.Find(typeof(KVUtil).Assembly.GetTypes(), type => type.IsEnum && type.Name == typeName)?.GetEnumNames();

    /// <summary>Sets a field of the user record by its name.</summary>
    /// <returns>What it holds now; null where the field does not exist, is secret, or the text does not fit.</returns>
    public static string? AmendUserData(string field, string? text) => KVUserFields.Amend(KVDUserData.GetInstance(), field, text ?? "");

    /// <summary>For a routine: waits in game time, then acts.</summary>
    public static IEnumerator<RoutineWait> IE_DelayTimeFunc(float seconds, Action action)
    {
        yield return RoutineWait.ForSeconds(seconds);
        action();
    }

    /// <summary>For a routine: waits in real time, then acts.</summary>
    public static IEnumerator<RoutineWait> IE_RealtimeFunc(float seconds, Action action)
    {
        yield return RoutineWait.ForRealSeconds(seconds);
        action();
    }

    private static int WeightOf(string key, string text)
    {
        if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int weight)) return Math.Max(0, weight);
        KVLog.Log_Warning("the weight of ", key, " is no whole number: ", text);
        return 0;
    }

    private static Aes CipherFor(string keyText)
    {
        Aes aes = Aes.Create();
        aes.Key = SHA256.HashData(Encoding.UTF8.GetBytes(keyText));
        return aes;
    }
}
