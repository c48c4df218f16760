using System.Globalization;
using HammerHatch.Names;

namespace HammerHatch.Workbench.Sim;

/// <summary>Writes down names of made-up players: the words deserve a human look.</summary>
internal static class NamesSim
{
    public static int Run(string[] args)
    {
        var settings = AgentNameGenerator.CreateSettings();
        if (Arguments.Text(args, "--region") is { } name)
        {
            if (!Enum.TryParse(name, out AgentNameRegion region))
            {
                Console.WriteLine("Regions: " + string.Join(", ", Enum.GetNames<AgentNameRegion>()));
                return 2;
            }
            settings.SetRegionWeights(0, new AgentNameRegionWeight(region, 1));
        }
        int first = Arguments.Number(args, "--from", 1);
        for (int id = first; id < first + Arguments.Number(args, "--count", 50); id++)
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{id,8}  {settings.GetName(id),-18}  {settings.GetName(id, AgentNameStyle.DefaultGenerated)}"));
        return 0;
    }
}
