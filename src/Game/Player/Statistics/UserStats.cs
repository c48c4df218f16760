/*
 * Holds the lifelong counters and the rules that keep them sensible. EnsureValid repairs values
 * that are negative or contradict each other, and the On methods each raise one counter by one
 * through Next.
 */
namespace HammerHatch.Player;

/// <summary>What the player has done in all his life. Saved under these names, in this order; a full counter stays full.</summary>
public sealed class UserStats
{
    /// <summary>Seconds.</summary>
    public int totalPlayTime { get; set; }
    public int battleCount { get; set; }
    public int winCount { get; set; }
    public int failCount { get; set; }
    public int enemyKill { get; set; }
    public int plunderBattleCount { get; set; }

    public void EnsureValid()
    {
        // The single counters are lifted to 0 before the sum below uses them, or a negative one
        // would lower it.
        totalPlayTime = Math.Max(0, totalPlayTime);
        winCount = Math.Max(0, winCount);
        failCount = Math.Max(0, failCount);
        enemyKill = Math.Max(0, enemyKill);
        plunderBattleCount = Math.Max(0, plunderBattleCount);
        // Each win or loss was a battle: 3 wins and 2 losses raise a count of 4 to 5. The sum is
        // made as a long, since two large ints would overflow, and is then capped.
        battleCount = Math.Max(battleCount, (int)Math.Min(int.MaxValue, (long)winCount + failCount));
    }

    public void OnPlayTime() => totalPlayTime = Next(totalPlayTime);

    public void OnLevelStart() => battleCount = Next(battleCount);

    public void OnPlunderBattleStart() => plunderBattleCount = Next(plunderBattleCount);

    public void OnLevelWin() => winCount = Next(winCount);

    public void OnLevelFail() => failCount = Next(failCount);

    public void OnEnemyKill() => enemyKill = Next(enemyKill);

    /// <summary>
    /// Adding one to the largest int would wrap round to a negative number.
    /// </summary>
    private static int Next(int count) => count == int.MaxValue ? count : count + 1;
}
