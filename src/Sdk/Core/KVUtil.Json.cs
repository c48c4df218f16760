/*
 * Turns a table or a list of tables into request text by walking it depth first. Both public
 * methods start an empty builder and pass it to Append, which picks a form by the value's runtime
 * type and calls itself for nested tables and lists. Quote writes keys and plain values into the
 * same builder, so the order of calls is the order of the text.
 */
using System.Collections;
using System.Globalization;
using System.Text;

namespace HammerHatch.Sdk;

// Requests as the native part reads them: every value stands in quotes.
public sealed partial class KVUtil
{
    public static string GetJsonByHashtable(KVTable table) => Append(new StringBuilder(), table).ToString();

    public static string GetJsonByHashtable(IEnumerable<KVTable> tables) => Append(new StringBuilder(), tables).ToString();

    private static StringBuilder Append(StringBuilder json, object? value)
    {
        switch (value)
        {
            case null: return json.Append(KVDText.JsonMissing);
            // Must stand before the IEnumerable case, as must KVTable: a string is also a sequence
            // and would be written letter by letter as a list.
            case string text: return IsJson(text) ? json.Append(text) : Quote(json, text);
            case bool flag: return Quote(json, flag ? KVDText.Yes : KVDText.No);
            case KVTable table:
                json.Append('{');
                foreach ((string key, object? entry) in table)
                {
                    // Just after the opening brace the last character is still '{', so the first
                    // entry gets no separator.
                    if (json[^1] != '{') json.Append(KVDText.Separator);
                    Append(Quote(json, key).Append(':'), entry);
                }
                return json.Append('}');
            case IEnumerable list:
                json.Append('[');
                foreach (object? entry in list)
                {
                    if (json[^1] != '[') json.Append(KVDText.Separator);
                    Append(json, entry);
                }
                return json.Append(']');
            // Numbers end up here: 1.5 becomes "1.5" in quotes, with a point whatever the
            // machine's language.
            default: return Quote(json, Convert.ToString(value, CultureInfo.InvariantCulture) ?? "");
        }
    }

    /// <summary>Only what truly reads as an object or array goes in as it is. A player's name that looks like one does not.</summary>
    private static bool IsJson(string text) =>
        text.Length > 1 && ((text[0] == '{' && text[^1] == '}') || (text[0] == '[' && text[^1] == ']')) && KVJson.IsValid(text);

    private static StringBuilder Quote(StringBuilder json, string text)
    {
        json.Append('"');
        foreach (char letter in text)
        {
            if (letter is '"' or '\\') json.Append('\\').Append(letter);
            else if (letter >= ' ') json.Append(letter);
            else json.Append("\\u").Append(((int)letter).ToString("x4", CultureInfo.InvariantCulture));
        }
        return json.Append('"');
    }
}
