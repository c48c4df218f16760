namespace HammerHatch.Battle;

/// <summary>This part: what stands around the hero while a page stages the world.</summary>
public static partial class BattlePresentationControl
{
    private static BattlePropHandle? propHandle;

    /// <summary>What is shown, and around whom.</summary>
    private static (BattlePropLayoutData? Layout, Transform? Anchor) activeProps;

    /// <summary>What waits to be shown.</summary>
    private static (BattlePropLayoutData? Layout, Transform? Anchor) pendingProps;
    private static int propApplyVersion;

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
        propHandle?.Dispose();
        propHandle = null;
        activeProps = pendingProps = default;
    }
}
