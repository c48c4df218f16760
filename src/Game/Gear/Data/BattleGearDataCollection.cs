using System.Globalization;
using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Gear;

/// <summary>The gear table, with the affixes of gear and mounts.</summary>
public sealed class BattleGearDataCollection : GameDataCollectionBase
{
    /// <summary>What a full loadout consists of.</summary>
    public static readonly BattleGearType[] RequiredLoadoutTypes =
        [BattleGearType.Weapon, BattleGearType.Ring, BattleGearType.Helmet, BattleGearType.Necklace, BattleGearType.Armor];

    /// <summary>All gear.</summary>
    [AllRows]
    public List<BattleGearData?>? listBattleGearData { get; set; }

    /// <summary>The random affixes.</summary>
    public AffixRollSettings? affixRollSettings { get; set; }

    /// <summary>The balance of anvil and bag.</summary>
    public AnvilSettings? anvilSettings { get; set; }

    /// <exception cref="InvalidOperationException">The settings of affixes or anvil are faulty; the game cannot start with them.</exception>
    public override void InitializeRuntime()
    {
        string error = Fault("未配置 AffixRollSettings", "has no affixRollSettings");
        if (affixRollSettings?.TryValidate(out error) != true) throw new InvalidOperationException("AffixRollSettings 配置无效：" + error);
        if (anvilSettings?.TryValidate(out error) == false) throw new InvalidOperationException(anvilSettings.Name + ": " + error);
        AffixRollUtility.SetSettings(affixRollSettings);
        AllBattleGear.Initialize(this);
    }

    /// <summary>Whether every part of a loadout can be forged at every rarity; nothing ever falls back to another rarity.</summary>
    public static bool TryValidateLoadoutRarityCoverage(IReadOnlyCollection<BattleGearData?>? gearData, out string error)
    {
        error = gearData == null ? Fault("Gear 集合为空，无法校验核心部位稀有度覆盖。", "there is no gear") : "";
        for (int i = 0; error.Length == 0 && RarityUtility.TryGetByGearIndex(i, out Rarity rarity); i++)
        {
            foreach (BattleGearType type in RequiredLoadoutTypes)
            {
                if (gearData!.Any(data => data is { canForge: true } && data.gearType == type && data.SupportsRarity(rarity))) continue;
                error = Fault($"配装部位缺少精确稀有度模板：{type} / {rarity}。禁止回退到其他稀有度。", $"no gear of this type and rarity: {type} / {rarity}");
                break;
            }
        }
        return error.Length == 0;
    }

    /// <summary>Whether all weapons that can be forged deal the same damage a second, ranged damage counted higher.</summary>
    public static bool TryValidateWeaponPowerBaseline(IReadOnlyCollection<BattleGearData?>? gearData, out string error)
    {
        double min = double.MaxValue, max = 0;
        foreach (BattleGearData? data in gearData ?? [])
        {
            if (data is not { canForge: true } || !GearFormula.TryCalculateWeaponBaseEffectiveDps(data, out double dps)) continue;
            min = Math.Min(min, dps);
            max = Math.Max(max, dps);
        }
        error = max <= 0 ? Fault("锻造武器池没有可用于校验的有效 DPS。", "no weapon that can be forged does any damage")
            : max - min <= Math.Max(0.001, max * 0.0001) ? ""
            : Fault("武器战力基线发生漂移：有效 DPS 范围 " + string.Format(CultureInfo.InvariantCulture, "{0:0.###}～{1:0.###}，", min, max) + "所有可锻造武器应保持一致。",
                $"weapons that can be forged must do the same damage a second, not {min:0.###} to {max:0.###}");
        return error.Length == 0;
    }
}
