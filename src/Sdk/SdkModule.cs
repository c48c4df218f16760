using HammerHatch.Assets;

namespace HammerHatch.Sdk;

/// <summary>The publisher's services. The program adds them in the modes that a store gets.</summary>
public sealed class SdkModule : GameModule;
