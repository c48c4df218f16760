namespace HammerHatch.Gear;

/// <summary>The badge with the level of a piece of gear.</summary>
public static class GearEnhancementTextUtility
{
    /// <summary>Shows a level, or nothing for 0. False where the badge or its label is missing; what is there is hidden then.</summary>
    public static bool SetValue(SceneObject? objEnhancement, Label? textEnhancement, int level)
    {
        if (!objEnhancement.Exists() || !textEnhancement.Exists())
        {
            if (textEnhancement.Exists())
            {
                textEnhancement.Text = "";
                textEnhancement.Object.Active = false;
            }
            return false;
        }
        textEnhancement.Text = level >= 1 ? $"Lv.{level}" : "";
        objEnhancement.Active = level > 0;
        return true;
    }
}
