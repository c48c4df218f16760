namespace HammerHatch.Battle;

public static class CanvasGroupBattleExtensions
{
    /// <summary>Shows a group and lets it be used, or neither.</summary>
    public static void ApplyVisible(this CanvasGroup? group, bool visible)
    {
        if (group == null) return;
        group.Alpha = visible ? 1 : 0;
        group.Interactable = group.BlocksInput = visible;
    }
}
