using HammerHatch.Assets;
using HammerHatch.Battle;

namespace HammerHatch.Plunder;

/// <summary>Fights over other players' lunch.</summary>
public sealed class PlunderModule : GameModule
{
    public override void Begin()
    {
        BattleModes.Register(BattleEntrySource.Plunder, new PlunderBattle());
    }
}
