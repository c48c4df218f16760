/*
 * Covers the arithmetic of unit attributes, from a single cell through the set of a unit to stored
 * values and the text shown to players. UnitAttributeSet keeps a value per AttributeType and
 * AttributeProperty is one such cell; both combine a base with modifiers, and the order of calls
 * matters because Set and SetBase throw earlier modifiers away. UserAttributeValue cleans lists of
 * named values, and AttributeUtility formats a number, marking it when it has reached its cap.
 */
using HammerHatch.Game.Tests.Battle;
using HammerHatch.Stats;
using static HammerHatch.Stats.AttributeModifierOp;

namespace HammerHatch.Game.Tests.Stats;

public class AttributeTests
{
    [Fact]
    public void ModifiersCombineInTheirOrderOfPower()
    {
        UnitAttributeSet set = new();
        set.SetBase(AttributeType.Damage, 100);
        set.Modify(AttributeType.Damage, 10, Add);
        set.Modify(AttributeType.Damage, 0.5f, AddPercent);
        set.Modify(AttributeType.Damage, 2, Multiply);
        Assert.Equal(320, set.Get(AttributeType.Damage)); // 2 × (10 + 100 × 1.5)

        // Scaling the base leaves the modifiers in place: 2 × (10 + 50 × 1.5) = 170.
        set.ScaleBase(AttributeType.Damage, 0.5f);
        Assert.Equal((50f, 170f), (set.GetBase(AttributeType.Damage), set.Get(AttributeType.Damage)));

        // Set drops what was combined before. The 5 added next gives 25, with no trace of the old
        // percentage or factor.
        set.Modify(AttributeType.Damage, 20, Set);
        Assert.Equal(20, set.Get(AttributeType.Damage));
        set.Modify(AttributeType.Damage, 5, Add);
        Assert.Equal(25, set.Get(AttributeType.Damage));
        // A new base clears the added 5 as well.
        set.SetBase(AttributeType.Damage, 7);
        Assert.Equal(7, set.Get(AttributeType.Damage));
    }

    [Fact]
    public void WhatWasNeverSetReadsZero()
    {
        UnitAttributeSet set = new();
        // Scaling an attribute that was not set must not create it, which Has confirms; Modify
        // then does create it, starting from zero.
        set.ScaleBase(AttributeType.Dodge, 2);
        Assert.False(set.Has(AttributeType.Dodge));
        set.Modify(AttributeType.Dodge, 0.2f, Add);
        Assert.Equal(0.2f, set.Get(AttributeType.Dodge));
        // An index outside the known types is ignored on writing and reads zero instead of
        // throwing.
        set.SetBase((AttributeType)21, 5);
        Assert.Equal(0, set.Get((AttributeType)21));
        Assert.Equal(0, set.Get((AttributeType)(-1)));
    }

    /// <summary>
    /// A maximum of -1 means no upper limit, while 0 is a real limit that holds 5 down to 0.
    /// Whole-number cells round halves to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
    /// </summary>
    [Theory]
    [InlineData(2.5f, -1, true, 2)]
    [InlineData(3.5f, -1, true, 4)]
    [InlineData(5, 0, false, 0)]
    [InlineData(5, 3, false, 3)]
    public void CellsKeepTheirLimits(float value, float max, bool isInt, float expected)
    {
        AttributeProperty cell = new(0, max, isInt);
        cell.OverrideBaseValue(value);
        Assert.Equal(expected, cell.cachedValue);
    }

    [Fact]
    public void ReversedModifiersUndoTheirs()
    {
        AttributeProperty cell = new(50, -1, false);
        foreach (AttributeModifierOp op in new[] { Add, AddPercent, Multiply })
        {
            cell.ModifyValue(4, op);
            // Undoing a factor of 4 takes 0.25, which a float holds exactly, so the comparison
            // with 50 needs no tolerance.
            cell.ModifyValue(AttributeProperty.GetReverseModifier(4, op), op);
            Assert.Equal(50, cell.cachedValue);
        }
    }

    [Fact]
    public void StoredValuesAreCleaned()
    {
        static UserAttributeValue Value(string? name, float value) => new() { attributeName = name, value = value };
        List<UserAttributeValue?> values = [Value("CritRate", 0.05f), Value("critrate", 0.1f), Value("CritRate", 0.2f), Value("", 0.3f)];
        // The result tells whether the list was changed. The repeated CritRate and the nameless
        // entry go; critrate stays because names are compared with their case.
        Assert.True(UserAttributeValue.Normalize(values, 2));
        Assert.Equal(["CritRate", "critrate"], values.Select(value => value!.attributeName));
        // The list is clean by now, and a limit of -1 does not cut it short.
        Assert.False(UserAttributeValue.Normalize(values, -1));

        // The unusable first entry is not replaced by the third.
        Assert.Equal("Dodge", Assert.Single(UserAttributeValue.CopyList([Value("", 0.1f), Value(" Dodge ", 0.05f), Value("Lifesteal", 0.02f)], 2)).attributeName);
        // NaN, null and negative entries are dropped one and all.
        Assert.Empty(UserAttributeValue.CopyList([Value("a", float.NaN), null, Value("b", -1)], 3));
    }

    /// <summary>
    /// Critical chance is capped at 75% and dodge at 50%. Reaching the cap exactly already counts
    /// as capped, 49% does not, and large plain numbers are shortened.
    /// </summary>
    [Theory]
    [InlineData(AttributeType.CritRate, 0.9f, "[75%]")]
    [InlineData(AttributeType.Dodge, 0.5f, "[50%]")]
    [InlineData(AttributeType.Dodge, 0.49f, "49%")]
    [InlineData(AttributeType.PetDamage, 0.075f, "7.5%")]
    [InlineData(AttributeType.Health, 12345, "12.3K")]
    public void ValuesAreWrittenForPlayers(AttributeType type, float value, string expected)
    {
        Assert.Equal(expected, AttributeUtility.FormatValue(TestAttributes.Of(type), value, (_, parameters) => $"[{parameters[0]}]"));
        // When the translated text comes back empty, the number gets " (Max)" instead. Expected
        // values without brackets pass through Replace unchanged, so uncapped values must look the
        // same with either callback.
        Assert.Equal(expected.Replace("[", "").Replace("]", " (Max)"), AttributeUtility.FormatValue(TestAttributes.Of(type), value, (_, _) => ""));
    }
}
