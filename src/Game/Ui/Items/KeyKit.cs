using System.Globalization;
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>What pages that spend keys share.</summary>
public static class KeyKit
{
    /// <summary>"1/2", or the number alone where days bring none; pale red without any.</summary>
    public static void ShowKeys(this Label label, string itemName)
    {
        int count = ItemControl.CountOwned(itemName), target = AllItem.dictData?.GetValueOrDefault(itemName)?.ResolvedDailyTopUpTarget ?? 0;
        label.Text = target > 0 ? string.Create(CultureInfo.InvariantCulture, $"{count}/{target}") : UtilityTextFormat.GetNumFormat(count);
        label.Color = count > 0 ? KitColors.White : KitColors.Poor;
    }

    /// <summary>Lets something that has changed swell for a moment.</summary>
    /// <param name="from">The size that it begins with.</param>
    public static void Pop(this SceneObject thing, float from = 1.15f)
    {
        Tween.KillAll(thing.Transform, complete: true);
        thing.Transform.LocalScale = new Vector2(from);
        _ = thing.Transform.TweenScale(1, 0.3f).WithEase(Ease.OutBack).Unscaled();
    }
}
