using HammerHatch.Ui;

namespace HammerHatch.Gear;

/// <summary>What the extras of gear do, in a line each. A tap on a piece's values opens it.</summary>
public sealed class PopupGearAttribute : PopupBase
{
    private const float Width = 936, Height = 1340, RowLeft = 54, RowTop = 96, RowStep = 120;

    /// <summary>Names of the extras in texts and drawings, those of every blow first.</summary>
    private static readonly string[] Extras =
    [
        "crit_rate", "crit_damage", "lifesteal", "dodge", "melee_damage", "throwing_damage", "staff_damage", "skill_damage", "skill_cooldown", "pet_damage",
    ];

    public static SceneObject Build()
    {
        PopupFrame frame = FrameKit.Popup(GearSystem.PopupGearAttributeName, "gear:small_print", Width, Height);
        for (int i = 0; i < Extras.Length; i++)
        {
            string extra = Extras[i];
            SceneObject row = frame.Panel.Box(extra, RowLeft, RowTop + i * RowStep, Width - 2 * RowLeft, RowStep);
            if (i > 0) row.Area("rule", 0, -2, Width - 2 * RowLeft, 4, KitColors.Quiet.WithAlpha(0.2f)).CatchesTouches = false;
            row.Icon("icon", "icon_attribute_" + extra, 44, RowStep / 2, 78);
            row.Note("name", "attribute:" + extra, 106, 40, 710, 36);
            row.Note("what", $"attribute:{extra}.description", 106, 82, 710, 29, KitColors.Quiet);
        }
        frame.Root.Add(new PopupGearAttribute());
        return frame.Root;
    }
}
