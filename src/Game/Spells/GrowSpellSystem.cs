namespace HammerHatch.Spells;

/// <summary>Tunes that the player has learned. There are none yet.</summary>
public sealed partial class GrowSpellSystem : Singleton<GrowSpellSystem>
{
    public void Init()
    {
    }
}
