using System.Globalization;

namespace HammerHatch.Battle;

/// <summary>
/// A boss's health as a whole, and in lines that are lost one after the other, so that every hit can be seen: up to a hundred, never
/// more than there is health. The first line takes what does not go into equal ones. What was just lost stays visible for a moment.
/// </summary>
public sealed class BattleHealthBoss : Component, IFrameUpdate
{
    private const int HEALTH_LINE_COUNT = 100;

    private int maxBossHealth, healthPerline = 1, firstHealthPerline = 1, lineCount = 1, targetHealth, shownHealth, deltaHealth;

    public required Label textBossHealth { get; init; }

    public required Label textBossHealthBarCount { get; init; }

    /// <summary>All that is left.</summary>
    public required Image barBossHealth { get; init; }

    /// <summary>The same a moment ago.</summary>
    public required Image barLost { get; init; }

    /// <summary>Shown while there are further lines.</summary>
    public required Image healthBackground { get; init; }

    /// <summary>Share of the gap that is caught up in a second.</summary>
    public float deltaLerpSpeed { get; init; } = 5;

    /// <summary>The line that is being lost.</summary>
    public required Image healthDelta { get; init; }

    /// <summary>Health that is shown now; it follows the true one.</summary>
    public int ShownHealth => shownHealth;

    public void OnInit() => maxBossHealth = shownHealth = 0;

    /// <summary>Begins with a full bar.</summary>
    public void OnUpdateMaxHealth(int max)
    {
        maxBossHealth = shownHealth = deltaHealth = Math.Max(0, max);
        lineCount = Math.Clamp(maxBossHealth, 1, HEALTH_LINE_COUNT);
        healthPerline = Math.Max(1, maxBossHealth / lineCount);
        firstHealthPerline = Math.Max(1, maxBossHealth - (lineCount - 1) * healthPerline);
        OnUpdateBossHealth(maxBossHealth);
    }

    /// <summary>At nothing left, the bar is over until it begins anew.</summary>
    public void OnUpdateBossHealth(int current)
    {
        if (maxBossHealth == 0) return;
        targetHealth = Math.Min(current, maxBossHealth);
        textBossHealth.Text = Math.Max(current, 0).ToString(CultureInfo.InvariantCulture);
        textBossHealthBarCount.Text = string.Create(CultureInfo.InvariantCulture, $"x{(current <= 0 ? 0 : GetHealthBarLeft(current))}");
        if (current <= 0) maxBossHealth = 0;
    }

    /// <summary>Lines that are not empty.</summary>
    public int GetHealthBarLeft(int health)
    {
        if (health <= 0) return 0;
        int below = (lineCount - 1) * healthPerline;
        return health > below ? lineCount : (health + healthPerline - 1) / healthPerline;
    }

    /// <summary>How full the uppermost of these lines is.</summary>
    public float GetHealthRatio(int health)
    {
        int line = GetHealthBarLeft(health);
        if (line == 0) return 0;
        float rest = health - (line - 1) * healthPerline;
        return Math.Clamp(rest / (line == lineCount ? firstHealthPerline : healthPerline), 0, 1);
    }

    public void FrameUpdate()
    {
        float share = Math.Clamp(Time.Delta * deltaLerpSpeed, 0, 1);
        shownHealth = Approach(shownHealth, targetHealth, share);
        deltaHealth = Approach(deltaHealth, shownHealth, share);
        float full = firstHealthPerline + (lineCount - 1) * healthPerline;
        healthBackground.Enabled = GetHealthBarLeft(shownHealth) > 1;
        barBossHealth.FillAmount = shownHealth / full;
        barLost.FillAmount = deltaHealth / full;
        healthDelta.FillAmount = GetHealthRatio(deltaHealth);
    }

    /// <summary>At least one, so that a small heal shows as well as a small wound.</summary>
    private static int Approach(int from, int to, float share)
    {
        int gap = to - from;
        if (share <= 0 || gap == 0) return from;
        if (Math.Abs(gap) < 2) return to;
        int step = (int)(gap * share);
        return from + (step != 0 ? step : Math.Sign(gap));
    }
}
