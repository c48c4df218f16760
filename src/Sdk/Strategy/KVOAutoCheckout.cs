/*
 * Runs seven checks over the strategy that is loaded and returns the number of problems.
 * StartCheckout clears the shared counter and passes each check to Section, which logs its
 * outcome; the checks speak only through Report, which counts, logs and collects. The version,
 * level, push and product checks stand here, and the other parts of the class hold the rest. The
 * checks read the strategy and do not change it, so their order shapes only the report.
 */
namespace HammerHatch.Sdk;

/// <summary>
/// Looks for mistakes in the strategy that running it would silently forgive. Rows are numbered as in a sheet with a header, so the
/// first is row 2.
/// </summary>
public sealed partial class KVOAutoCheckout : KVSingleton<KVOAutoCheckout>
{
    private const int FirstRow = 2, Problem = -1, Result = 4;

    /// <summary>
    /// State of one run, set anew by StartCheckout because the instance is shared. The list belongs
    /// to the caller and is added to, not cleared.
    /// </summary>
    private int errors;
    private List<string>? found;

    /// <summary>Outcome of a look at terms.</summary>
    public readonly record struct KVOConditionErrorModel(bool isSuccess, string errorMgs);

    private static KVOPStrategy Strategy => KVOPStrategy.Instance;

    /// <returns>How many problems there are.</returns>
    /// <param name="problems">Where they are written to, besides the log.</param>
    public int StartCheckout(List<string>? problems = null)
    {
        (errors, found) = (0, problems);
        KVLog.Log_AutoCheckout(1, KVDText.CheckStart);
        Section("version", CheckVersion);
        Section("nodes", CheckNodes);
        Section("items", CheckItems);
        Section("events", CheckEvents);
        Section("levels", CheckLevelList);
        Section("pushes", CheckPushList);
        Section("products", CheckProducts);
        KVLog.Log_AutoCheckout(1, KVDText.CheckEnd, errors < 1 ? KVDText.CheckClear : KVDText.CheckCount + KVUtil.Text(errors));
        return errors;
    }

    public static long GetOPSInitTime(bool isLocal, string text) => KVOPSLoopType.GetOPSInitTime(isLocal, text);

    private void Section(string title, Action check)
    {
        // A check returns nothing, so the counter before and after tells whether it passed. A
        // check that skips Report would be shown as passed.
        int before = errors;
        check();
        KVLog.Log_AutoCheckout(Result, title, errors == before ? KVDText.CheckPassed : KVDText.CheckFailed);
    }

    private void Report(string message, int index, string? value = null)
    {
        errors++;
        string text = message + KVDText.CheckRow + KVUtil.Text(index + FirstRow) + (value == null ? "" : KVDText.CheckValue + value);
        KVLog.Log_AutoCheckout(Problem, text);
        found?.Add(text);
    }

    private void CheckVersion()
    {
        // There is no list of rows for the version, so index 0 stands for its one row and is
        // reported as row 2.
        if (Strategy.GetVersion().Trim().Length == 0) Report("VERSION has no info", 0);
        if (Strategy.GetGameName().Trim().Length == 0) Report("VERSION has no gameName", 0);
    }

    private void CheckLevelList()
    {
        List<KVOLvModel> rows = Strategy.GetLvList();
        for (int i = 0; i < rows.Count; i++)
        {
            // An empty LVSUFFIX splits into one empty part, which is no whole number, so the
            // column cannot be left empty. Only the first bad part is named.
            if (Array.Find(rows[i].LVSUFFIX.Split(','), part => !IsWhole(part)) is { } bad) Report("LVSUFFIX is no number", i, bad);
            if (CheckCondition(rows[i].CONDITION) is { isSuccess: false } fault) Report(fault.errorMgs, i);
            else if (!IsWhole(rows[i].MODE)) Report("MODE is no number", i, rows[i].MODE);
        }
    }

    private void CheckPushList()
    {
        List<KVOPSPushModel> rows = Strategy.GetPushList();
        for (int i = 0; i < rows.Count; i++)
        {
            KVOPSPushModel row = rows[i];
            // Each language may be empty; one that is filled needs both title and text.
            string? fault = row.NODE.Length == 0 ? "NODE is empty" : row.ID < 1 ? "ID must be above 0" : row.GROUP.Length == 0 ? "GROUP is empty"
                : row.LOOP is not ("" or KVDText.Yes or KVDText.No) ? "LOOP is neither yes nor no"
                : new[] { row.INFO, row.INFO_cn, row.INFO_de, row.INFO_it, row.INFO_ru, row.INFO_tc }.All(CheckPushInfo) ? null : "INFO lacks title or text";
            if (fault != null) Report(fault, i, row.NODE);
        }
    }

    private void CheckProducts()
    {
        List<KVOIapModel> rows = Strategy.GetIAPList();
        // Pairs are compared as text, so prices of "1.0" and "1.00" count as different. Add runs
        // inside the chain below, so a row with a bad TYPE or PRICE is never remembered as the
        // first of a pair.
        var seen = new HashSet<(string, string)>();
        for (int i = 0; i < rows.Count; i++)
        {
            KVOIapModel row = rows[i];
            string? fault = !IsPurchase(row.TYPE) ? "TYPE is no purchase" : row.PRICE.Length == 0 ? "PRICE is empty" : !KVUtil.IsFloat(row.PRICE, out _) ? "PRICE is no number"
                : !seen.Add((row.TYPE, row.PRICE)) ? "TYPE and PRICE stand twice"
                : row.TYPE != KVDText.Consumable && row.RESTORE_ITEM.Length == 0 ? "RESTORE_ITEM is empty" : null;
            if (fault != null) Report(fault, i, row.TYPE + " " + row.PRICE);
        }
    }

    private static bool CheckPushInfo(string text) =>
        text.Length == 0 || (KVUtil.ParseDic(text) is var texts && texts.ContainsKey(KVDText.PushTitle) && texts.ContainsKey(KVDText.PushText));

    private static bool IsPurchase(string style) => style is nameof(KVCOPSStyle.inApp) or nameof(KVCOPSStyle.inAppUnConsume) or nameof(KVCOPSStyle.subscription);
}
