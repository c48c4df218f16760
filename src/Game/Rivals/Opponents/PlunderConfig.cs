using HammerHatch.Engine.Assets;
using HammerHatch.Gear;

namespace HammerHatch.Rivals;

/// <summary>Whom one meets in a duel, and what can be won. The arena draws its opponents by the same numbers.</summary>
public sealed partial class PlunderConfig : GameDataBootstrapAsset, IValidatedRow
{
    public const string AssetName = "config_plunder";

    private const float WidestCorrection = 0.95f;

    /// <summary>The installed one; null before the tables are up.</summary>
    public static PlunderConfig? Current { get; private set; }

    /// <summary>Seconds of real time after which a duel is lost.</summary>
    public float maxBattleDuration { get; set; } = 90;

    /// <summary>Boxes that can be won before one has to wait.</summary>
    public int maxRewardChestCount { get; set; } = 5;

    /// <summary>Minutes until all boxes are there again.</summary>
    public int rewardChestRecoveryMinutes { get; set; } = 30;

    /// <summary>One for each tier.</summary>
    public List<PlunderRewardChestData?>? rewardChests { get; set; } = [];

    /// <summary>How often one meets somebody weak, beside the other two.</summary>
    [OrZero]
    public float weakOpponentWeight { get; set; } = 50;

    /// <inheritdoc cref="weakOpponentWeight"/>
    [OrZero]
    public float equalOpponentWeight { get; set; } = 40;

    /// <inheritdoc cref="weakOpponentWeight"/>
    [OrZero]
    public float strongOpponentWeight { get; set; } = 10;

    /// <summary>Strength of a weak opponent beside the player's, least and most.</summary>
    public Vector2 weakOpponentPowerRatio { get; set; } = new(0.75f, 0.9f);

    /// <inheritdoc cref="weakOpponentPowerRatio"/>
    public Vector2 equalOpponentPowerRatio { get; set; } = new(0.95f, 1.05f);

    /// <inheritdoc cref="weakOpponentPowerRatio"/>
    public Vector2 strongOpponentPowerRatio { get; set; } = new(1.15f, 1.35f);

    /// <summary>How often a strong opponent has something rarer than the player owns.</summary>
    [OrZero]
    public float strongOpponentAdvantageChance { get; set; } = 0.65f;

    /// <summary>Hero's damage, before all is brought to the strength above.</summary>
    public float opponentHeroDamageMultiplier { get; set; } = 0.85f;

    /// <summary>Hero's health.</summary>
    public float opponentHeroHealthMultiplier { get; set; } = 0.9f;

    /// <summary>Pets' damage.</summary>
    public float opponentPetDamageMultiplier { get; set; } = 0.85f;

    /// <summary>Pets' health.</summary>
    public float opponentPetHealthMultiplier { get; set; } = 0.9f;

    /// <summary>How far damage and health of another gear are brought back towards the player's, as a share.</summary>
    [OrZero]
    public float opponentBalanceCorrectionRange { get; set; } = 0.25f;

    /// <summary>What evens a duel out between two kinds of weapon; a kind without a row needs nothing.</summary>
    public List<DuelWeaponFactorData> duelWeaponFactors { get; set; } = [];

    /// <summary>
    /// What pets and tunes are worth in a duel, as a part of the strength that they are counted with. A tune begins with its whole rest ahead,
    /// and half of the duels end before it sounds.
    /// </summary>
    [OrZero]
    public float duelPetWorth { get; set; } = 1;

    /// <inheritdoc cref="duelPetWorth"/>
    [OrZero]
    public float duelTuneWorth { get; set; } = 1;

    /// <summary>How much stronger or weaker an opponent is on a good or a bad day, as a share: else a pair would always end alike.</summary>
    public float duelForm { get; set; }

    /// <summary>What pets and tunes of these strengths are worth in a duel.</summary>
    public double GetDuelWorth(long pets, long tunes) => duelPetWorth * (double)pets + duelTuneWorth * (double)tunes;

    public int RewardChestRecoverySeconds => Math.Max(rewardChestRecoveryMinutes, 1) * 60;

    public float ResolvedOpponentBalanceCorrectionRange => Math.Clamp(opponentBalanceCorrectionRange, 0, WidestCorrection);

    /// <exception cref="InvalidOperationException">A value is out of its range.</exception>
    public override void InitializeRuntime()
    {
        if (!TryValidate(out string error)) throw new InvalidOperationException("PlunderConfig 配置无效：" + error);
        Current = this;
    }

    public static void ResetRuntime() => Current = null;

    public bool TryGetRewardChest(PlunderRewardChestTier tier, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out PlunderRewardChestData? chest)
    {
        chest = rewardChests?.Find(one => one?.tier == tier);
        return chest != null;
    }

    /// <summary>What the opponent's damage and health are multiplied with, for the weapons that meet; null stands for bare hands.</summary>
    public float GetDuelWeaponFactor(BattleWeaponCategory? playerWeapon, BattleWeaponCategory? opponentWeapon) =>
        playerWeapon == null || opponentWeapon == null ? 1 : duelWeaponFactors.Find(row => row.playerWeapon == playerWeapon)?.Against(opponentWeapon.Value) ?? 1;
}
