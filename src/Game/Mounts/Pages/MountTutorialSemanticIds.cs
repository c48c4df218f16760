namespace HammerHatch.Mounts;

/// <summary>What guides point at in the stable.</summary>
public static class MountTutorialSemanticIds
{
    public const string OpenMount = "btn_mount_tab", RecommendedMount = "btn_mount_recommended", Unlock = "btn_mount_unlock", Equip = "btn_mount_equip";

    /// <summary>The first mount that can be invited, else the first that could be ridden instead; -1 for none.</summary>
    public static int FindRecommendedIndex(IReadOnlyList<MountCatalogEntry>? entries)
    {
        for (int i = 0; i < entries?.Count; i++)
            if (entries[i] is { userMount: null, isStarUnlocked: true }) return i;
        for (int i = 0; i < entries?.Count; i++)
            if (entries[i] is { userMount: not null, isEquipped: false }) return i;
        return -1;
    }
}
