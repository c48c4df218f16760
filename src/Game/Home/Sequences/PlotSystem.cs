using HammerHatch.Core;

namespace HammerHatch.Home;

/// <summary>Tells the story in dialogues. There are none yet.</summary>
public sealed partial class PlotSystem : Singleton<PlotSystem>
{
    public void Init()
    {
    }
}
