using HammerHatch.Engine.Drawing;

namespace HammerHatch.Player;

/// <summary>The part whose colour is meant.</summary>
public enum AvatarDynamicPart
{
    /// <summary>The skin.</summary>
    Body = 0,
    Clothes = 1,
    Hair = 2,
}

/// <summary>The colours in which faces can be dressed. Looks are saved as places in these lists: a colour may change, its place may not.</summary>
public sealed class AvatarDynamicColorConfig : GameDataBootstrapAsset, IValidatedRow
{
    public const string AssetName = "config_avatar_dynamic_color";
    public const int SkinColorCount = 8, HairAndClothesColorCount = 8;

    /// <summary>The game's own colours; null until the tables were brought up.</summary>
    public static AvatarDynamicColorConfig? Current { get; private set; }

    /// <summary>Skins from light to dark.</summary>
    public Rgba[]? skinColors { get; set; } =
    [
        new(1, 0.871516f, 0.776729f), new(0.945098f, 0.760784f, 0.490196f), new(0.913725f, 0.694118f, 0.478431f), new(0.839216f, 0.588235f, 0.352941f),
        new(0.721569f, 0.458824f, 0.305882f), new(0.552941f, 0.333333f, 0.141176f), new(0.439216f, 0.270588f, 0.211765f), new(0.290196f, 0.172549f, 0.125490f),
    ];

    /// <summary>Dyes for hair and clothes.</summary>
    public Rgba[]? hairAndClothesColors { get; set; } =
    [
        new(1, 0.721569f, 0.4f), new(1, 0.406819f, 0.4f), new(0.4f, 0.750435f, 1), new(0.655844f, 1, 0.4f),
        new(0.776471f, 0.474510f, 0.8f), new(0.226415f, 0.226415f, 0.226415f), new(0.534591f, 0.534591f, 0.534591f), new(1, 1, 1),
    ];

    public override void InitializeRuntime() => Current = this;

    /// <summary>Whether all colours are there. Without them faces stay white.</summary>
    public bool TryValidate(out string error)
    {
        error = skinColors?.Length != SkinColorCount ? Fault($"皮肤颜色必须配置 {SkinColorCount} 个", $"needs {SkinColorCount} skinColors")
            : hairAndClothesColors?.Length != HairAndClothesColorCount ? Fault($"头发与衣服共用颜色必须配置 {HairAndClothesColorCount} 个", $"needs {HairAndClothesColorCount} hairAndClothesColors")
            : "";
        return error.Length == 0;
    }

    public Rgba[]? GetColors(AvatarDynamicPart part) => part == AvatarDynamicPart.Body ? skinColors : hairAndClothesColors;

    public Rgba GetColor(AvatarDynamicPart part, int index) => GetColors(part) is { Length: > 0 } colors ? colors[ClampIndex(part, index)] : Rgba.White;

    public int ClampIndex(AvatarDynamicPart part, int index) => AvatarDynamicDataUtility.ClampIndex(index, GetColors(part)?.Length ?? 0);
}
