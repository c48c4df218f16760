using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Growth;

namespace HammerHatch.Spells;

/// <summary>Tunes: what the player has learned, and what the hero hums in battle.</summary>
public sealed class SpellModule : GameModule
{
    public override IEnumerable<GameRecord> Records => [GrowSpellSystem.Saved];

    public override void Begin()
    {
        AllGrowSpell.ResetRuntime();
        GrowSpellConfig.ResetRuntime();
    }

    public override void AddTemplates(TemplateShelf shelf)
    {
        shelf.AddGrowTab(GrowViewType.Spell, GrowSpellView.Build);
        shelf.Add(GrowSpellViewInfo.Address, GrowSpellViewInfo.Build);
    }
}
