using System.Globalization;
using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Pets;

/// <summary>One kind of egg, and who may be inside.</summary>
public sealed class EggData : DataAsset, IValidatedRow
{
    /// <summary>The name under which saves know it; it follows from element and rarity.</summary>
    public string EggId => Name;

    /// <summary>The element of all that hatch from it.</summary>
    public UnitElement element { get; set; } = UnitElement.Leaf;

    /// <summary>The rarity of all that hatch from it.</summary>
    public Rarity rarity { get; set; } = Rarity.Common;

    /// <summary>The picture of its element.</summary>
    public AssetReference icon { get; set; }

    /// <summary>Its own shell: the element's picture in the pattern of its rarity.</summary>
    public AssetReference Shell => icon.IsValid ? new AssetReference(icon.Address + "_" + EggCategoryUtility.GetRarityId(rarity)) : default;

    public List<EggPetPoolEntry?>? petPool { get; set; } = [];

    public bool HasHatchCandidates => petPool is { Count: > 0 };

    public bool IsValid => TryValidate(out _);

    public bool CanHatch => IsValid;

    public int HatchDurationSeconds => EggHatchDurationUtility.GetSeconds(rarity);

    public string HatchDurationText => EggHatchDurationUtility.GetInspectorText(rarity);

    /// <summary>False with the first fault.</summary>
    public bool TryValidate(out string error)
    {
        error = FindFault();
        return error.Length == 0;
    }

    private string FindFault()
    {
        if (!EggCategoryUtility.IsSupportedElement(element)) return Fault("蛋元素必须是叶、水、火、风之一", "must be of leaf, water, fire or wind");
        if (!EggCategoryUtility.IsSupportedRarity(rarity)) return Fault("当前蛋稀有度只支持 Common 到 Mythic", "must have a rarity from Common to Mythic");
        if (!icon.IsValid) return Fault("未配置蛋图标", "has no icon");
        if (!IsNamedByCategory()) return Fault("元素与稀有度对应的资源名应为 " + EggCategoryUtility.BuildEggId(element, rarity), $"must be called {EggCategoryUtility.BuildEggId(element, rarity)}");
        if (!HasHatchCandidates) return Fault("当前分类下还没有可孵化单位", "has nobody inside");
        for (int i = 0; i < petPool!.Count; i++)
        {
            if (petPool[i]?.petData is not { IsValid: true } pet)
                return Fault(string.Create(CultureInfo.InvariantCulture, $"第 {i + 1} 个可孵化单位无效"), $"place {i + 1} of its pool holds no valid pet");
            string fault = pet.unitData!.element != element ? Fault(" 的元素与蛋不一致", " is of another element")
                : pet.rarity != rarity ? Fault(" 的稀有度必须与蛋一致", " is of another rarity")
                : !(petPool[i]!.weight > 0) ? Fault(" 的权重必须大于0", " needs a weight above 0")
                : IsInPoolBefore(i, pet) ? Fault(" 重复配置", " is in it twice")
                : "";
            if (fault.Length > 0) return Fault("宠物 " + pet.PetId + fault, $"the pet {pet.PetId}{fault}");
        }
        return "";
    }

    /// <summary>Asked often: compares without building the id.</summary>
    private bool IsNamedByCategory()
    {
        string elementId = EggCategoryUtility.GetElementId(element), rarityId = EggCategoryUtility.GetRarityId(rarity);
        return Name.Length == "egg__".Length + elementId.Length + rarityId.Length && Name.StartsWith("egg_", StringComparison.Ordinal)
            && string.CompareOrdinal(Name, 4, elementId, 0, elementId.Length) == 0 && Name[4 + elementId.Length] == '_' && Name.EndsWith(rarityId, StringComparison.Ordinal);
    }

    private bool IsInPoolBefore(int index, BattlePetData pet)
    {
        for (int i = 0; i < index; i++)
            if (petPool![i]?.petData?.PetId == pet.PetId) return true;
        return false;
    }
}

/// <summary>A pet that may hatch from an egg.</summary>
public sealed class EggPetPoolEntry
{
    public BattlePetData? petData { get; set; }

    /// <summary>How likely it is beside the others.</summary>
    public float weight { get; set; } = 1;

    /// <summary>Its picture.</summary>
    public AssetReference UnitPreview => petData?.Icon ?? default;
}
