namespace HammerHatch.Platform;

/// <summary>
/// What a purchase is for, written into the save before the store is asked: it may answer when whoever asked is long gone. The member
/// names are the names in the save file.
/// </summary>
public sealed class PurchaseNote
{
    /// <summary>Under which the purchase service knows it; "" until it is kept.</summary>
    public string purchaseId { get; set; } = "";

    public string productID { get; set; } = "";

    /// <summary>Who can hand the goods over, and what he calls them.</summary>
    public string seller { get; set; } = "";

    /// <inheritdoc cref="seller"/>
    public string goods { get; set; } = "";

    /// <summary>The payment stands in the player's sums already.</summary>
    public bool isBooked { get; set; }
}

/// <summary>All notes, oldest first. Saved under this name.</summary>
public sealed class UserPurchases
{
    public List<PurchaseNote?>? notes { get; set; } = [];
}

/// <summary>
/// Keeps notes until the goods are handed over, also of purchases that were cancelled: stores take money late. Goods and the end of their
/// note come in one save, so that they are never handed over twice.
/// </summary>
public static class PurchaseNotes
{
    private const string SaveAction = "purchase_begins";
    private const int Most = 50;

    internal static readonly GameRecord<UserPurchases> Saved = new("Purchases");

    private static List<PurchaseNote?> Notes => Saved.Value.notes ??= [];

    /// <summary>Writes a note down.</summary>
    /// <returns>Whether it is on the disk; else nothing may be paid.</returns>
    public static async Task<bool> KeepAsync(PurchaseNote note)
    {
        note.purchaseId = SavedId.New();
        Notes.Add(note);
        if (Notes.Count > Most) Notes.RemoveRange(0, Notes.Count - Most);
        if (GameSaver.TryGetInstance(out GameSaver? saver) && await saver.SaveNowAsync(SaveAction)) return true;
        End(note);
        return false;
    }

    public static PurchaseNote? Find(string purchaseId) => Notes.Find(note => note?.purchaseId == purchaseId);

    /// <summary>The goods are handed over; the caller saves.</summary>
    public static void End(PurchaseNote note) => Notes.RemoveAll(other => other == null || other.purchaseId == note.purchaseId);
}
