using HammerHatch.Battle.Field;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle.Flow;

/// <summary>A land: how it looks and how its battlefields are shaped.</summary>
public sealed class ThemeData : DataAsset
{
    public BattlefieldData? battlefield { get; set; }
}
