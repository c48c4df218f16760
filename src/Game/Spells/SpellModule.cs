using HammerHatch.Assets;

namespace HammerHatch.Spells;

/// <summary>Tunes: what the player has learned, and what the hero hums in battle.</summary>
public sealed class SpellModule : GameModule
{
    public override void Begin()
    {
        AllGrowSpell.ResetRuntime();
        GrowSpellConfig.ResetRuntime();
        GrowSpellSystem.RegisterModuleData();
    }
}
