using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Battle.Presentation;

/// <summary>Things that stand around the hero for a while. None are made yet.</summary>
public sealed class BattlePropLayoutData : DataAsset;

/// <summary>Takes the things of one layout away again.</summary>
public sealed class BattlePropHandle : IDisposable
{
    public void Dispose()
    {
    }
}

/// <summary>Puts things into the battle world. There are none yet.</summary>
public static partial class BattlePropControl
{
    /// <summary>Shows a layout around an anchor; null where there is nothing to show.</summary>
    public static BattlePropHandle? Show(BattlePropLayoutData? layout, Transform? anchor) => null;

    public static void Clear()
    {
    }
}
