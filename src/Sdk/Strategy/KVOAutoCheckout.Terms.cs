/*
 * Judges single texts for the other checks of the class: lists of terms, window times and numbers.
 * CheckoutFormat looks at form alone, while CheckCondition also needs each key to be a field of
 * the record and its value to suit that field's type. Both stop at the first fault and return it
 * as a result; neither counts or logs, which is left to the caller.
 */
using System.Globalization;
using System.Reflection;

namespace HammerHatch.Sdk;

// Terms, times and numbers.
public sealed partial class KVOAutoCheckout
{
    /// <summary>
    /// KVOPSCondition.CompareTerm lets a term hold when it has no case for the symbol, so a
    /// mistyped one would pass unnoticed at run time.
    /// </summary>
    private static readonly string[] Symbols =
    [
        KVDText.RandomAdd, KVDText.NotContains, KVDText.Contains, KVDText.LastDigit, KVDText.GreaterOrEqual, KVDText.LessOrEqual, KVDText.NotEqual, KVDText.Greater, KVDText.Less, KVDText.Equal,
    ];

    /// <summary>Checks terms for what they say, not for what they mean: any key, a known symbol, a value.</summary>
    public KVOConditionErrorModel CheckoutFormat(string text)
    {
        // Unlike CheckCondition, this refuses an empty text, so callers with an optional column
        // must test for that first.
        if (string.IsNullOrWhiteSpace(text)) return Fault("there are no terms");
        foreach (KVOMathModel term in KVUtil.Instance.ParseMathDic(text))
        {
            if (!IsClean(term.KEY)) return Fault("a key is not valid" + KVDText.CheckValue + term.KEY);
            if (!Symbols.Contains(term.SYMBOL)) return Fault("there is no symbol" + KVDText.CheckValue + term.SYMBOL);
            if (!IsClean(term.VALUE)) return Fault("a value is not valid" + KVDText.CheckValue + term.VALUE);
        }
        return new(true, "");
    }

    /// <summary>Checks writes into the record: whole numbers are tested as one.</summary>
    public KVOConditionErrorModel Checkout_EventList_ACTION(string text) => CheckCondition(text, static value => [value]);

    /// <summary>Checks terms that ask for fields of the record.</summary>
    private KVOConditionErrorModel CheckCondition(string text, Func<string, string[]>? parts = null)
    {
        foreach (KVOMathModel term in KVUtil.Instance.ParseMathDic(text))
        {
            if (KVUserFields.Find(term.KEY) is not { } field) return Fault("CONDITION has an unknown name" + KVDText.CheckValue + term.KEY);
            if (!Symbols.Contains(term.SYMBOL)) return Fault("CONDITION has an unknown symbol" + KVDText.CheckValue + term.SYMBOL);
            if (!Fits(field, parts?.Invoke(term.VALUE) ?? term.GetValueStrs(), term.VALUE)) return Fault("CONDITION compares a number with" + KVDText.CheckValue + term.VALUE);
        }
        return new(true, "");
    }

    /// <summary>Whether a text is one of the times that the windows know. Bare seconds are none: they are a slip.</summary>
    private static bool CheckTimeFormat(string text)
    {
        // The end of the month must be accepted before the prefixes are tried, because "end" would
        // fail as a number behind the month prefix.
        if (text.Length == 0 || text is KVDText.Now or KVDText.MonthEnd) return true;
        // The number is how many parts must follow the prefix, with two as the limit. So "day-9"
        // passes and "week-1" does not, although ActivityTimes would count its missing hour as 0.
        foreach ((string prefix, int least) in new[] { (KVDText.DayOffset, 1), (KVDText.Clock, 1), (KVDText.Week, 2), (KVDText.Month, 2), (KVDText.Date, 2) })
        {
            if (!text.StartsWith(prefix, StringComparison.Ordinal)) continue;
            string[] parts = text[prefix.Length..].Split('-');
            return parts.Length >= least && parts.Length <= 2 && parts.All(IsWhole);
        }
        return false;
    }

    /// <summary>
    /// Fields that are neither whole nor fractional numbers take any value. Fractional ones are
    /// tested with the undivided text, whole ones with each alternative.
    /// </summary>
    private static bool Fits(FieldInfo field, string[] alternatives, string whole) =>
        field.FieldType == typeof(float) || field.FieldType == typeof(double) ? KVUtil.IsFloat(whole, out _)
        : (field.FieldType != typeof(int) && field.FieldType != typeof(long)) || alternatives.All(IsWhole);

    /// <summary>
    /// Judged by value and not by spelling: "-3", "2.0" and "1e3" pass, "1.5" and an empty text do
    /// not.
    /// </summary>
    private static bool IsWhole(string text) => double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double value) && double.IsInteger(value);

    private static bool IsClean(string text) => text.Length > 0 && !text.Contains(KVDText.ForbiddenOpen, StringComparison.Ordinal) && !text.Contains(KVDText.ForbiddenClose, StringComparison.Ordinal);

    private static KVOConditionErrorModel Fault(string message) => new(false, message);
}
