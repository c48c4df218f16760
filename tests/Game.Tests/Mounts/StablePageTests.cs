/*
 * Checks the small decisions that the stable pages make on their own: which mount a guide points
 * at, how a mount's values are marked against the ridden one, and how numbers are written. The
 * guide test moves a real game from one state to the next and asks again after each step. The
 * comparison test calls the text helpers with plain values and needs the game only for its
 * attribute tables.
 */
using HammerHatch.Game.Tests.Pets;
using HammerHatch.Mounts;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Mounts;

/// <summary>What the pages of the stable work out for themselves.</summary>
public sealed class StablePageTests : CompanionGame
{
    /// <summary>
    /// A negative index means there is nobody to point at, which is told here as null.
    /// </summary>
    private string? Recommended()
    {
        List<MountCatalogEntry> mounts = Mounts.GetMountCatalog();
        int index = MountTutorialSemanticIds.FindRecommendedIndex(mounts);
        return index < 0 ? null : mounts[index].mountData.battleMountName;
    }

    [Fact]
    public void A_guide_points_at_whom_one_can_invite_then_at_whom_one_could_ride()
    {
        Assert.Equal("mount_001", Recommended());
        Mounts.TryUnlockMount("mount_001");
        Assert.Equal("mount_002", Recommended());
        Frames(1);
        Mounts.TryUnlockMount("mount_002");
        // Both open mounts are owned and the third still needs a star, so the guide falls back to
        // the first owned mount that is not ridden.
        Assert.Equal("mount_001", Recommended());
        Mounts.TryEquipMount(Mounts.GetOwnedMounts()[0].userMount.instanceId);
        // The ridden mount is passed over, so the next owned one is shown.
        Assert.Equal("mount_002", Recommended());
        Assert.Equal(-1, MountTutorialSemanticIds.FindRecommendedIndex(null));
    }

    [Fact]
    public void A_mount_is_compared_with_the_ridden_one()
    {
        // Takes the first gear affix in the tables, whichever it is; the comparison depends on its
        // type and not on a fixed name.
        AttributeData dodge = AllAttribute.dictByName!.Values.First(attribute => AttributeUtility.IsGearAffix(attribute.attributeType));
        List<UserAttributeValue> ridden = [new() { attributeName = dodge.Name, value = 0.03f }];
        // Equal, higher and lower values in turn. An affix that the ridden mount lacks is Gained,
        // and so it is when no mount is ridden and the list is null.
        Assert.Equal([ValueMark.None, ValueMark.Better, ValueMark.Worse, ValueMark.Gained, ValueMark.Gained],
            [MountTexts.CompareAffix(dodge.attributeType, 0.03f, ridden), MountTexts.CompareAffix(dodge.attributeType, 0.04f, ridden), MountTexts.CompareAffix(dodge.attributeType, 0.02f, ridden),
                MountTexts.CompareAffix(dodge.attributeType, 0.02f, []), MountTexts.CompareAffix(dodge.attributeType, 0.02f, null)]);
        // Without a ridden mount there is no mark, and a difference of 0.000005 is too small for
        // one. A lower bonus is not marked as Worse, unlike an affix.
        Assert.Equal([ValueMark.None, ValueMark.None, ValueMark.Better, ValueMark.None],
            [MountTexts.CompareBonus(0.01f, null), MountTexts.CompareBonus(0.010005f, 0.01f), MountTexts.CompareBonus(0.011f, 0.01f), MountTexts.CompareBonus(0.009f, 0.01f)]);
        // Negative input is written as zero.
        Assert.Equal(("+1.1%", "+0%", "x0"), (MountTexts.Bonus(0.011f), MountTexts.Bonus(-1), MountTexts.Stars(-2)));
    }
}
