/*
 * Gives the popup of a mount two developer actions: one gains mount tokens, the other raises the
 * shown mount to its top level. AddTo makes the buttons and RegisterDebugActions ties the same ids
 * to the methods, so both must change together. Failures are written to the log.
 */
using HammerHatch.Mounts;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>For those who build the game: stamps, and the shown mount at the top, on the popup of a mount.</summary>
public sealed class DebugMount : DebugMenuBase
{
    public const string AddMountTokenAction = "add_mount_token", SetCurrentMountMaxLevelAction = "set_current_mount_max_level";
    /// <summary>
    /// The button's text "50 stamps" is written out in AddTo and doesn't follow this number.
    /// </summary>
    public const int DebugMountTokenCount = 50;

    /// <summary>Whose mount is raised.</summary>
    public PopupMountInfo? popupMountInfo;

    /// <summary>Hangs the menu onto the popup.</summary>
    internal static void AddTo(SceneObject popup) => popup.DebugMenu<DebugMount>(
        "debug_menu", 1020, 200, (AddMountTokenAction, "50 stamps"), (SetCurrentMountMaxLevelAction, "To the top")).popupMountInfo = popup.Get<PopupMountInfo>();

    public void AddMountToken()
    {
        if (!ItemControl.TryGainItem(ItemConstant.TOKEN_MOUNT, DebugMountTokenCount, out _))
            GLog.LogError("=== DebugMount: 增加坐骑货币失败，请检查 ItemSystem 和 item_token_mount 配置 ===");
    }

    public void SetCurrentMountMaxLevel()
    {
        // Read at the press, so it is the mount the popup shows at that moment. A missing popup
        // gives an empty id, which ends in the log before MountSystem is asked.
        string id = popupMountInfo.Exists() ? popupMountInfo.CurrentMountInstanceId : "";
        if (id.Length == 0) GLog.LogError("=== DebugMount: 当前详情没有已解锁坐骑，无法设置满级 ===");
        else if (!MountSystem.TryGetInstance(out MountSystem? mounts) || !mounts.DebugSetMountMaxLevel(id))
            GLog.LogError("=== DebugMount: 设置坐骑满级失败，instanceId=" + id + " ===");
    }

    protected override void RegisterDebugActions()
    {
        RegisterDebugAction(AddMountTokenAction, AddMountToken);
        RegisterDebugAction(SetCurrentMountMaxLevelAction, SetCurrentMountMaxLevel);
    }
}
