namespace HammerHatch.Platform;

public enum VelomireEnvironment
{
    Release = 0,
    Sandbox = 1,
}

/// <summary>Which environment the maker's own reports name.</summary>
public static class VelomireRuntime
{
    private static VelomireEnvironment environment = VelomireEnvironment.Sandbox;

    public static VelomireEnvironment Environment => environment;

    public static bool IsSandbox => environment == VelomireEnvironment.Sandbox;

    public static void ConfigureEnvironment(VelomireEnvironment value) => environment = value;

    public static string ResolveEnvironment() => IsSandbox ? "sandbox" : "release";

    public static void ResetRuntimeState() => environment = VelomireEnvironment.Sandbox;
}
