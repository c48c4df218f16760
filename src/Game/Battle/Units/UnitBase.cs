using HammerHatch.Engine.Objects;

namespace HammerHatch.Battle.Units;

/// <summary>A battle unit in the scene.</summary>
public partial class UnitBase : Component;
