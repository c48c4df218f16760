namespace HammerHatch.Platform;

/// <summary>Chooses who shows advertisements and who sells.</summary>
public static class PlatformControlFactory
{
    /// <summary>Whether this build plays at advertisements and purchases.</summary>
    public static bool UseDevelopmentServices => GameConfig.main is not { } config || !GameConfig.UseOperationsServices(config.productMode);

    public static AdControl CreateAdsManager(SceneObject target) =>
        UseDevelopmentServices ? target.Add<AdControlDev>() : target.Add<AdControlOperations>();

    public static IAPControl CreateIAPControl(SceneObject target) =>
        UseDevelopmentServices ? target.Add<IAPControlTest>() : target.Add<IAPControlOperations>();
}
