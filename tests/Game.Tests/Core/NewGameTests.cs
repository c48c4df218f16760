/*
 * Checks the shipped tables for faults and gaps, then the rules for a player's starting gear and
 * the guest login. The tables are read once and shared by the tests, so no test may alter a row;
 * the faulty start is therefore built as a new DefaultUserConfig that just refers to them. The
 * login test works on the static GameData instead, which it fills and resets itself.
 */
using System.Reflection;
using HammerHatch.Engine.Assets;
using HammerHatch.Gear;
using HammerHatch.Platform;

namespace HammerHatch.Game.Tests.Core;

/// <summary>The shipped tables as the game brings them up, and the player who begins with them.</summary>
public sealed class NewGameTests : TestGame
{
    private static readonly DataSet Tables = GameTables.Read(Repository.Content);

    [Fact]
    public void AllComeUpInTheirOrderWithoutAFault()
    {
        Assert.Empty(Tables.Problems);
        GameDataCollection data = Tables.Find<GameDataCollection>(GameDataCollection.AssetName)!;
        data.Init();
        Assert.Empty(TakeLog());
        // A table that is missing in the list would never come up, silently.
        Assert.Empty(Tables.Rows<GameDataBootstrapAsset>().Except(data.listGameData!));
        Assert.Equal(ProductMode.Sandbox, Assert.Single(Tables.Rows<GameConfigAsset>()).productMode);
    }

    [Fact]
    public void EveryItemThatCodeNamesHasARow()
    {
        // GetRawConstantValue works on const fields only, so a public field of another kind in
        // ItemConstant would make this test throw.
        foreach (FieldInfo constant in typeof(ItemConstant).GetFields())
            Assert.NotNull(Tables.Find<ItemData>((string)constant.GetRawConstantValue()!));
    }

    /// <summary>
    /// The first row breaks two rules, negative coins and a helmet as weapon, and reports the
    /// coins: they are checked first and the check ends there. The fourth names a real weapon whose
    /// fault is that it cannot be Common.
    /// </summary>
    [Theory]
    [InlineData(-1, "battle_gear_helmet_0001", "初始金币数量不能小于 0。")]
    [InlineData(0, null, "初始武器未配置。")]
    [InlineData(0, "battle_gear_helmet_0001", "初始武器必须是 Weapon，当前为 Helmet。")]
    [InlineData(0, "battle_gear_weapon_b_0002", "battle_gear_weapon_b_0002 不支持 Common 稀有度。")]
    [InlineData(0, "battle_gear_weapon_b_0001", "")]
    public void AFaultyStartIsRefused(int coins, string? weapon, string expected)
    {
        DefaultUserConfig config = new()
        {
            Name = DefaultUserConfig.AssetName, starterCoinCount = coins, starterWeapon = weapon == null ? null : Tables.Find<BattleGearData>(weapon),
        };
        Assert.Equal(expected.Length == 0, config.TryValidate(out string error));
        Assert.Equal(expected, error);
        if (expected.Length == 0) Assert.Equal(weapon, Assert.Single(config.GetStarterGear()).Name);
    }

    [Fact]
    public void TheGuestIsKnownByTheSave()
    {
        // Needs GameData to be empty, since login takes the player's id from the save and must
        // refuse without one.
        Assert.Throws<InvalidOperationException>(GameLoginSession.CompleteGuestLogin);
        AllAction.Initialize(null);
        GameData.Init();
        GameLoginResult login = GameLoginSession.CompleteGuestLogin();
        Assert.Equal((GameData.userData!.userAccount!.uuid, true, "guest"), (login.PlayerId, login.IsNewUser, login.LoginMethod));
        // GameData is static, so a user left here would still be there for later tests.
        GameData.Reset();
    }
}
