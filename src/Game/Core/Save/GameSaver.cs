namespace HammerHatch.Core;

/// <summary>
/// Decides when the save is written. Play raises named actions; those that are marked for it save, at once where it matters, else
/// soon and together. "At once" is the end of the frame: a save asked for in the middle of a purchase or a settlement still holds all of
/// it. Who must know that the save is on the disk awaits <see cref="SaveNowAsync"/>. One write runs at a time.
/// </summary>
public sealed class GameSaver : Singleton<GameSaver>
{
    /// <summary>A request sooner after the last save than this waits as long; in seconds of scaled time.</summary>
    public const float SaveDelay = 1;

    /// <summary>Pause before a failed save is tried again, and between two notices about it; in seconds.</summary>
    private const float RetryDelay = 15, NoticeDelay = 300;

    private const string UnknownAction = "action_unknown", RetryAction = "save_retry", NotSavedTextKey = "message:not_saved";

    private readonly SemaphoreSlim saveLock = new(1, 1);
    private float lastSaveTime = float.NegativeInfinity;
    private UserData? pendingSaveData;
    private CancellationTokenSource debounceCts = new();
    private string pendingActionName = "";
    private bool isSavingBlocked, isQuitting, isRetrying, lastSaveSucceeded = true;
    private double lastNoticeTime = double.NegativeInfinity;
    private TimeManager? clock;

    /// <summary>The save that the end of a frame takes for all who ask until then.</summary>
    private Task<bool>? nextSave;

    /// <summary>Waiting saves that a later request took over.</summary>
    public int cancelledSaveCount { get; private set; }

    /// <summary>Whether something was to be saved and is not on the disk yet.</summary>
    public bool HasUnwrittenSave => pendingActionName.Length > 0 || saveLock.CurrentCount == 0 || !lastSaveSucceeded;

    public void Init() => EventManager.StartListening<ActionArgs>(EventNameAction.EVENT_ON_ACTION, OnActionEvent);

    /// <summary>Saves for an action, or lets the save wait for those that follow soon.</summary>
    public void RequestSave(ActionArgs args)
    {
        if (isSavingBlocked) return;
        string name = string.IsNullOrEmpty(args.actionName) ? UnknownAction : args.actionName;
        pendingSaveData = GameData.userData;
        if (isQuitting)
        {
            // No further frame will come.
            SaveInsideCall(name);
        }
        else if (args.isHighPrioritySave)
        {
            CancelDebounce();
            ExecuteSave(name).Forget();
        }
        else if ((float)Engine.Runtime.Time.Now - lastSaveTime < SaveDelay)
        {
            CancelDebounce();
            pendingActionName = name;
            DebouncedSave(debounceCts.Token, name).Forget();
        }
        else ExecuteSave(name).Forget();
    }

    /// <summary>Saves what the record holds at the end of this frame; true when the file is written.</summary>
    public async Task<bool> SaveNowAsync(string actionName)
    {
        if (isSavingBlocked) return false;
        pendingSaveData = GameData.userData;
        CancelDebounce();
        return await ExecuteSave(actionName);
    }

    /// <summary>Waits until nothing is being written; true when the last write went well.</summary>
    public async Task<bool> WaitForActiveSaveAsync()
    {
        if (isSavingBlocked) return false;
        await saveLock.WaitAsync();
        saveLock.Release();
        return !isSavingBlocked && lastSaveSucceeded;
    }

    /// <summary>Copies the save over its backup, beside the frame loop: reading a long game's back would make the first lobby stutter.</summary>
    public async Task<bool> BackupUserDataAsync()
    {
        if (isSavingBlocked) return false;
        await saveLock.WaitAsync();
        try
        {
            if (isSavingBlocked) return false;
            await Worker.Run(ReadWrite.BackupUserData);
            return true;
        }
        catch (Exception exception)
        {
            GLog.LogError("=== GameSaver: 备份失败 - 错误: " + exception.Message + " ===");
            return false;
        }
        finally { saveLock.Release(); }
    }

    /// <summary>Ends all saving until the next start of the game, and waits for a write that runs.</summary>
    public async Task PrepareForUserDataResetAsync()
    {
        if (isSavingBlocked) return;
        isSavingBlocked = true;
        CancelDebounce();
        await saveLock.WaitAsync();
        pendingSaveData = null;
        saveLock.Release();
    }

    /// <summary>Saves inside this call, for moments after which no frame is certain. Errors reach the caller.</summary>
    public void OnForceSave()
    {
        if (isSavingBlocked || GameData.userData == null) return;
        UpdateSaveTimestampBeforePersist(GameData.userData);
        GameData.SyncModuleData();
        ReadWrite.WriteUserData(GameData.userData);
    }

    /// <summary>Writes a save that still waits, inside this call: before the program quits or stands still, and before a restart.</summary>
    public void WritePendingSave()
    {
        if (!HasUnwrittenSave) return;
        string name = pendingActionName;
        CancelDebounce();
        SaveInsideCall(name);
    }

    /// <summary>Behind a minimised window no frame comes that would end the waiting, perhaps until the battery is empty.</summary>
    public override void ProgramPaused(bool paused)
    {
        if (paused) WritePendingSave();
    }

    public override void ProgramQuitting()
    {
        isQuitting = true;
        WritePendingSave();
        base.ProgramQuitting();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        EventManager.StopListening<ActionArgs>(EventNameAction.EVENT_ON_ACTION, OnActionEvent);
        debounceCts.Cancel();
        debounceCts.Dispose();
    }

    private void OnActionEvent(ActionArgs? e)
    {
        if (e is { isSave: true }) RequestSave(e);
    }

    private void CancelDebounce()
    {
        if (pendingActionName.Length > 0) cancelledSaveCount++;
        debounceCts.Cancel();
        debounceCts.Dispose();
        debounceCts = new CancellationTokenSource();
        pendingActionName = "";
    }

    private async Task DebouncedSave(CancellationToken token, string actionName)
    {
        await Wait.Seconds(SaveDelay, token);
        pendingActionName = "";
        await ExecuteSave(actionName);
    }

    private Task<bool> ExecuteSave(string actionName)
    {
        if (isSavingBlocked) return Task.FromResult(false);
        if (nextSave is not { IsCompleted: false }) nextSave = SaveAtEndOfFrame(actionName);
        return nextSave;
    }

    private async Task<bool> SaveAtEndOfFrame(string actionName)
    {
        await saveLock.WaitAsync();
        try
        {
            await Wait.EndOfFrame();
            nextSave = null;
            // Before a restart all was written, and by now the records may be the next game's.
            if (!this.Exists()) return lastSaveSucceeded;
            UserData? data = GameData.userData ?? pendingSaveData;
            if (isSavingBlocked || data == null) return lastSaveSucceeded = false;
            UpdateSaveTimestampBeforePersist(data);
            GameData.SyncModuleData();
            await ReadWrite.WriteUserDataAsync(data);
            lastSaveTime = (float)Engine.Runtime.Time.Now;
            if (pendingSaveData == data) pendingSaveData = null;
            return lastSaveSucceeded = true;
        }
        catch (Exception exception)
        {
            OnFailed(actionName, exception);
            return false;
        }
        finally { saveLock.Release(); }
    }

    /// <summary>The same for callers that must go on in any case: a failure is told, and made good later.</summary>
    private void SaveInsideCall(string actionName)
    {
        try
        {
            OnForceSave();
            lastSaveSucceeded = true;
        }
        catch (Exception exception) { OnFailed(actionName, exception); }
    }

    private void UpdateSaveTimestampBeforePersist(UserData data)
    {
        if (data.userAccount == null) return;
        // While the program quits, the clock is no longer handed out, but it still knows the time.
        if (TimeManager.TryGetInstance(out TimeManager? found)) clock = found;
        data.userAccount.saveTimestamp = clock.Exists() ? clock.GetCurrentTimeStamp() : DevelopmentRuntimeTimeProvider.DeviceTimestamp;
    }

    private void OnFailed(string actionName, Exception exception)
    {
        lastSaveSucceeded = false;
        GLog.LogError("=== GameSaver: 保存失败 - action: " + actionName + ", 错误: " + exception.Message + " ===");
        if (isQuitting) return;
        if (Engine.Runtime.Time.RealNow - lastNoticeTime > NoticeDelay)
        {
            lastNoticeTime = Engine.Runtime.Time.RealNow;
            Notices.Current?.Say(LocalizationResolver.GetLocalization(NotSavedTextKey));
        }
        if (!isRetrying) RetryAsync().Forget();
    }

    /// <summary>The disk may have room again, or another program may have let go of the file.</summary>
    private async Task RetryAsync()
    {
        isRetrying = true;
        while (!lastSaveSucceeded && !isSavingBlocked)
        {
            await Wait.UnscaledSeconds(RetryDelay);
            if (!this.Exists()) return;
            if (!lastSaveSucceeded && !isSavingBlocked) await ExecuteSave(RetryAction);
        }
        isRetrying = false;
    }
}
