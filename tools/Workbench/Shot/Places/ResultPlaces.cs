using HammerHatch.Battle;
using HammerHatch.Player;
using HammerHatch.Rewards;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>What a won battle has brought.</summary>
internal sealed class SettlementPlace : IShotPlace
{
    public string Name => "settlement";

    public int Progress => 13;

    public void Go(ShotGame game, string[] args)
    {
        Crowd.Fight(game);
        game.Until(() => game.Shows("btn_claim"), "the battle is won");
        game.Wait(1);
    }
}

/// <summary>A lost one, without anything to take home.</summary>
internal sealed class SettlementDefeatPlace : IShotPlace
{
    public string Name => "settlement-defeat";

    public void Go(ShotGame game, string[] args)
    {
        Crowd.Fight(game);
        BattleSystem.Instance.OnBattleEnd(BattleEndResultType.Defeat);
        game.Until(() => game.Shows("btn_confirm") || game.Shows("btn_claim"), "the battle is lost");
        game.Wait(1);
    }
}

/// <summary>Presents of several kinds.</summary>
internal sealed class RewardPlace : IShotPlace
{
    public string Name => "reward";

    public string? Popup => "popup_reward";

    public void Go(ShotGame game, string[] args)
    {
        RewardSystem.Instance.OnReward([new("item_currency_coin", 1200), new("item_currency_gem", 30), new("item_mat_pet_food", 12), new("item_token_gacha", 2), new("item_shard_mount_001", 5)],
            RewardViewType.Overlay);
        game.Until(() => game.Shows("btn_take"), "the presents are there");
        game.Wait(1);
    }
}

/// <summary>The notice that the player has become stronger.</summary>
internal sealed class PowerPlace : IShotPlace
{
    public string Name => "toast-power";

    public void Go(ShotGame game, string[] args) => PowerSystem.Instance.OnDebugToastPower();
}
