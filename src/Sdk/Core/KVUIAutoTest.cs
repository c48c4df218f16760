using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>Plan of scripted tests of the pages.</summary>
public sealed class KVOPATModel
{
    public List<KVOAutoTestList> AUTOTEST = [];
}

public sealed class KVOAutoTestList
{
    public string TARGET = "", REALIZE = "", CYCLE = "";

    private List<string>? steps;

    public List<string> GetRealizeLists() => steps ??= [.. REALIZE.Split(KVDText.Steps)];
}

/// <summary>The beginnings of a runner: it knows the plan and waits. What a step does is not settled yet.</summary>
public sealed class KVUIAutoTest : KVSingleton<KVUIAutoTest>
{
    private readonly Dictionary<string, KVOAutoTestList> targets = new(StringComparer.Ordinal);
    private KVOPATModel? plan;
    private List<string>? steps;

    /// <exception cref="ArgumentException">A target stands twice in the plan.</exception>
    public void Init()
    {
        plan = KVJson.Read<KVOPATModel>(KVHost.ReadText(KVDText.AutoTestFile));
        targets.Clear();
        foreach (KVOAutoTestList row in plan?.AUTOTEST ?? []) targets.Add(row.TARGET, row);
    }

    public List<string> GetTargetList() => [.. (plan?.AUTOTEST ?? []).Select(row => row.TARGET)];

    public List<string>? GetRealizeList(string target) => targets.GetValueOrDefault(target)?.GetRealizeLists();

    public void StartAutoTest(string target)
    {
        steps = GetRealizeList(target);
        KVLog.Write(KVLog.LogChannel.Game, "test of ", target, " with ", KVUtil.Text(steps?.Count ?? 0), " steps");
        KorvoSDK.Run(Wait());
    }

    public void CompleteSteps(string done)
    {
    }

    private static IEnumerator<RoutineWait> Wait()
    {
        while (true) yield return RoutineWait.ForSeconds(1);
    }
}

/// <summary>Who wants to hear when a target of the tests is reached.</summary>
public sealed class KVUATestCback : KVSingleton<KVUATestCback>
{
    private readonly Dictionary<string, List<Action>> m_Dic = new(StringComparer.Ordinal);

    public void AddListener(string target, Action callback)
    {
        if (!m_Dic.TryGetValue(target, out List<Action>? list)) m_Dic[target] = list = [];
        list.Add(callback);
    }

    public void RemoveListener(string target) => m_Dic.Remove(target);

    public void CallBack(string target)
    {
        foreach (Action callback in m_Dic.GetValueOrDefault(target, []).ToArray()) callback();
    }
}
