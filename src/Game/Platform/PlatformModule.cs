/*
 * Ties advertisements, purchases and analytics into the steps of a game module. Begin clears the
 * static state of the runtimes, AddContent fills their tables and then starts analytics and
 * diagnostics, and Reset drops only what is still under way.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Platform;

/// <summary>Advertisements, purchases and analytics.</summary>
public sealed class PlatformModule : GameModule
{
    public override IEnumerable<GameRecord> Records => [AdControl.Saved, AnalyticsControl.Saved, PurchaseNotes.Saved];

    /// <summary>Its services outlive restarts.</summary>
    public override void Begin()
    {
        VelomireRuntime.ResetRuntimeState();
        VeloAnalytics.ResetRuntimeState();
        VeloDiagnostics.ResetRuntimeState();
        GameLoginSession.ResetRuntimeState();
        SDKControl.ResetRuntimeState();
        OperationsSdkRuntime.ResetRuntimeState();
        OperationsAdRuntime.ResetRuntimeState();
        OperationsIapRuntime.ResetRuntimeState();
        OperationsAnalyticsRuntime.ResetRuntimeState();
        OperationsAchievementRuntime.ResetRuntimeState();
    }

    public override void Reset()
    {
        AdControl.DropRequests();
        // The callbacks of a running purchase are forgotten, not called, and the control is free
        // for the next purchase.
        IAPControl.DropPurchase();
    }

    public override void AddTemplates(TemplateShelf shelf)
    {
        PlatformTemplates.AddTo(shelf);
    }

    /// <summary>The makers' clients come up before the first scene, so that they hear of the whole start.</summary>
    public override void AddContent(GameContent content)
    {
        AttributionTokens.Current = content.Tables.Find<AttributionTokens>(AttributionTokens.AssetName) ?? new AttributionTokens();
        // This may stay null when the table is not found, whereas the tokens above fall back to a
        // new object.
        VelomireRuntime.Config = content.Tables.Find<VelomireConfig>(VelomireConfig.ResourceName);
        VeloAnalytics.EnsureInitialized();
        VeloDiagnostics.EnsureInitialized();
    }
}
