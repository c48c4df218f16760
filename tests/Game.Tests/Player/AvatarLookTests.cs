/*
 * Checks how avatars get their looks, colours and frames, and how saved ones are brought in line
 * with the table. The first tests use the look utility alone, with seeds and old saves as input.
 * The later ones build small scenes by hand, with one object standing in for several parts where
 * the test does not tell them apart. The last one fills the avatar table and the saved data before
 * it starts the system, because Init compares the two.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Game.Tests.Core;
using HammerHatch.Player;

namespace HammerHatch.Game.Tests.Player;

public sealed class AvatarLookTests : TestGame
{
    /// <summary>Opponents whom players have met keep their faces.</summary>
    [Theory]
    [InlineData(0, 2, 6, 5, 1, UserGender.Hidden)]
    [InlineData(1, 4, 2, 1, 1, UserGender.Female)]
    [InlineData(42, 5, 2, 2, 1, UserGender.Male)]
    public void Seeds_keep_their_looks(int seed, int skin, int clothes, int hair, int style, UserGender gender)
    {
        UserAvatarDynamicData look = AvatarDynamicDataUtility.CreateDeterministic(seed);
        Assert.Equal((1, skin, clothes, hair, style, 0), (look.styleDataVersion, look.skinColorIndex, look.clothesColorIndex, look.hairColorIndex, look.hairStyleIndex, look.clothesStyleIndex));
        Assert.Equal(gender, AvatarDynamicDataUtility.ResolveGender(seed));
        // A negative seed gives Male, whatever the row.
        Assert.Equal(UserGender.Male, AvatarDynamicDataUtility.ResolveGender(-1));
    }

    [Fact]
    public void Saved_looks_are_mended_in_a_copy()
    {
        // A look from before versions were counted. Its gender style 1 becomes hair style 1 and is
        // set back to 0, and the other values are drawn into range: skin -3 to 0, hair 9 to 7,
        // clothes style 4 to 1.
        var old = new UserAvatarDynamicData { genderStyleIndex = 1, skinColorIndex = -3, hairColorIndex = 9, clothesStyleIndex = 4 };
        UserAvatarDynamicData mended = AvatarDynamicDataUtility.Normalize(old, 0);
        Assert.Equal((1, 1, 0, 0, 7, 1), (mended.styleDataVersion, mended.hairStyleIndex, mended.genderStyleIndex, mended.skinColorIndex, mended.hairColorIndex, mended.clothesStyleIndex));
        // The mending works on a copy, so the caller's object keeps its old values.
        Assert.Equal((0, -3), (old.styleDataVersion, old.skinColorIndex));
        // Without a saved look, the second argument is the seed of a new one.
        Assert.Equivalent(AvatarDynamicDataUtility.CreateDeterministic(7), AvatarDynamicDataUtility.Normalize(null, 7));
    }

    [Fact]
    public void Faces_stay_white_without_all_their_colours()
    {
        // One skin colour short of the eight that are needed, and no hair colours at all; the
        // fault names the skin.
        var colors = new AvatarDynamicColorConfig { skinColors = new Rgba[7], hairAndClothesColors = [] };
        Assert.False(colors.TryValidate(out string error));
        Assert.Equal("皮肤颜色必须配置 8 个", error);
        Assert.Equal(Rgba.White, colors.GetColor(AvatarDynamicPart.Hair, 3));

        // Starts out black, so the white found below must have been set by the view.
        Image skin = Scenes.Create("skin").Add(new Image { Color = Rgba.Black });
        AvatarDynamicSlot doll = skin.Object.Add(new AvatarDynamicSlot
        {
            imageSkin = skin, displayStyle0LeftEye = skin.Object, displayStyle0RightEye = skin.Object,
            imageStyle0Hair = Part(), imageStyle1Hair = Part(), imageStyle0Clothes = Part(), imageStyle1Clothes = Part(),
        });
        AvatarViewSlot person = skin.Object.Add(new AvatarViewSlot { iconFrame = Part(), back = Part(), dynamicAvatarSlot = doll, dynamicColorConfig = colors });
        Assert.Equal(Rgba.White, skin.Color);
        // A new configuration comes with usable colours, but they reach the image only when
        // SetDynamicData is called.
        person.dynamicColorConfig = new AvatarDynamicColorConfig();
        person.SetDynamicData(new UserAvatarDynamicData { styleDataVersion = 1, skinColorIndex = 2 }, UserGender.None);
        Assert.Equal(person.dynamicColorConfig.skinColors![2], skin.Color);

        Image Part() => skin.Object.AddChild("part").Add(new Image());
    }

    /// <summary>
    /// As a float, 0.29 is stored as about 0.28999999, so cutting gives 28 where rounding would
    /// give 29. 0.15 is stored slightly too large and stays 15.
    /// </summary>
    [Theory]
    [InlineData(0.15f, "+ 15%")]
    [InlineData(0.29f, "+ 28%")]
    public void Shares_of_frames_are_cut_not_rounded(float share, string text)
    {
        SceneObject card = Scenes.Create("frame");
        Label attack = card.AddChild("attack").Add(new Label()), health = card.AddChild("health").Add(new Label());
        card.Add(new AvatarViewSlotFrame { iconAvatarFrame = new Image(), objSelected = card, objLock = card, textGearAttackBonus = attack, textBaseHealthBonus = health }).Init(new AvatarFrameData { gearAttackBonus = share, baseHealthBonus = 30 });
        Assert.Equal((text, "+30"), (attack.Text, health.Text));
    }

    [Fact]
    public void Avatars_are_reconciled_with_their_table_and_frames_come_with_victories()
    {
        AvatarData Avatar(string name, string icon) => new() { avatarName = name, icon = new AssetReference(icon) };
        // Four of the five rows are flawed: no icon, null, a blank name and a repeated name. That
        // matches the four log lines. The row without an icon still counts as an avatar, as the
        // unlocked list shows.
        AllAvatar.Initialize(new AvatarDataCollection { listAvatarData = [Avatar("b", "x"), Avatar("a", ""), null, Avatar(" ", "x"), Avatar("b", "x")] });
        Assert.Equal(4, TakeLog().Length);
        // Init drops "gone", which the table lacks, keeps "b" and adds "a" behind it.
        AvatarSystem.userdata.listUnlockedAvatar = ["gone", "b"];
        AvatarSystem system = Scenes.Create("systems").Add<AvatarSystem>();
        system.Init();
        Assert.Equal(["b", "a"], AvatarSystem.userdata.listUnlockedAvatar);
        Assert.False(system.IsAvatarFrameUnlocked("avatar_frame_01"));
    }
}
