/*
 * Joins plunder to the rest of the game: it offers the record to be saved, registers the battle
 * mode for plunder entries and extends the entrance's template with PlunderStock.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;

namespace HammerHatch.Plunder;

/// <summary>Fights over other players' lunch.</summary>
public sealed class PlunderModule : GameModule
{
    public override IEnumerable<GameRecord> Records => [PlunderSystem.Saved];

    public override void Begin() => BattleModes.Register(BattleEntrySource.Plunder, new PlunderBattle());

    public override void AddContent(GameContent content) => content.Templates.Extend("feature_entrance_" + PlunderSystem.FeatureName, PlunderStock.AddTo);
}
