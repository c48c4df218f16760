namespace HammerHatch.Home;

/// <summary>The page for codes from the makers. It is not there yet.</summary>
public sealed partial class TerminalSystem : Singleton<TerminalSystem>
{
    public void Init()
    {
    }
}
