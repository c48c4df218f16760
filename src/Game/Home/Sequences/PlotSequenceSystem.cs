using HammerHatch.Core;

namespace HammerHatch.Home;

/// <summary>Strings dialogues, lessons and pages together. There are no such sequences yet.</summary>
public sealed partial class PlotSequenceSystem : Singleton<PlotSequenceSystem>
{
    public void Init()
    {
    }
}
