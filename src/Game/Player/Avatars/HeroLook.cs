using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Player;

/// <summary>The hero is drawn twice, in the same poses; whoever has not said who he is gets the first. Others of his trade wear colours of their own.</summary>
public static class HeroLook
{
    public const string Drawing = "hero", FemaleDrawing = "hero_female";

    // Faces are white drawings with these tones, which take somebody's colour. Figures get the same ones, so that one knows them again.
    private static readonly Rgba Plain = Rgba.Hex("EFE6EE"), Shade = Rgba.Hex("C399B0"), Line = Rgba.Hex("8F4B62"), SkinShade = Rgba.Hex("F2C4BA"), SkinLine = Rgba.Hex("C98A84");

    public static string DrawingOf(UserGender gender) => gender == UserGender.Female ? FemaleDrawing : Drawing;

    /// <summary>Whose body goes with somebody's face: the second hair of faces is that of the second drawing. Without a face it follows what he says of himself.</summary>
    public static UserGender BodyOf(UserAvatarDynamicData? face, UserGender gender) => face == null ? gender : face.hairStyleIndex == 1 ? UserGender.Female : UserGender.Male;

    /// <summary>The drawing of the player's own hero.</summary>
    public static string OfPlayer => DrawingOf(ProfileSystem.userdata.userGender);

    /// <summary>The colour set in which somebody's figure has the skin, the hair and the clothes of his face; "" for the hero's own.</summary>
    public static string ColorsOf(UserAvatarDynamicData? look)
    {
        if (look == null || AvatarDynamicColorConfig.Current is not { } colors || !colors.TryValidate(out _)) return "";
        string name = string.Create(System.Globalization.CultureInfo.InvariantCulture, $"person_{look.skinColorIndex}_{look.hairColorIndex}_{look.clothesColorIndex}");
        GamePuppets.Library.Art.AddDyes(name, () => Dyes(
            colors.GetColor(AvatarDynamicPart.Body, look.skinColorIndex),
            colors.GetColor(AvatarDynamicPart.Hair, look.hairColorIndex),
            colors.GetColor(AvatarDynamicPart.Clothes, look.clothesColorIndex)));
        return name;
    }

    /// <summary>What becomes of the colours in which the hero, his helmets and his armour are drawn.</summary>
    private static Dictionary<string, string> Dyes(Rgba skin, Rgba hair, Rgba clothes)
    {
        var dyes = new Dictionary<string, string>(StringComparer.Ordinal);
        Dye(skin, Rgba.White, "FFD3A8");
        Dye(skin, SkinShade, "F4A67E");
        Dye(skin, SkinLine, "C9694F");
        Dye(hair, Rgba.White, "FFA94F");
        Dye(hair, Plain, "F46D2E");
        Dye(hair, Shade, "C53D2B");
        Dye(hair, Line, "93321F");
        // From shirt and apron to winter coat, mail and bell; the ribbon of the hat, the lids of saucepan and teapot, the crown's cap.
        Dye(clothes, Rgba.White, "8CEBD8", "F7C486", "FFE39A", "FFD691");
        Dye(clothes, Plain, "25B7B5", "DB8F4E", "D93A55", "3DA8F5", "F0A83C", "F0903A", "8C55D6");
        Dye(clothes, Shade, "15808E", "A9583A", "9A1F4C", "2A6FD6", "B45A34", "B4562F", "5A32A4");
        Dye(clothes, Line, "7A3B3A");
        Rgba straw = Rgba.Lerp(Rgba.White, clothes, 0.55f);
        Dye(straw, Rgba.Hex("FFF6D8"), "FFF0B0");
        Dye(straw, Rgba.Hex("FFE08A"), "FFCF5C");
        Dye(straw, Rgba.Hex("E8A860"), "E59A34");
        return dyes;

        void Dye(Rgba color, Rgba tone, params ReadOnlySpan<string> drawn)
        {
            foreach (string from in drawn) dyes["#" + from] = "#" + color * tone;
        }
    }
}
