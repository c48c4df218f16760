/*
 * Fills an experience bar, writes its numbers and switches the signs that go with its state. Init
 * and InitLocked make the bar active and set its state, while OnRefresh only updates one that is
 * already active, so after Clear one of the first two is needed. The signs are optional and go
 * through OptionalParts.Show.
 */
using System.Globalization;

namespace HammerHatch.Ui;

/// <summary>A bar of experience with its numbers, and signs for "ready", "highest level" and "locked".</summary>
public sealed class UISharedBarXP : Component
{
    public required Image barFill { get; init; }

    public required Label textExp { get; init; }

    /// <summary>Shown when there is enough for the next level.</summary>
    public SceneObject? objBarFull { get; init; }

    /// <summary>Shown at the highest level.</summary>
    public SceneObject? objFillMax { get; init; }

    public SceneObject? objLock { get; init; }

    public void Init(int currentExp, int expNeeded, bool canUpgrade, bool isMaxLevel)
    {
        Object.Active = true;
        OnRefresh(currentExp, expNeeded, canUpgrade, isMaxLevel);
    }

    public void OnRefresh(int currentExp, int expNeeded, bool canUpgrade, bool isMaxLevel)
    {
        objLock.Show(false);
        if (isMaxLevel)
        {
            SetFill(1);
            SetStateObjects(false, true);
            return;
        }
        // The lower bound of 1 avoids a division by zero: 0 of 0 reads "0/1" with an empty bar,
        // and 30 of 120 gives a fill of 0.25.
        int current = Math.Max(0, currentExp), needed = Math.Max(1, expNeeded);
        SetBar((float)current / needed, string.Create(CultureInfo.InvariantCulture, $"{current}/{needed}"));
        // canUpgrade can show the sign even where the numbers alone fall short.
        SetStateObjects(current >= needed || canUpgrade, false);
    }

    public void InitLocked()
    {
        Object.Active = true;
        SetFill(0);
        SetStateObjects(false, false);
        objLock.Show(true);
    }

    public void SetFill(float fillAmount) => barFill.FillAmount = fillAmount;

    public void SetBar(float fillAmount, string text)
    {
        SetFill(fillAmount);
        textExp.Text = text;
    }

    public void SetStateObjects(bool showUpgradeReady, bool showMax)
    {
        objBarFull.Show(showUpgradeReady);
        objFillMax.Show(showMax);
    }

    public void Clear()
    {
        SetFill(0);
        SetStateObjects(false, false);
        objLock.Show(false);
        Object.Active = false;
    }
}

/// <summary>Showing and hiding parts that a template may lack.</summary>
internal static class OptionalParts
{
    /// <summary>
    /// An extension method can be called on null, so callers pass optional parts without checking
    /// them.
    /// </summary>
    public static void Show(this SceneObject? part, bool visible)
    {
        if (part.Exists()) part.Active = visible;
    }
}
