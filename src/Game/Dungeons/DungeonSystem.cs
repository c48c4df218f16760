namespace HammerHatch.Dungeons;

/// <summary>Errands behind locked doors. There are none yet.</summary>
public sealed partial class DungeonSystem : Singleton<DungeonSystem>
{
    public void Init()
    {
    }
}
