/*
 * Checks how a rarity picks a frame and a colour in the interface. Both tests give one sheet to a
 * UtilityColor component, from which the colours are then read. The first leads a single
 * RarityViewNode through several rarities, so each step also shows what the step before left
 * behind.
 */
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Game.Tests.Core;

public sealed class RarityViewTests : TestGame
{
    private static readonly Rgba Violet = new(0.5f, 0, 1);
    private readonly ColorSheet sheet = new() { rariyColors = { colorRarityEpic = Violet, colorRarityRare = new Rgba(1, 0, 0) } };

    [Fact]
    public void EachRarityHasItsFrame()
    {
        Scenes.Create("colors").Add<UtilityColor>().Init(sheet);
        SceneObject root = SceneObject.Ui("rarity"), normal = root.AddChild("frame_normal"), arcane = root.AddChild("frame_arcane");
        Image image = normal.Add<Image>();
        RarityViewNode node = root.Add<RarityViewNode>();
        Scenes.Active.Add(root);

        node.SetRarity(Rarity.Epic);
        Assert.Equal((true, false, true, Violet), (normal.Active, arcane.Active, image.Enabled, image.Color));
        // Arcane has a frame of its own; the normal image is switched off but keeps the violet of
        // the step before.
        node.SetRarity(Rarity.Arcane);
        Assert.Equal((false, true, false, Violet), (normal.Active, arcane.Active, image.Enabled, image.Color));
        node.SetRarity(Rarity.None);
        Assert.Equal((false, false, Rgba.Clear), (normal.Active, arcane.Active, node.RarityColor));
    }

    [Fact]
    public void TextsTakeTheColourOfARarity()
    {
        UtilityColor colors = Scenes.Create("colors").Add<UtilityColor>();
        Assert.Throws<InvalidOperationException>(() => colors.Init(null));
        // The refused Init leaves no sheet, and without one the answer is white.
        Assert.Equal(Rgba.White, colors.GetRarityColor(Rarity.Rare));
        colors.Init(sheet);
        Assert.Equal("<color=#FF0000>a ring</color>", colors.GetStringRarityColor("a ring", Rarity.Rare));
    }
}
