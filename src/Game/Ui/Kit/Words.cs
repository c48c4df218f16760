namespace HammerHatch.Ui;

/// <summary>What a label says: the text of a key, which follows the language, or a text as it is. A plain string is a key.</summary>
public readonly record struct Words(string Text, bool IsKey)
{
    /// <summary>Set by code, in every language the same: numbers, names.</summary>
    public static Words Plain(string text = "") => new(text, false);

    /// <summary>The text in the player's language.</summary>
    public string Read() => IsKey ? LocalizationResolver.GetLocalization(Text) : Text;

    public static implicit operator Words(string key) => new(key, true);
}
