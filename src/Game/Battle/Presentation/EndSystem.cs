using HammerHatch.Battle.Flow;
using HammerHatch.Core;

namespace HammerHatch.Battle.Presentation;

/// <summary>Shows how a battle ended. There is no page for it yet, so the player goes straight home.</summary>
public sealed partial class EndSystem : Singleton<EndSystem>
{
    public void Init()
    {
    }

    /// <param name="isRequestActive">Whether the battle is still the one that ends.</param>
    public async Task OnOpen(EndArgs? args, Func<bool>? isRequestActive)
    {
        if (args == null) GLog.LogError("=== EndSystem: open args is null ===");
        else if (isRequestActive?.Invoke() != false && BattleSystem.TryGetInstance(out BattleSystem? battle))
            await battle.ReturnHomeFromSettlementAsync(args.targetLevel);
    }
}
