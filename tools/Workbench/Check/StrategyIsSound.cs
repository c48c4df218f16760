using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Sdk;
using HammerHatch.Workbench.Recipes;

namespace HammerHatch.Workbench.Check;

/// <summary>The publisher's strategy reads as a document, and its self-check finds nothing in it.</summary>
public sealed class StrategyIsSound : IContentCheck
{
    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        if (KVOPStrategyModel.Read(File.ReadAllText(content.PathOf(LockedStrategy.Plain))) is not { } strategy) return [new DataProblem(LockedStrategy.Plain, 0, "is no strategy")];
        // Must come before the self-check, which is not handed the strategy. The shared instance
        // keeps it afterwards.
        KVOPStrategy.Instance.Use(strategy);
        var problems = new List<string>();
        KVOAutoCheckout.Instance.StartCheckout(problems);
        return [.. problems.Select(problem => new DataProblem(LockedStrategy.Plain, 0, problem))];
    }
}
