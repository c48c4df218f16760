using HammerHatch.Engine.Assets;

namespace HammerHatch.Core;

/// <summary>A table or configuration that the game brings up at its start, each after the ones before it in the registry.</summary>
public abstract class GameDataBootstrapAsset : DataAsset
{
    /// <summary>Brings the asset into the form in which it is stored; tools call it, the running game does not.</summary>
    public virtual void InitData()
    {
    }
}

/// <summary>A table of rows. Its start-up fills the static lookup of its rows.</summary>
public abstract class GameDataCollectionBase : GameDataBootstrapAsset;
