/*
 * Checks the catalogue that lists gear by the place it is worn, and the store that shifts where a
 * piece is drawn on the player. Both work on the loaded gear tables, so the constructor brings
 * those up and clears the catalogue's cache before each test.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;
using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Gear;

/// <summary>What tools ask about the looks of gear.</summary>
public sealed class GearCatalogTests
{
    public GearCatalogTests()
    {
        GearTables.BringUp();
        GearCatalog.ClearCache();
        // Whoever wears the piece is dressed anew.
        KitArt.Library = new ArtLibrary(Path.Combine(Repository.Content, "art"));
        // The puppets are built from the art library assigned just above, so the two assignments
        // must keep this order.
        GamePuppets.Library = new PuppetLibrary(KitArt.Library, new ClipLibrary(Path.Combine(Repository.Content, "anim")));
    }

    [Fact]
    public void Pieces_of_a_place_come_in_the_order_of_their_names()
    {
        List<GearEntry> helmets = GearCatalog.GetEntries(GearSlot.Helmet);
        Assert.Equal(helmets.Select(entry => entry.id).Order(StringComparer.Ordinal), helmets.Select(entry => entry.id));
        Assert.Same(helmets[0], GearCatalog.GetDefaultEntry(GearSlot.Helmet));
        // Emptying the returned list must not empty the catalogue, so callers get a list of their
        // own.
        helmets.Clear();
        Assert.NotEmpty(GearCatalog.GetEntries(GearSlot.Helmet));
        // The name exists, but under another place: an entry is found only by place and name
        // together.
        Assert.Null(GearCatalog.GetEntry(GearSlot.Ring, GearSystem.StarterForgeHelmetName));
    }

    [Fact]
    public void Where_a_piece_sits_can_be_changed_unless_it_is_not_seen()
    {
        BattleGearData helmet = AllBattleGear.dictData![GearSystem.StarterForgeHelmetName];
        Vector2 before = helmet.playerVisualOffset;
        // The offset is written into the table row itself, which is why the old value is put back
        // further down.
        GearOffsetStore.SetOffset(GearSlot.Helmet, helmet.Name, new GearOffset2D(new Vector2(0.25f, -0.5f)));
        Assert.Equal(new Vector2(0.25f, -0.5f), helmet.playerVisualOffset);
        Assert.True(GearOffsetStore.TryGetOffset(GearSlot.Helmet, helmet.Name, out GearOffset2D offset));
        Assert.Equal((0.25f, -0.5f), (offset.position!.x, offset.position.y));
        GearOffsetStore.SetOffset(GearSlot.Helmet, helmet.Name, new GearOffset2D(before));
        Assert.False(GearOffsetStore.TryGetOffset(GearSlot.Ring, GearSystem.StarterForgeRingName, out _));
    }
}
