using HammerHatch.Pets;
using HammerHatch.Spells;

namespace HammerHatch.Gear;

/// <summary>What a new player begins with. The game does not start with a faulty one.</summary>
public sealed class DefaultUserConfig : GameDataBootstrapAsset, IValidatedRow
{
    public const string AssetName = "default_user_config";
    public const int DevelopmentResourceCount = 99999;

    /// <summary>None until a valid one was brought up.</summary>
    public static DefaultUserConfig? Current { get; private set; }

    /// <summary>Coins of a new player.</summary>
    public int starterCoinCount { get; set; } = 100;

    /// <summary>Gems of a new player.</summary>
    public int starterGemCount { get; set; } = 5;

    /// <summary>The weapon in the hero's hand; required.</summary>
    public BattleGearData? starterWeapon { get; set; }

    /// <summary>The armour that the hero wears, if any.</summary>
    public BattleGearData? starterArmor { get; set; }

    /// <summary>The helmet that the hero wears, if any.</summary>
    public BattleGearData? starterHelmet { get; set; }

    /// <exception cref="InvalidOperationException">The configuration is faulty.</exception>
    public override void InitializeRuntime()
    {
        if (!TryValidate(out string error)) throw new InvalidOperationException("DefaultUserConfig 配置无效：" + error);
        Current = this;
    }

    public static void ResetRuntime() => Current = null;

    /// <summary>Weapon, armour and helmet, as far as they are set.</summary>
    public List<BattleGearData> GetStarterGear() => [.. new[] { starterWeapon, starterArmor, starterHelmet }.OfType<BattleGearData>()];

    public List<BattleGearData> GetRuntimeStarterGear() => GetStarterGear();

    /// <summary>Tunes that every hero knows from the start: none.</summary>
    public IReadOnlyList<BattleSpellData> GetStarterSpells() => [];

    /// <summary>Whether everybody knows all tunes, as while building the game: no.</summary>
    public bool ShouldUnlockAllSpells() => false;

    public BattleGearData? GetRuntimeStarterWeapon() => starterWeapon;

    public Rarity GetRuntimeStarterGearRarity(BattleGearData? gear) => Rarity.Common;

    /// <summary>Everybody hatches the first pet himself.</summary>
    public IReadOnlyList<BattlePetData?> GetStarterPets() => [];

    public int GetRuntimeDevelopmentResourceCount() => DevelopmentResourceCount;

    /// <summary>False with the first fault.</summary>
    public bool TryValidate(out string error)
    {
        error = FindFault();
        return error.Length == 0;
    }

    private string FindFault()
    {
        if (!string.Equals(Name, AssetName, StringComparison.Ordinal)) return "资产名必须为 " + AssetName + "。";
        if (starterCoinCount < 0) return "初始金币数量不能小于 0。";
        if (starterGemCount < 0) return "初始宝石数量不能小于 0。";
        if (starterWeapon == null) return "初始武器未配置。";
        string fault = FindFault(starterWeapon, "初始武器", BattleGearType.Weapon);
        if (fault.Length == 0) fault = FindFault(starterArmor, "初始衣服", BattleGearType.Armor);
        return fault.Length > 0 ? fault : FindFault(starterHelmet, "初始头盔", BattleGearType.Helmet);
    }

    private static string FindFault(BattleGearData? gear, string label, BattleGearType expected)
    {
        if (gear == null) return "";
        if (gear.gearType != expected) return $"{label}必须是 {expected}，当前为 {gear.gearType}。";
        if (!gear.SupportsRarity(Rarity.Common)) return gear.Name + " 不支持 Common 稀有度。";
        return gear.IsMainAttributeValid(gear.mainAttribute) && gear.TryGetMainAttribute(out _) ? "" : gear.Name + " 的主属性配置无效。";
    }
}
