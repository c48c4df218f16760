using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Growth;

/// <summary>The hero's practice, and the page on which it stands beside nest and tunes.</summary>
public sealed class GrowthModule : GameModule
{
    public override IEnumerable<GameRecord> Records => [GrowSystem.Saved];

    public override void Reset() => TalentSystem.ResetRuntimeState();

    public override void AddTemplates(TemplateShelf shelf)
    {
        shelf.Add(UIGrow.Address, UIGrow.Build);
        shelf.AddGrowTab(GrowViewType.Grow, GrowView.Build);
        shelf.Add(UITalent.Address, UITalent.Build);
        shelf.Add(GrowIAPView.Address, GrowIAPView.Build);
    }
}
