using HammerHatch.Battle;
using HammerHatch.Growth;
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

/// <summary>A lost one, without anything to take home; "level": with a lesson learned all the same.</summary>
internal sealed class SettlementDefeatPlace : IShotPlace
{
    public string Name => "settlement-defeat";

    public string[] Moments => ["level"];

    public void Go(ShotGame game, string[] args)
    {
        if (args is ["level"]) GrowSystem.userdata.growExperience = GrowRules.ExperiencePerLevel - 1;
        Crowd.Fight(game);
        if (args is ["level"]) game.Wait(8); // until somebody has fallen
        BattleSystem.Instance.OnBattleEnd(BattleEndResultType.Defeat);
        game.Until(() => game.Shows("btn_confirm") || game.Shows("btn_claim"), "the battle is lost");
        game.Wait(1);
    }
}

/// <summary>Presents of several kinds; "shot reward many": more than find room at once, in large numbers.</summary>
internal sealed class RewardPlace : IShotPlace
{
    private static readonly string[] Many =
    [
        ItemConstant.CURRENCY_COIN, ItemConstant.CURRENCY_GEM, ItemConstant.CURRENCY_HAMMER, ItemConstant.MAT_PET_FOOD, ItemConstant.TOKEN_GACHA, ItemConstant.TOKEN_SPELL, ItemConstant.TOKEN_MOUNT,
        ItemConstant.KEY_DUNGEON_001, ItemConstant.KEY_DUNGEON_002, ItemConstant.KEY_DUNGEON_003, "item_shard_mount_001", "item_shard_mount_002", "item_shard_mount_003", "item_shard_mount_004",
    ];

    public string Name => "reward";

    public string? Popup => "popup_reward";

    public void Go(ShotGame game, string[] args)
    {
        RewardSystem.Instance.OnReward(args.Contains("many")
            ? [.. Many.Select(static (item, i) => new RewardArgs(item, 123456789 >> i))]
            : [new("item_currency_coin", 1200), new("item_currency_gem", 30), new("item_mat_pet_food", 12), new("item_token_gacha", 2), new("item_shard_mount_001", 5)],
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
