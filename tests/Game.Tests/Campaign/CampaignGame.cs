using HammerHatch.Campaign;
using HammerHatch.Engine.Assets;
using HammerHatch.Game.Tests.Core;

namespace HammerHatch.Game.Tests.Campaign;

/// <summary>A running program with the shipped tables and a campaign that nobody has played.</summary>
public class CampaignGame : TestGame
{
    private static readonly DataSet Tables = GameTables.Read(Repository.Content);

    public CampaignGame()
    {
        Runtime.Assets.AddSource(Tables);
        Tables.Find<GameDataCollection>(GameDataCollection.AssetName)!.Init();
        System = Scenes.Create("systems").Add<CampaignSystem>();
        TakeLog();
    }

    public CampaignSystem System { get; }

    /// <summary>Stands before a level, which is loaded.</summary>
    public void StandBefore(int chapter, int level)
    {
        CampaignSystem.userdata.completedLevelCount = (chapter - 1) * 10 + level - 1;
        Complete(System.Init());
    }

    public override void Dispose()
    {
        CampaignStageRuntime.Reset();
        base.Dispose();
        GC.SuppressFinalize(this);
    }
}
