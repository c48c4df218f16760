using System.Globalization;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Mounts;

/// <summary>How the stable writes what mounts add, and compares it with the ridden one.</summary>
public static class MountTexts
{
    /// <summary>Smaller differences are none.</summary>
    private const float SmallestDifference = 0.00001f;

    /// <summary>"+1.1%".</summary>
    public static string Bonus(float rate) => "+" + LocalForm.Percent(Math.Max(rate, 0) * 100);

    /// <summary>"x3", with a star beside it.</summary>
    public static string Stars(int count) => "x" + Math.Max(0, count).ToString(CultureInfo.InvariantCulture);

    /// <summary>All mounts add their share, whoever is ridden: a smaller one takes nothing away.</summary>
    public static ValueMark CompareBonus(float rate, float? ridden) => rate - ridden > SmallestDifference ? ValueMark.Better : ValueMark.None;

    /// <param name="ridden">Null where nothing is ridden.</param>
    public static ValueMark CompareAffix(AttributeType type, float value, IReadOnlyList<UserAttributeValue>? ridden)
    {
        foreach (UserAttributeValue? entry in ridden ?? [])
            if (entry != null && entry.TryResolve(out AttributeData? attribute, out float other) && attribute!.attributeType == type)
                return UtilityNumberRule.IsNearly(value, other) ? ValueMark.None : value > other ? ValueMark.Better : ValueMark.Worse;
        return ValueMark.Gained;
    }
}
