/*
 * Hooks the campaign into the game: Begin installs the progress source, battle mode and home
 * level, Records hands over the saved state, and Reset lets the loaded stages go.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Guide;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Campaign;

/// <summary>The road of a thousand levels.</summary>
public sealed class CampaignModule : GameModule
{
    public override IEnumerable<GameRecord> Records => [CampaignSystem.Saved, MilestoneSystem.Saved];

    public override void Begin()
    {
        CampaignProgress.Current = new CampaignRoad();
        BattleModes.Register(BattleEntrySource.Campaign, new CampaignBattle());
        // Assigned as a method, not as a value, so each call looks the level up afresh.
        LevelControl.HomeLevel = CampaignSystem.GetCurrentCampaignLevelData;
    }

    public override void Reset() => CampaignStageRuntime.Reset();

    public override void AddTemplates(TemplateShelf shelf)
    {
        PopupCampaignInfo.AddTo(shelf);
    }
}
