namespace HammerHatch.Gear;

// What each level of the anvil costs and gives.
public static partial class GearRarityProgression
{
    // The player whom the costs suit: he earns this much, and reaches the end after so many days.
    public const int TargetAccumulationDays = 150;
    public const int TargetCoinProductionPerMinute = 60;
    public const int TargetTotalCoinCost = TargetAccumulationDays * 24 * 60 * TargetCoinProductionPerMinute;

    /// <summary>Seconds that a step takes at least, if it takes any.</summary>
    public const int MinimumUpgradeDurationSeconds = 180;

    /// <summary>Seconds that a step takes at most.</summary>
    public const int MaximumUpgradeDurationSeconds = 78300;

    /// <summary>Coins from level n to n + 1, at n - 1.</summary>
    private static readonly int[] CoinCostByCurrentLevel =
    [
        100, 2000, 3650, 5860, 8020, 10680, 14560, 18220, 21800, 25320,
        38460, 46400, 53880, 61190, 68400, 92310, 102440, 111970, 121300, 130490,
        139580, 148600, 157550, 166440, 175290, 221790, 237120, 251560, 265680, 279600,
        293360, 307010, 320560, 334030, 347430, 415650, 446340, 475240, 503500, 531360,
        558910, 586230, 613350, 640310, 667120, 693810, 720380, 746850, 783000,
    ];

    /// <summary>Seconds of waiting from level n to n + 1, at n - 1. The first step takes none.</summary>
    private static readonly int[] UpgradeDurationSecondsByCurrentLevel =
    [
        0, 1530, 1800, 3600, 5400, 7219, 8696, 10016, 10800, 16200,
        19015, 21254, 23235, 24300, 32400, 34695, 36504, 38067, 39419, 40588,
        41595, 42450, 43168, 43200, 54000, 54854, 56017, 56949, 57691, 58266,
        58696, 58994, 59174, 59400, 70200, 70524, 72282, 73716, 74885, 75821,
        76553, 77098, 77476, 77701, 77787, 77787, 77787, 78300, 78300,
    ];

    /// <summary>Chances in percent by level, Common to Arcane; each row adds up to 100.</summary>
    private static readonly float[][] ChanceWeightsByLevel =
    [
        [100, 0, 0, 0, 0, 0, 0],
        [99.99f, 0.01f, 0, 0, 0, 0, 0],
        [99, 1, 0, 0, 0, 0, 0],
        [95, 5, 0, 0, 0, 0, 0],
        [94, 6, 0, 0, 0, 0, 0],
        [92.99f, 7, 0.01f, 0, 0, 0, 0],
        [91.95f, 8, 0.05f, 0, 0, 0, 0],
        [90.75f, 9, 0.25f, 0, 0, 0, 0],
        [89.5f, 10, 0.5f, 0, 0, 0, 0],
        [88, 11, 1, 0, 0, 0, 0],
        [85.99f, 12, 2, 0.01f, 0, 0, 0],
        [71.95f, 24, 4, 0.05f, 0, 0, 0],
        [57.75f, 36, 6, 0.25f, 0, 0, 0],
        [47.5f, 44, 8, 0.5f, 0, 0, 0],
        [37, 50, 12, 1, 0, 0, 0],
        [19.99f, 54, 24, 2, 0.01f, 0, 0],
        [3.95f, 56, 36, 4, 0.05f, 0, 0],
        [0, 53.75f, 40, 6, 0.25f, 0, 0],
        [0, 49.5f, 42, 8, 0.5f, 0, 0],
        [0, 43, 44, 12, 1, 0, 0],
        [0, 29, 45, 24, 2, 0, 0],
        [0, 16, 44, 36, 4, 0, 0],
        [0, 13, 43, 38, 6, 0, 0],
        [0, 10, 42, 40, 8, 0, 0],
        [0, 6, 40, 42, 12, 0, 0],
        [0, 1.99f, 34, 40, 24, 0.01f, 0],
        [0, 0.95f, 25, 38, 36, 0.05f, 0],
        [0, 0, 24.75f, 37, 38, 0.25f, 0],
        [0, 0, 23.5f, 36, 40, 0.5f, 0],
        [0, 0, 22, 35, 42, 1, 0],
        [0, 0, 20, 34, 44, 2, 0],
        [0, 0, 17, 33, 46, 4, 0],
        [0, 0, 14, 32, 48, 6, 0],
        [0, 0, 11, 31, 50, 8, 0],
        [0, 0, 8, 30, 50, 12, 0],
        [0, 0, 4.99f, 26, 45, 24, 0.01f],
        [0, 0, 1.95f, 22, 40, 36, 0.05f],
        [0, 0, 1, 21.75f, 41, 36, 0.25f],
        [0, 0, 0.5f, 21, 42, 36, 0.5f],
        [0, 0, 0, 20, 43, 36, 1],
        [0, 0, 0, 18, 44, 36, 2],
        [0, 0, 0, 15, 45, 36, 4],
        [0, 0, 0, 13, 47, 36, 4],
        [0, 0, 0, 11, 49, 36, 4],
        [0, 0, 0, 9, 51, 36, 4],
        [0, 0, 0, 7, 53, 36, 4],
        [0, 0, 0, 5, 55, 36, 4],
        [0, 0, 0, 3, 57, 36, 4],
        [0, 0, 0, 1, 59, 36, 4],
        [0, 0, 0, 0, 60, 36, 4],
    ];
}
