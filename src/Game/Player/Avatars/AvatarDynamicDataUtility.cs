namespace HammerHatch.Player;

/// <summary>Dresses made-up people from a number, the same on every device and for ever, and mends looks that were saved.</summary>
public static class AvatarDynamicDataUtility
{
    public const int CurrentStyleDataVersion = 1, HairStyleCount = 2, ClothesStyleCount = 2;

    public const uint MixConstant = 0x9E3779B9;

    // One salt for each roll, so that they are independent of each other.
    private const int SkinSalt = 1, ClothesColorSalt = 2, HairColorSalt = 3, GenderSalt = 4, HairStyleSalt = 5;

    public static UserAvatarDynamicData CreateDeterministic(int seed) => new()
    {
        styleDataVersion = CurrentStyleDataVersion,
        skinColorIndex = ResolveIndex(seed, SkinSalt, AvatarDynamicColorConfig.SkinColorCount),
        clothesColorIndex = ResolveIndex(seed, ClothesColorSalt, AvatarDynamicColorConfig.HairAndClothesColorCount),
        hairStyleIndex = ResolveIndex(seed, HairStyleSalt, HairStyleCount),
        hairColorIndex = ResolveIndex(seed, HairColorSalt, AvatarDynamicColorConfig.HairAndClothesColorCount),
    };

    /// <summary>Two in ten say he, two say she, the others keep it to themselves.</summary>
    public static UserGender ResolveGender(int seed) => ResolveIndex(seed, GenderSalt, 10) switch
    {
        < 2 => UserGender.Male,
        < 4 => UserGender.Female,
        _ => UserGender.Hidden,
    };

    public static int ResolveIndex(int seed, int salt, int count) =>
        count < 2 ? 0 : (int)(Mix(unchecked((uint)seed + (uint)salt * MixConstant)) % (uint)count);

    /// <summary>A copy in which everything exists; without a look, that of the seed.</summary>
    public static UserAvatarDynamicData Normalize(UserAvatarDynamicData? data, int fallbackSeed)
    {
        UserAvatarDynamicData look = data?.Clone() ?? CreateDeterministic(fallbackSeed);
        if (look.styleDataVersion <= 0)
        {
            look.hairStyleIndex = look.genderStyleIndex;
            look.styleDataVersion = CurrentStyleDataVersion;
        }
        look.skinColorIndex = ClampIndex(look.skinColorIndex, AvatarDynamicColorConfig.SkinColorCount);
        look.genderStyleIndex = 0;
        look.clothesStyleIndex = ClampIndex(look.clothesStyleIndex, ClothesStyleCount);
        look.clothesColorIndex = ClampIndex(look.clothesColorIndex, AvatarDynamicColorConfig.HairAndClothesColorCount);
        look.hairStyleIndex = ClampIndex(look.hairStyleIndex, HairStyleCount);
        look.hairColorIndex = ClampIndex(look.hairColorIndex, AvatarDynamicColorConfig.HairAndClothesColorCount);
        return look;
    }

    public static int ClampIndex(int index, int count) => count < 2 ? 0 : Math.Clamp(index, 0, count - 1);

    private static uint Mix(uint x)
    {
        unchecked
        {
            x = (x ^ x >> 16) * 0x7FEB352D;
            x = (x ^ x >> 15) * 0x846CA68B;
            return x ^ x >> 16;
        }
    }
}
