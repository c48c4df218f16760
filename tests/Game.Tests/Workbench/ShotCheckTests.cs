/*
 * Tests ShotsArrive on one table file and one drawing in a temporary folder. Each case swaps a
 * piece of the sound table for a wrong one, and gives the number of problems and the line of the
 * first.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Workbench.Check;

namespace HammerHatch.Game.Tests.Workbench;

public sealed class ShotCheckTests : IDisposable
{
    private const string Sound = """
        {
          "BattleGearData": [{ "Name": "bow", "weaponRangedAttackRange": 6 }],
          "BulletTemplateData": [{ "Name": "bullet_generic", "drawing": "stone" }],
          "BulletData": [
            { "Name": "bullet_0001_stone", "prefab": "bullet_generic", "moveSpeed": 3, "lifeTime": 3 },
            { "Name": "boomerang", "prefab": "bullet_generic", "moveSpeed": 1, "lifeTime": 0 }
          ]
        }
        """;

    private readonly ContentFolder content = new(Directory.CreateTempSubdirectory("check-").FullName);

    public void Dispose() => Directory.Delete(content.Root, true);

    [Theory]
    [InlineData("", "", 0, 0)]
    [InlineData("\"lifeTime\": 3", "\"lifeTime\": 2.9", 1, 5)]
    [InlineData("\"prefab\": \"bullet_generic\", \"moveSpeed\": 1", "\"prefab\": \"gone\"", 1, 6)]
    [InlineData("\"drawing\": \"stone\"", "\"drawing\": \"gone\"", 1, 3)]
    [InlineData("bullet_0001_stone", "stone", 1, 0)]
    public void A_shot_must_be_seen_and_arrive(string sound, string wrong, int problems, int line)
    {
        Directory.CreateDirectory(content.PathOf("tables"));
        Directory.CreateDirectory(content.PathOf("art/fx"));
        File.WriteAllText(content.PathOf("art/fx/stone.svg"), "<svg/>");
        // An empty search text would make string.Replace throw, so it stands for the unchanged
        // table.
        File.WriteAllText(content.PathOf("tables/a.json"), sound.Length == 0 ? Sound : Sound.Replace(sound, wrong, StringComparison.Ordinal));
        List<DataProblem> found = [.. new ShotsArrive().Find(content)];
        Assert.Equal(problems, found.Count);
        if (problems > 0) Assert.Equal(line, found[0].Line);
    }
}
