namespace HammerHatch.Mounts;

public static class EventNameMount
{
    /// <summary>The hero rides another mount, or none. Carries <see cref="MountEquippedChangedArgs"/>.</summary>
    public const string EVENT_MOUNT_EQUIPPED_CHANGED = "EVENT_MOUNT_EQUIPPED_CHANGED";

    /// <summary>A mount came or became better; all of them together make everybody stronger. Carries <see cref="MountCollectionChangedArgs"/>.</summary>
    public const string EVENT_MOUNT_COLLECTION_CHANGED = "EVENT_MOUNT_COLLECTION_CHANGED";
}

public sealed class MountEquippedChangedArgs : Core.EventArgs
{
    /// <summary>Null where the hero got off.</summary>
    public string? instanceId;

    /// <inheritdoc cref="instanceId"/>
    public string? mountId;
}

public sealed class MountCollectionChangedArgs : Core.EventArgs
{
    public string? instanceId;
    public string? mountId;
}

/// <summary>Asks for the page of one mount.</summary>
public sealed class PopupMountInfoArgs() : Ui.PopupArgs(MountSystem.PopupMountInfo)
{
    public string mountId = "";
}
