namespace HammerHatch.Battle.Weapons;

/// <summary>One tune that a hero takes into a battle. Nobody has learned any yet.</summary>
public sealed class BattleSpellLoadoutEntry;
