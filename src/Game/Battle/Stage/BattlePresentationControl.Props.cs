namespace HammerHatch.Battle;

/// <summary>
/// This part: what stands around the hero while a page stages the world. What one page leaves behind stays until the next one's things
/// stand, so that the smithy does not blink when the player changes between them.
/// </summary>
public static partial class BattlePresentationControl
{
    /// <summary>Frames in which the next page may ask for things of its own.</summary>
    private const int FramesForTheNextPage = 4;

    private static BattlePropHandle? propHandle, leavingProps;

    /// <summary>What is shown, and around whom.</summary>
    private static (BattlePropLayoutData? Layout, Transform? Anchor) activeProps;

    /// <summary>What waits to be shown.</summary>
    private static (BattlePropLayoutData? Layout, Transform? Anchor) pendingProps;
    private static int propApplyVersion;

    /// <summary>Whether something still has to come that shall stand around the hero.</summary>
    public static bool HasThingsOnTheirWay => pendingProps.Layout != null || BattlePropControl.IsBuilding;

    private static void ScheduleProps(BattlePresentationRequest request, Transform? anchor)
    {
        var wanted = (request.PropLayout, anchor);
        if (wanted.PropLayout != null && (propHandle != null && activeProps == wanted || pendingProps == wanted)) return;
        ClearProps();
        if (request.PropLayout == null || anchor == null) return;
        pendingProps = wanted;
        RevealPropsAsync(propApplyVersion, request, request.PropLayout, anchor)
            .Forget(exception => GLog.LogError("=== BattlePresentationControl: prop reveal failed ===\n" + exception));
    }

    private static async Task RevealPropsAsync(int version, BattlePresentationRequest request, BattlePropLayoutData layout, Transform anchor)
    {
        do await Wait.NextFrame();
        while (IsCurrent() && request.WaitForPetFormationBeforeProps && !ArePetsReady());
        if (!IsCurrent()) return;
        pendingProps = default;
        propHandle = BattlePropControl.Show(layout, anchor);
        if (propHandle != null) activeProps = (layout, anchor);

        bool IsCurrent() => version == propApplyVersion && request == currentRequest && anchor.Object.Exists();
    }

    private static bool ArePetsReady() =>
        !(BattleSystem.TryGetInstance(out BattleSystem? battle) && battle.IsRefreshingHomePreview) && BattlePetControl.ArePreviewPetsAtFormation();

    private static void ClearProps()
    {
        propApplyVersion++;
        if (propHandle != null)
        {
            leavingProps?.Dispose();
            leavingProps = propHandle;
            TakeAwayAsync(propHandle).Forget();
        }
        propHandle = null;
        activeProps = pendingProps = default;
    }

    private static async Task TakeAwayAsync(BattlePropHandle old)
    {
        for (int frame = 0; leavingProps == old && (pendingProps.Layout != null || propHandle is { IsComplete: false } || propHandle == null && frame < FramesForTheNextPage); frame++)
            await Wait.NextFrame();
        old.Dispose();
        if (leavingProps == old) leavingProps = null;
    }
}
