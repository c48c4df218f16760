using HammerHatch.Assets;

namespace HammerHatch.Rivals;

/// <summary>Invented players and the search for them.</summary>
public sealed class RivalsModule : GameModule
{
}
