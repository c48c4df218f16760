/*
 * Searches the opponents every frame until it finds a living boss, then passes his health to the
 * bar whenever it changes. Follow is the one place that picks the boss, forgets the last values
 * sent and turns the bar on or off. Enabling the component starts the cycle afresh without a boss.
 */
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>Shows the bar of a boss while one lives, and keeps it up to date. When he falls, it runs empty before it goes.</summary>
public sealed class BattleBossWatch : Component, IFrameUpdate
{
    private const float FarewellSeconds = 0.9f;

    private readonly List<UnitBase> enemies = [];
    private UnitBase? boss;
    private int seenHealth, seenMaximum;
    private float farewell;

    public required BattleHealthBoss bar { get; init; }

    /// <summary>Announces him, once.</summary>
    public BattleCutInFight? banner { get; init; }

    public void FrameUpdate()
    {
        if (farewell > 0)
        {
            // The bar stays active during this wait so that it can run empty; the next search
            // hides it if no new boss is found.
            farewell -= Time.Delta;
            return;
        }
        if (boss == null) Follow(FindBoss());
        if (boss == null) return;
        if (!boss.Exists() || !boss.IsAlive)
        {
            bar.OnUpdateBossHealth(0);
            boss = null;
            farewell = FarewellSeconds;
            return;
        }
        // Rounded up, so 0.4 health left counts as 1; a 0 would already end the bar.
        int health = (int)MathF.Ceiling(boss.CurrentHealth), maximum = (int)MathF.Ceiling(boss.MaxHealth);
        // The maximum goes first, because the bar ignores health while its maximum is 0.
        if (maximum != seenMaximum) bar.OnUpdateMaxHealth(seenMaximum = maximum);
        else if (health == seenHealth) return;
        bar.OnUpdateBossHealth(seenHealth = health);
    }

    protected override void OnEnable()
    {
        banner?.Init();
        farewell = 0;
        Follow(null);
    }

    private void Follow(UnitBase? found)
    {
        boss = found;
        seenHealth = seenMaximum = 0;
        bar.Object.Active = found != null;
        if (found == null) return;
        bar.OnInit();
        banner?.Announce(found.RuntimeData!.unitData!.displayKey);
    }

    private UnitBase? FindBoss()
    {
        BattleUnitRegistry.FillOpponents(BattleUnitControl.PlayerUnit, enemies);
        foreach (UnitBase enemy in enemies)
            if (enemy is { IsAlive: true, RuntimeData.unitData.enemyRank: EnemyRank.Boss }) return enemy;
        return null;
    }
}
