using HammerHatch.Core;

namespace HammerHatch.Home;

/// <summary>Shows new players where to tap. There are no lessons yet.</summary>
public sealed partial class TutSystem : Singleton<TutSystem>
{
    public void Init()
    {
    }
}
