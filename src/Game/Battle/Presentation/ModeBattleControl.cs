namespace HammerHatch.Battle.Presentation;

/// <summary>Opens the pages that are seen in a battle. There are none yet.</summary>
public static partial class ModeBattleControl
{
    public static void OnOpen(string pageName)
    {
    }
}
