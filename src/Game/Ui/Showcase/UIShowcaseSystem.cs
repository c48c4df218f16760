using HammerHatch.Core;

namespace HammerHatch.Ui;

/// <summary>Shows living figures on pages. It shows none yet.</summary>
public sealed partial class UIShowcaseSystem : Singleton<UIShowcaseSystem>
{
    public Task Init() => Task.CompletedTask;
}
