namespace HammerHatch.Battle.Presentation;

/// <summary>Marks that a battle leaves on the ground. There are none yet.</summary>
public static partial class BattleDecalControl
{
    /// <summary>Makes the marks of the loaded battle ready.</summary>
    public static bool PreparePools() => true;

    public static void Clear()
    {
    }
}
