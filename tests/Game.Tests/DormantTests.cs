using System.Reflection;
using System.Text.RegularExpressions;
using HammerHatch.Assets;
using HammerHatch.DevTools;
using HammerHatch.Program;
using HammerHatch.Sdk;
using HammerHatch.Start;

namespace HammerHatch.Game.Tests;

/// <summary>
/// What the running game never uses, but is kept ready for it, lies in a folder "Dormant" of its subject. So nobody mends the wrong class.
/// </summary>
public sealed partial class DormantTests
{
    private const string Folder = "Dormant";

    [Fact]
    public void What_sleeps_lies_in_a_folder_of_its_own_and_nothing_else_does()
    {
        Assembly game = typeof(GameModule).Assembly;
        HashSet<string> names = [.. Directory.GetDirectories(Path.Combine(Repository.Root, "src/Game"), Folder, SearchOption.AllDirectories)
            .SelectMany(static folder => Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories)).SelectMany(TypesIn)];
        List<Type> types = [.. game.GetTypes().Where(static type => type.DeclaringType == null && !type.Name.StartsWith('<'))];
        HashSet<Type> dormant = [.. types.Where(type => names.Contains(type.FullName!.Split('`')[0]))];
        Assert.NotEmpty(dormant);

        // Modules and the start put things in their places, and developer's tools show them: that wakes nobody.
        bool OnlyPlaces(Type from) => from.Assembly != game || from.IsSubclassOf(typeof(GameModule)) || from == typeof(InitManager);
        Assembly[] programs = [typeof(DesktopGame).Assembly, typeof(DevToolsModule).Assembly, typeof(SdkModule).Assembly];
        var reach = new Reach([game, .. programs], (from, to) => dormant.Contains(to) && !dormant.Contains(from) && OnlyPlaces(from));
        foreach (Type entry in programs.SelectMany(static program => program.GetTypes())) reach.Enter(entry);
        // Tables are made by name.
        foreach (Type table in types.Where(static type => type.IsSubclassOf(typeof(GameDataCollectionBase)))) if (!dormant.Contains(table)) reach.Enter(table);

        ILookup<Type, Type> wakers = reach.Types.ToLookup(static pair => Reach.Outermost(pair.Key), static pair => Reach.Outermost(pair.Value));
        List<string> faults =
        [
            .. dormant.Where(wakers.Contains).Select(type => $"{type.Name} lies in {Folder}, but {wakers[type].First().Name} uses it: move it to its neighbours that run."),
            .. types.Where(type => !dormant.Contains(type) && !wakers.Contains(type) && Runs(type))
                .Select(type => $"Nothing that runs uses {type.Name}: delete it, or move it to {Folder} of its subject if it is kept for later."),
        ];
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    /// <summary>Whether its use leaves a trace in compiled code: constants and the members of enumerations leave none.</summary>
    private static bool Runs(Type type) => !type.IsEnum && !(type is { IsAbstract: true, IsSealed: true } && type.GetFields(Reach.All).Any(static field => field.IsLiteral));

    private static IEnumerable<string> TypesIn(string file)
    {
        string text = File.ReadAllText(file), space = Namespace().Match(text).Groups[1].Value;
        return Types().Matches(text).Select(match => space + "." + match.Groups[1].Value);
    }

    [GeneratedRegex(@"^namespace ([\w.]+);", RegexOptions.Multiline)]
    private static partial Regex Namespace();

    [GeneratedRegex(@"^(?:\w+ )*(?:class|struct|interface|enum|record) (\w+)", RegexOptions.Multiline)]
    private static partial Regex Types();
}
