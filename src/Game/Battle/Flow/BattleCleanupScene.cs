namespace HammerHatch.Battle;

/// <summary>Clears what the battle scene shows.</summary>
public static class BattleCleanupScene
{
    public static void Perform()
    {
        if (MapControl.TryGetInstance(out MapControl? map)) map.Clear();
    }
}
