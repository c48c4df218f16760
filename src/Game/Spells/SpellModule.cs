using HammerHatch.Assets;

namespace HammerHatch.Spells;

/// <summary>Tunes that the hero hums in battle.</summary>
public sealed class SpellModule : GameModule
{
}
