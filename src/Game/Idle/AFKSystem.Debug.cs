namespace HammerHatch.Idle;

// For developers: a fire beside the player's own, whose time can be moved. Nothing of it is saved.
public partial class AFKSystem
{
    private bool isDebugPreview;
    private long debugLastClaimTimestamp;
    private int debugHammerRemainderSeconds;

    public void OpenDebug()
    {
        MarkEntryViewedThisSession();
        debugLastClaimTimestamp = userdata.lastClaimTimestamp == 0 ? Now : userdata.lastClaimTimestamp;
        debugHammerRemainderSeconds = Rules.ClampHammerRemainder(userdata.hammerRemainderSeconds);
        isDebugPreview = true;
        OpenPopup();
    }

    public void EndDebugPreview()
    {
        isDebugPreview = false;
        debugLastClaimTimestamp = debugHammerRemainderSeconds = 0;
    }

    /// <summary>Lets an hour more have passed.</summary>
    public void DebugAddOneHour()
    {
        long now = Now, since = now - Math.Min(CreateSnapshot(now).elapsedSeconds + 3600, MaxElapsedSeconds);
        if (isDebugPreview) debugLastClaimTimestamp = since;
        else userdata.lastClaimTimestamp = since;
        Changed?.Invoke();
    }
}
