using System.Diagnostics.CodeAnalysis;
using HammerHatch.Battle.Units;
using HammerHatch.Core;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Battle.Presentation;

/// <summary>A part of the head-up display.</summary>
public interface IHUDComponent
{
    void Init();

    void CleanUp();
}

/// <summary>Owns what is shown over the battle.</summary>
public partial class HUDManager : Singleton<HUDManager>
{
    public bool TryGetHUDComponent<T>([NotNullWhen(true)] out T? component) where T : class, IHUDComponent => (component = Object.Get<T>()) != null;
}

/// <summary>The health bars over the units.</summary>
public partial class HUDUnitHealthBarManager : Component, IHUDComponent
{
    public virtual void Init()
    {
    }

    public virtual void CleanUp()
    {
    }

    public virtual void CreateUnitHealthBar(ActorBase? actor, Transform? followTransform)
    {
    }

    public virtual void RemoveUnitHealthBar(ActorBase? actor)
    {
    }
}
