namespace HammerHatch.Pets;

/// <summary>Says each fault of the record once in a run, however often it is met.</summary>
public sealed class PetWarnings
{
    private readonly HashSet<string> said = new(StringComparer.Ordinal);

    public void Clear() => said.Clear();

    public void Once(string key, string message)
    {
        if (said.Add(key)) Say(message);
    }

    public static void Say(string message) => GLog.LogError("=== GrowPetSystem: " + message + " ===");
}
