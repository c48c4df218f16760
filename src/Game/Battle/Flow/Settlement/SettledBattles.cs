namespace HammerHatch.Battle;

/// <summary>The battles that a mode's saved record remembers as settled, oldest first, so that none is paid twice.</summary>
public static class SettledBattles
{
    public const int MaxHistory = 32;

    /// <summary>Brings a loaded list into order.</summary>
    /// <param name="ids">As it was read.</param>
    /// <param name="receiptId">The battle of the last receipt: it belongs to the list in any case.</param>
    public static List<string?> Normalize(List<string?>? ids, string? receiptId = null)
    {
        List<string?> valid = [.. (ids ?? []).TakeLast(MaxHistory).Where(id => !string.IsNullOrEmpty(id)).Distinct(StringComparer.Ordinal)];
        if (!string.IsNullOrEmpty(receiptId) && !valid.Contains(receiptId)) Record(valid, receiptId);
        return valid;
    }

    /// <summary>Makes a battle the latest one.</summary>
    public static void Record(List<string?> ids, string id)
    {
        ids.Remove(id);
        ids.Add(id);
        ids.RemoveRange(0, Math.Max(0, ids.Count - MaxHistory));
    }
}
