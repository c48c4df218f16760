/*
 * Checks the talent table and the talent system apart from each other. The table sorts its rows,
 * drops those with a repeated talentName and remembers one row for each attribute or effect. The
 * system refuses the upgrade, yet still tells its listeners.
 */
using HammerHatch.Game.Tests.Core;
using HammerHatch.Growth;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Growth;

public sealed class TalentTests : TestGame
{
    [Fact]
    public void The_first_talent_of_a_kind_counts()
    {
        var health = new AttributeData { attributeType = AttributeType.Health };
        AllTalentData.Initialize(new TalentDataCollection
        {
            listTalentData =
            [
                new() { Name = "talent_b", attributeData = health, sortOrder = 2 }, null, new() { Name = "talent_a", talentName = "b2", attributeData = health, sortOrder = 1 },
                new() { Name = "talent_c", talentName = "talent_b" }, new() { Name = "talent_d", effectType = TalentEffectType.BonusCoin },
            ],
        });
        // Rows are sorted by sortOrder, but duplicates are judged in the order given. So talent_b,
        // listed first, answers for Health although talent_a sorts before it. A row without a
        // talentName goes by its Name, which is why talent_c collides with talent_b and is left
        // out.
        Assert.Equal(["talent_d", "talent_a", "talent_b"], AllTalentData.listData!.Select(row => row.Name));
        Assert.Equal(("talent_b", "talent_d"), (AllTalentData.GetAttribute(AttributeType.Health)!.Name, AllTalentData.GetEffect(TalentEffectType.BonusCoin)!.Name));
        Assert.Equal(["=== AllTalentData: duplicate attribute talent - Health ===", "=== AllTalentData: duplicate talentName - talent_b ==="], TakeLog());
        AllTalentData.Initialize(null);
    }

    [Fact]
    public void Raising_a_talent_tells_everybody_that_nothing_has_changed()
    {
        TalentSystem talents = Scenes.Create("talents").Add<TalentSystem>();
        List<string> heard = [];
        talents.OnTalentChanged += result => heard.Add($"changed {result.didLevelUp}");
        EventManager.StartListening<UITalentArgs>(EventNameTalent.EVENT_TALENT_REFRESH_UI, args => heard.Add($"shown {args.upgradeResult!.levelAfterUpgrade}"));
        Assert.False(talents.TryUpgradeTalent("anything", result => heard.Add($"called back {result.levelBeforeUpgrade}")));
        // The order is fixed: first the system's own event, then the caller, then the interface.
        Assert.Equal(["changed False", "called back 0", "shown 0"], heard);
        Assert.True(talents.IsTalentMaxLevel("anything"));
    }
}
