using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Ui;

/// <summary>What a named place on the screen stands for; for those who read the table.</summary>
public enum UIDynamicTargetType
{
    Item = 0,
    Feature = 1,
    Custom = 2,
}

/// <summary>A name under which parts of pages can be found, for effects that fly there.</summary>
public sealed class UIDynamicTargetData : DataAsset
{
    /// <summary>The row's name.</summary>
    public string targetName
    {
        get => Name;
        set => Name = value;
    }

    /// <summary>What the name stands for.</summary>
    public UIDynamicTargetType targetType { get; set; }

    /// <summary>Where to look while nothing of this name is on the screen.</summary>
    public UIDynamicTargetData? fallbackTarget { get; set; }
}

/// <summary>The table of named places.</summary>
public sealed class UIDynamicTargetDataCollection : GameDataCollectionBase
{
    /// <summary>The names.</summary>
    [AllRows]
    public List<UIDynamicTargetData?>? listData { get; set; }

    public override void InitializeRuntime() => AllUIDynamicTarget.Initialize(this);
}

/// <summary>The named places by name.</summary>
public static class AllUIDynamicTarget
{
    /// <summary>None until the table was brought up.</summary>
    public static Dictionary<string, UIDynamicTargetData>? dictData { get; private set; }

    public static void Initialize(UIDynamicTargetDataCollection? collection)
    {
        dictData = new(StringComparer.Ordinal);
        if (collection?.listData == null) return;
        foreach (UIDynamicTargetData? data in collection.listData)
        {
            if (string.IsNullOrEmpty(data?.targetName)) GLog.LogError("=== AllUIDynamicTarget: 存在空资源或空 targetName ===");
            else if (!dictData.TryAdd(data.targetName, data)) Report(data, Fault("=== AllUIDynamicTarget: targetName 重复 [" + data.targetName + "] ===", $"has the same targetName as another: {data.targetName}"));
        }
        ValidateFallbackChains();
    }

    public static bool TryGetData(string? targetName, [NotNullWhen(true)] out UIDynamicTargetData? data)
    {
        data = null;
        return !string.IsNullOrEmpty(targetName) && dictData?.TryGetValue(targetName, out data) == true;
    }

    /// <summary>Tells of every way that leads round in a circle or out of the table. Nothing is changed.</summary>
    public static void ValidateFallbackChains()
    {
        if (dictData == null) return;
        foreach (UIDynamicTargetData start in dictData.Values)
            if (FaultIn(start) is { } fault) Report(start, "=== AllUIDynamicTarget: " + fault + " ===");
    }

    private static string? FaultIn(UIDynamicTargetData start)
    {
        HashSet<UIDynamicTargetData> visited = [];
        for (UIDynamicTargetData current = start; ; current = current.fallbackTarget)
        {
            if (!visited.Add(current)) return Fault("目标回退存在循环，起点 [" + start.targetName + "]", "falls back to itself in the end");
            if (current.fallbackTarget == null) return null;
            string next = current.fallbackTarget.targetName;
            if (string.IsNullOrEmpty(next)) return Fault("回退目标 targetName 为空，起点 [" + start.targetName + "]", "falls back to a target without a name");
            if (!dictData!.ContainsKey(next))
                return Fault("回退目标未加入数据集合 [" + start.targetName + " -> " + next + "]", $"falls back to '{next}', which does not exist");
        }
    }
}
