/*
 * Checks which weapon model the hero holds as the player moves between the lobby and the anvil.
 * Wear changes the loadout directly through GearSystem, the taps change the page, and Held reads
 * the result from the scene.
 */
using HammerHatch.Battle;
using HammerHatch.Gear;
using HammerHatch.Play.Tests.Home;

namespace HammerHatch.Play.Tests.Gear;

public sealed class SmithsHammerTests
{
    /// <summary>He fights with what he wears, so the hammer must stay at the anvil.</summary>
    [Fact]
    public void The_hero_holds_a_hammer_at_the_anvil_and_his_own_weapon_everywhere_else()
    {
        using HomeGame home = Smith.Visit();
        home.Game.Run(static () => BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview);
        Wear("weapon_d_0001");
        home.Game.Run(static () => Held == "battle_gear_weapon_d_0001");
        home.Tap("tab_gear");
        home.Game.Run(static () => Held == "battle_gear_weapon_b_0001");
        Wear("weapon_a_0001");
        // The hammer is already in his hand, so waiting for it would pass at once; the pause gives
        // a wrong swap time to show.
        home.Hand.Wait(60);
        Assert.Equal("battle_gear_weapon_b_0001", Held);
        home.Tap("tab_lobby");
        home.Game.Run(static () => Held == "battle_gear_weapon_a_0001");
        home.Hand.Wait(60);
        Assert.Equal("battle_gear_weapon_a_0001", Held);
        Assert.Empty(home.Game.TakeComplaints());
    }

    /// <summary>
    /// Gives an empty name while the socket holds no weapon view, so a wait can go on through a
    /// swap.
    /// </summary>
    private static string Held => BattleUnitControl.PlayerUnit!.ViewRoot!.Object.Find<UnitEquipmentRig>()!.WeaponSocket!.Object.Find<BattleWeaponView>()?.Object.Name ?? "";

    private static void Wear(string weapon) =>
        Assert.True(GearSystem.Instance.TryEquipGear(GearTab.Unit, GearSystem.userdata.storage.AddGear("battle_gear_" + weapon, Rarity.Common, 100, null, 1)!.instanceId));
}
