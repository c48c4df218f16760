using HammerHatch.Engine.Runtime;

namespace HammerHatch.Battle.Presentation;

/// <summary>How fast time passes. There are no faster battles yet.</summary>
public static partial class BattleSpeedUtility
{
    /// <summary>Time as it is outside battles.</summary>
    public static void Reset() => Time.Scale = 1;
}
