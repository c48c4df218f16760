using System.Globalization;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle;

/// <summary>One thing of a layout.</summary>
public sealed class BattlePropPlacement
{
    public BattlePropData? prop { get; set; }

    /// <summary>Its place from the anchor, in world units.</summary>
    public Vector3 positionOffset { get; set; }
}

/// <summary>Things that stand around somebody while a page shows him.</summary>
public sealed class BattlePropLayoutData : DataAsset, IValidatedRow
{
    /// <summary>In the order in which they appear.</summary>
    public List<BattlePropPlacement>? placements { get; set; } = [];

    public bool TryValidate(out string error)
    {
        error = placements == null ? Fault(Name + " 的 placements 为空。", $"{Name} has no placements") : "";
        for (int i = 0; error.Length == 0 && i < placements!.Count; i++)
        {
            if (placements[i].prop is not { } prop)
                error = Fault(string.Create(CultureInfo.InvariantCulture, $"{Name} 的第 {i + 1} 个位置未配置 Prop。"), $"{Name} names no prop at place {i + 1}");
            else if (!prop.TryValidate(out string fault))
                error = Fault(string.Create(CultureInfo.InvariantCulture, $"{Name} 的第 {i + 1} 个 Prop 无效：{fault}"), $"{Name} has no valid prop at place {i + 1}: {fault}");
        }
        return error.Length == 0;
    }
}
