using System.Globalization;

namespace HammerHatch.Battle;

/// <summary>
/// Lets the mode that launched a battle settle it, and shows the result. What a mode refuses is told in the log, and the result is
/// shown without rewards, so that the player can always leave.
/// </summary>
public static class BattleEndSettlementService
{
    /// <summary>Settles the battle that has just been decided; answers what its page shows.</summary>
    public static async Task<EndArgs> SettleAsync(BattleEndResultType result)
    {
        LevelData? level = BattleData.currentLevelData;
        BattleRunContext? run = BattleData.runContext;
        var page = new EndArgs
        {
            battleEndResultType = result,
            returnDestination = run?.returnDestination ?? BattleReturnDestination.Lobby,
            useConfirmAction = run?.source == BattleEntrySource.Plunder,
            isSettlementSaved = false,
        };
        if (run?.source.IsDuel() == true) page.settlementSource = run.source;
        if (run != null && IsSettled(run) && (BattleModes.Of(run.source) is not { } mode || !await mode.SettleAsync(run, level, result, page)))
            GLog.LogError(string.Format(CultureInfo.InvariantCulture,
                "=== BattleEndSettlementService: 入口与关卡类型不匹配，拒绝正式结算 source={0}, level={1}, type={2} ===", run.source, level?.levelName, level?.levelType));
        return page;
    }

    /// <param name="settlement">The battle's settlement, which stands whether the page opens or not.</param>
    /// <param name="canOpenEndPage">Whether the battle is still the one that ends; asked after the settlement.</param>
    public static async Task OpenAsync(Task<EndArgs> settlement, Func<bool>? canOpenEndPage)
    {
        EndArgs page = await settlement;
        if (canOpenEndPage?.Invoke() == false) return;

        if (page.settlementSource == BattleEntrySource.Dungeon || page.settlementSource.IsDuel()) page.targetLevel = LevelControl.HomeLevel?.Invoke();
        if (EndSystem.TryGetInstance(out EndSystem? end)) await end.OnOpen(page, canOpenEndPage);
        else if (BattleSystem.TryGetInstance(out _)) throw new InvalidOperationException("EndSystem 未初始化，无法打开战斗结算页");
    }

    /// <summary>Duels are settled for their rewards alone; everything else must also bring its mode forward.</summary>
    private static bool IsSettled(BattleRunContext run) => run.options.grantRewards && (run.options.advanceProgress || run.source.IsDuel());
}
