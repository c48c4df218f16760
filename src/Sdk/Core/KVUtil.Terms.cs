namespace HammerHatch.Sdk;

// The small languages inside the fields of the strategy document.
public sealed partial class KVUtil
{
    private static readonly string[]
        TermOperators =
        [
            KVDText.RandomAdd, KVDText.RandomPick, KVDText.NotContains, KVDText.Contains, KVDText.LastDigit, KVDText.GreaterOrEqual, KVDText.LessOrEqual,
            KVDText.NotEqual, KVDText.Greater, KVDText.Less, KVDText.Equal,
        ],
        WriteOperators = [KVDText.NotContains, KVDText.Contains, KVDText.Equal];

    private readonly Dictionary<string, IReadOnlyList<KVOMathModel>> terms = new(StringComparer.Ordinal);

    /// <summary>Reads "{key=value},{key=value}" in the order of the text. Between two braces stands exactly one character.</summary>
    public static OrderedDictionary<string, string> ParseDic(string? text)
    {
        var entries = new OrderedDictionary<string, string>(StringComparer.Ordinal);
        ReadOnlySpan<char> rest = text.AsSpan();
        while (true)
        {
            int open = rest.IndexOf('{'), close = rest.IndexOf('}');
            if (open < 0 || close < open) return entries;
            ReadOnlySpan<char> pair = rest[(open + 1)..close];
            int equal = pair.IndexOf(KVDText.Equal);
            if (equal > 0)
            {
                string key = pair[..equal].Trim().ToString();
                if (!entries.TryAdd(key, pair[(equal + 1)..].Trim().ToString())) KVLog.Log_Error("the key ", key, " stands twice in ", text);
            }
            if (close + 2 > rest.Length) return entries;
            rest = rest[(close + 2)..];
        }
    }

    /// <summary>
    /// Reads the terms of a condition, "(u_lv_max>=10),(u_day=1|2)". A text is read once: whoever asks for it again, by this or by
    /// <see cref="ParseMath2Dic"/>, gets the same terms.
    /// </summary>
    public IReadOnlyList<KVOMathModel> ParseMathDic(string? text) => Terms(text, TermOperators, bracketsAlways: false);

    /// <summary>Reads the terms of a write into the user record: only add, take away and set.</summary>
    public IReadOnlyList<KVOMathModel> ParseMath2Dic(string? text) => Terms(text, WriteOperators, bracketsAlways: true);

    private IReadOnlyList<KVOMathModel> Terms(string? text, string[] operators, bool bracketsAlways)
    {
        text = text?.Trim();
        if (string.IsNullOrEmpty(text)) return [];
        if (terms.TryGetValue(text, out IReadOnlyList<KVOMathModel>? known)) return known;
        var found = new List<KVOMathModel>();
        foreach (string piece in text.Split(','))
        {
            string term = piece.Length > 1 ? piece[1..^1] : bracketsAlways ? "" : piece;
            if (Split(term, operators) is { } model) found.Add(model);
        }
        return terms[text] = found;
    }

    private static KVOMathModel? Split(string term, string[] operators)
    {
        foreach (string symbol in operators)
        {
            int at = term.IndexOf(symbol, StringComparison.Ordinal);
            if (at > 0) return new KVOMathModel(term[..at].Trim(), symbol, term[(at + symbol.Length)..]);
        }
        return null;
    }
}
