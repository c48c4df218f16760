using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Platform;

/// <summary>Advertisements, purchases and analytics.</summary>
public sealed class PlatformModule : GameModule
{
    public override void Begin()
    {
        VelomireRuntime.ResetRuntimeState();
        OperationsSdkRuntime.ResetRuntimeState();
        OperationsAdRuntime.ResetRuntimeState();
        OperationsIapRuntime.ResetRuntimeState();
        OperationsAnalyticsRuntime.ResetRuntimeState();
        OperationsAchievementRuntime.ResetRuntimeState();
        AdControl.RegisterModuleData();
        AnalyticsControl.RegisterModuleData();
    }

    public override void Reset()
    {
        AdControl.DropRequests();
        IAPControl.DropPurchase();
    }

    public override void AddTemplates(TemplateShelf shelf)
    {
        PlatformTemplates.AddTo(shelf);
    }
}
