namespace HammerHatch.Dungeons;

/// <summary>Marks a page about a single dungeon.</summary>
public sealed class UIDungeon : Component;
