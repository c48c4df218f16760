namespace HammerHatch.DevTools;

/// <summary>The level editor. It cannot be opened yet.</summary>
public sealed partial class LevelEditorSystem : Singleton<LevelEditorSystem>
{
    public void Init()
    {
    }
}
