using HammerHatch.Engine.Drawing;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>The colours of the outlines around strong units.</summary>
public sealed class UnitGlowConfig : GameDataBootstrapAsset, IValidatedRow
{
    public const string AssetName = "config_unit_glow";

    private Rgba gold, purple, red;

    /// <summary>The one that the game started with.</summary>
    public static UnitGlowConfig? Current { get; private set; }

    /// <summary>Outline of the tier Gold, as "#RRGGBB" with or without an alpha.</summary>
    public string goldMaterial { get; set; } = "";

    /// <summary>Outline of the tier Purple.</summary>
    public string purpleMaterial { get; set; } = "";

    /// <summary>Outline of the tier Red.</summary>
    public string redMaterial { get; set; } = "";

    /// <exception cref="InvalidOperationException">The asset cannot be used; the game does not start with it.</exception>
    public override void InitializeRuntime()
    {
        if (!TryValidate(out string error)) throw new InvalidOperationException("UnitGlowConfig 配置无效：" + error);
        TryReadColor(goldMaterial, out gold);
        TryReadColor(purpleMaterial, out purple);
        TryReadColor(redMaterial, out red);
        Current = this;
    }

    public static void ResetRuntime() => Current = null;

    public bool TryValidate(out string error)
    {
        error = Name != AssetName ? Fault("资产名必须为 config_unit_glow", "must be called config_unit_glow")
            : TryReadColor(goldMaterial, out _) && TryReadColor(purpleMaterial, out _) && TryReadColor(redMaterial, out _) ? ""
            : Fault("金、紫、红材质必须支持发光与受击闪白属性", "needs materials for gold, purple and red that can glow and flash");
        return error.Length == 0;
    }

    /// <summary>The colour of a tier, or null for none.</summary>
    public Rgba? ResolveColor(UnitGlowTier tier) => tier switch
    {
        UnitGlowTier.Gold => gold,
        UnitGlowTier.Purple => purple,
        UnitGlowTier.Red => red,
        _ => null,
    };

    private static bool TryReadColor(string text, out Rgba color) => Rgba.TryParse(text, out color) && color.A > 0;
}
