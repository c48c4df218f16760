using System.Text.RegularExpressions;

namespace HammerHatch.Game.Tests;

/// <summary>A subject of the game may refer to those on its own floor and below it.</summary>
public sealed partial class Directions
{
    /// <summary>The rooms of the game from the ground up.</summary>
    private static readonly string[] Floors =
    [
        "Core",
        "Assets",
        "Ui",
        "Platform",
        "Stats",
        "Guide",
        "Names Rewards Growth Spells Mounts Pets Gear",
        "Player",
        "Rivals",
        "Battle",
        "Campaign Dungeons Idle Plunder Arena",
        "Shop",
        "Home",
        "Start",
    ];

    /// <summary>Directions.txt lists what still points upwards. Lines only ever leave it.</summary>
    [Fact]
    public void NoSubjectRefersUpwards()
    {
        string game = Path.Combine(Repository.Root, "src/Game");
        List<string> upward = [];
        foreach (string file in Directory.GetFiles(game, "*.cs", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(game, file).Replace('\\', '/')))
        {
            string room = file.Split('/')[0];
            if (room is "bin" or "obj") continue;
            Assert.True(FloorOf(room) >= 0, file + " lies in no room");
            upward.AddRange(Subjects().Matches(File.ReadAllText(Path.Combine(game, file))).Select(match => match.Groups[1].Value + match.Groups[2].Value).Distinct()
                .Where(subject => FloorOf(subject) > FloorOf(room)).Select(subject => file[..^3] + ": " + subject));
        }
        Assert.Equal(File.ReadAllLines(Path.Combine(Repository.Root, "tests/Game.Tests/Directions.txt")), upward.Order(StringComparer.Ordinal));
    }

    private static int FloorOf(string subject) => Array.FindIndex(Floors, floor => floor.Split(' ').Contains(subject));

    [GeneratedRegex(@"^using (?:static |\w+ = )?HammerHatch\.(\w+)|(?<![\w.""])(\w+)\.[A-Z]", RegexOptions.Multiline)]
    private static partial Regex Subjects();
}
