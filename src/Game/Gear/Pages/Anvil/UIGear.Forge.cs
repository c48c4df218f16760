using System.Diagnostics.CodeAnalysis;
using HammerHatch.Assets;
using HammerHatch.Guide;

namespace HammerHatch.Gear;

// The stroke: hammer down, sparks, and the new piece is there. Whoever forges many in a row is not kept waiting.
public sealed partial class UIGear
{
    private const string ForgeButtonId = "btn_forge", DoneSound = "sfx_gear_forge_done";

    /// <summary>From this stroke in a row on, the anvil hurries.</summary>
    private const int HurriedFrom = 10;

    private const float HurriedSpeed = 1.7f;

    /// <summary>Seconds without a stroke after which a row is over.</summary>
    private const float LongestBreak = 6;

    private GearForgeAnimationHandler? forgeAnimationHandler;
    private bool isForgeRequestRunning;
    private string pendingForgedGearInstanceId = "";
    private int strokesInARow;
    private double lastStroke = double.NegativeInfinity;

    /// <summary>Forges a piece, or shows the one that waits.</summary>
    public void OnButtonForgeGear()
    {
        if (isForgeRequestRunning || !GearSystem.TryGetInstance(out GearSystem? system) || !TryForge(system, out UserGearArgs? forged, out bool resumed)) return;
        TutSystem.HideFingerHint();
        if (string.IsNullOrEmpty(forged.instanceId))
        {
            GLog.LogError("=== UIGear: forged Gear result is invalid ===");
            return;
        }
        if (resumed)
        {
            system.OpenGearComparison(forged.instanceId, () => forgedPiece.HandOver(), OnDecided);
            return;
        }
        isForgeRequestRunning = true;
        pendingForgedGearInstanceId = forged.instanceId;
        ResolveForgeAnimationHandler();
        float speed = NextSpeed();
        if (forgeAnimationHandler?.Play(OnForgeAnimationCompleted, speed, () => ShowForged(forged)) == true)
        {
            HeroStage.Current?.Strike();
            HeroStage.Current?.SetTempo(speed);
        }
        else OnForgeAnimationCompleted();
    }

    private bool TryForge(GearSystem system, [NotNullWhen(true)] out UserGearArgs? forged, out bool resumed)
    {
        // The hammer that is spent now must not send the anvil to sleep before the blow.
        isForgeRequestRunning = true;
        try { return system.TryForgeRandomGear(out forged, out resumed); }
        finally { isForgeRequestRunning = false; }
    }

    /// <summary>The glowing iron has become something.</summary>
    private void ShowForged(UserGearArgs forged)
    {
        chaMove.Active = false;
        if (AllBattleGear.dictData?.GetValueOrDefault(forged.gearName!) is { } data) forgedPiece.Show(data, forged.rarity);
    }

    private void OnForgeAnimationCompleted()
    {
        string forged = pendingForgedGearInstanceId;
        pendingForgedGearInstanceId = "";
        isForgeRequestRunning = false;
        HeroStage.Current?.SetTempo(1);
        if (forged.Length == 0 || !GearSystem.TryGetInstance(out GearSystem? system)) return;
        AudioManager.PlayEffect(DoneSound);
        // The comparison takes the piece over where it hangs.
        system.OpenGearComparison(forged, () => forgedPiece.HandOver(), OnDecided);
    }

    /// <summary>The anvil is free again.</summary>
    private void OnDecided()
    {
        if (!this.Exists()) return;
        forgedPiece.Hide();
        if (!IsActiveAndEnabled) return;
        RefreshHammerCount();
        ShowWaitingPiece();
        GiveLesson();
    }

    /// <summary>What nobody has decided about yet hangs over the anvil, so that one sees why it sleeps.</summary>
    private void ShowWaitingPiece()
    {
        if (GearSystem.TryGetInstance(out GearSystem? system) && system.FindWaitingPiece() is { } waiting) forgedPiece.Show(waiting.gearData, waiting.userGear.rarity);
    }

    /// <summary>The page goes away in the middle of a stroke: the piece waits for the next tap.</summary>
    private void CancelForge()
    {
        forgeAnimationHandler?.Cancel();
        forgedPiece.Hide();
        HeroStage.Current?.SetTempo(1);
        pendingForgedGearInstanceId = "";
        isForgeRequestRunning = false;
    }

    private float NextSpeed()
    {
        strokesInARow = Time.UnscaledNow - lastStroke > LongestBreak ? 1 : strokesInARow + 1;
        lastStroke = Time.UnscaledNow;
        return strokesInARow >= HurriedFrom ? HurriedSpeed : 1;
    }

    private void ResolveForgeAnimationHandler()
    {
        forgeAnimationHandler ??= forgeAnimator.Object.GetOrAdd<GearForgeAnimationHandler>();
        forgeAnimationHandler.Initialize(forgeAnimator);
    }

    /// <summary>New smiths are shown the button until they wear their first pieces.</summary>
    private static void RefreshStarterForgeHint()
    {
        if (GearSystem.TryGetInstance(out GearSystem? system) && system.CanOpenForge() && GearSystem.IsStarterForgeNavigationLocked()) TutSystem.ShowFingerHint(ForgeButtonId, mirrored: false);
        else TutSystem.HideFingerHint();
    }
}
