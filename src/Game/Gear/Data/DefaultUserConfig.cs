using HammerHatch.Engine.Assets;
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
    [OrZero]
    public int starterCoinCount { get; set; } = 100;

    /// <summary>Gems of a new player.</summary>
    [OrZero]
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
        if (!string.Equals(Name, AssetName, StringComparison.Ordinal)) return Fault("资产名必须为 " + AssetName + "。", $"must be called {AssetName}");
        if (starterCoinCount < 0) return Fault("初始金币数量不能小于 0。", "needs a starterCoinCount from 0 up");
        if (starterGemCount < 0) return Fault("初始宝石数量不能小于 0。", "needs a starterGemCount from 0 up");
        if (starterWeapon == null) return Fault("初始武器未配置。", "needs a starterWeapon");
        string fault = FindFault(starterWeapon, Fault("初始武器", "starterWeapon"), BattleGearType.Weapon);
        if (fault.Length == 0) fault = FindFault(starterArmor, Fault("初始衣服", "starterArmor"), BattleGearType.Armor);
        return fault.Length > 0 ? fault : FindFault(starterHelmet, Fault("初始头盔", "starterHelmet"), BattleGearType.Helmet);
    }

    private static string FindFault(BattleGearData? gear, string label, BattleGearType expected)
    {
        if (gear == null) return "";
        if (gear.gearType != expected) return Fault($"{label}必须是 {expected}，当前为 {gear.gearType}。", $"{label} must be {expected}, not {gear.gearType}");
        if (!gear.SupportsRarity(Rarity.Common)) return Fault(gear.Name + " 不支持 Common 稀有度。", $"{gear.Name} is never Common");
        return gear.IsMainAttributeValid(gear.mainAttribute) && gear.TryGetMainAttribute(out _) ? "" : Fault(gear.Name + " 的主属性配置无效。", $"{gear.Name} has no valid mainAttribute");
    }
}
