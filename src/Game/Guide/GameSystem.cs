using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>A subject's system. What it listens to and the marks that it answers for end with it.</summary>
/// <typeparam name="T">The deriving system itself.</typeparam>
public abstract class GameSystem<T> : Singleton<T> where T : Component
{
    private readonly Listeners listeners = new();

    protected void Listen<TArgs>(string eventName, Action<TArgs> action) where TArgs : EventArgs => listeners.Add(eventName, action);

    /// <summary>Says when a red dot shows.</summary>
    protected void Mark(string redDot, Func<bool> condition) => listeners.Add(RedDotControl.RegisterCondition(redDot, condition));

    protected override void OnDestroy()
    {
        listeners.End();
        base.OnDestroy();
    }
}
