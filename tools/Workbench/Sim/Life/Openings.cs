using HammerHatch.Dungeons;
using HammerHatch.Guide;
using HammerHatch.Shop;

namespace HammerHatch.Workbench.Sim.Life;

/// <summary>When features open in the first hour: one at a time, and each with something to do at once.</summary>
internal sealed class Openings
{
    private const double LongestIdle = 60;

    /// <summary>The street has nothing but its doors, which open by themselves. The shop sells for money alone: there is something to look at.</summary>
    private static readonly string[] OnlyPlaces = [RushSystem.FeatureName, ShopSystem.FeatureName];

    private readonly List<FeatureData> closed = [.. AllFeature.dictData!.Values.Where(static feature => !FeatureUtility.CheckIsUnlock(feature.featureName))];

    /// <summary>Features where nothing has been done yet, and when they opened.</summary>
    private readonly Dictionary<string, double> untouched = new(StringComparer.Ordinal);

    private readonly List<string> story = [], faults = [];

    /// <summary>Looks around at home.</summary>
    /// <returns>Whether somebody has something new to explain.</returns>
    public bool Look(double second)
    {
        FeatureData[] open = [.. closed.Where(static feature => FeatureUtility.CheckIsUnlock(feature.featureName))];
        foreach (FeatureData feature in open)
        {
            closed.Remove(feature);
            if (!OnlyPlaces.Contains(feature.featureName)) untouched[feature.featureName] = second;
        }
        string[] presented = [.. open.Where(static feature => feature.showUnlockPresentation).Select(static feature => feature.ShortName)];
        if (presented.Length == 0) return false;
        story.Add(FormattableString.Invariant($"{string.Join(" and ", presented)} {second / 60:0}"));
        if (presented.Length > 1) faults.Add(string.Join(" and ", presented) + " open at once");
        return true;
    }

    public bool IsUntouched(string feature) => untouched.ContainsKey(feature);

    /// <summary>The player has found something to do there.</summary>
    /// <param name="arrival">When he came home.</param>
    public void Use(string feature, double arrival)
    {
        if (untouched.Remove(feature, out double opened) && arrival - opened > LongestIdle) faults.Add(FormattableString.Invariant($"{feature} has nothing to do for {arrival - opened:0} s"));
    }

    /// <returns>How many aims were missed.</returns>
    public int Tell()
    {
        Console.WriteLine("opened in minute: " + string.Join(", ", story));
        faults.AddRange(untouched.Keys.Select(static feature => feature + " never had anything to do"));
        foreach (string fault in faults) Console.WriteLine("    " + fault);
        return faults.Count;
    }
}
