/*
 * Takes one tune the whole way: the feature opens after a won fight, five tunes are drawn, one is
 * equipped, it triggers in battle and it is still equipped after a restart. Practise sets the
 * hero's strength between the steps, so that the first fight and the second run differently. The
 * rest goes by taps, and the outcome is read from the page, BattleSpellSystem and GrowSpellSystem.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Spells;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Growth;

/// <summary>Tunes as a player meets them.</summary>
public sealed class TuneTests
{
    /// <summary>
    /// Replaces the growth data as a whole, so nothing from before the call remains in it.
    /// </summary>
    private static void Practise(int damage) =>
        GrowSystem.SetUserData(new UserGrow { dataVersion = UserGrow.CurrentDataVersion, settledAttributeTotals = new GrowAttributeTotals(damage, 5000, 0) });

    [Fact]
    public void Five_tunes_are_learned_and_one_is_hummed_in_the_next_fight()
    {
        // Eighteen levels are done; the win below makes nineteen, and that opens the tunes.
        using var home = new HomeGame(completedLevels: 18, () =>
        {
            CampaignSystem.userdata.hasCompletedFirstDefeat = true;
            GearSystem.userdata.starterForgeGrantedTypeMask = UserGear.StarterForgeGuaranteeAllTypeMask;
            GearSystem.userdata.hasQueuedStarterLoadoutCompleteSequence = true;
            Practise(damage: 5000);
        });
        // What the road has given him so far.
        ItemControl.GainItem(ItemConstant.TOKEN_SPELL, 300);
        home.Tap("btn_fight", 1);
        home.TakeResult();
        home.Game.Run(() => home.Shows("ui_feature_unlock/tap"));
        home.Tap("ui_feature_unlock/tap");
        home.Game.Run(() => home.Shows("ui_plot"));
        while (home.Shows("ui_plot")) home.Tap("ui_plot/tap", 20);
        // Long enough in the next fight to hum.
        Practise(damage: 0);
        home.Tap("tab_grow");
        Assert.True(home.Shows("tab_spell/red_dot"));
        home.Tap("tab_spell");
        home.Tap("btn_summon_x5", 120);
        // Inactive slots are left out, so the count is what the player sees in the reward popup.
        Assert.Equal(5, home.Hand.Find(Rewards.PopupRewardArgs.PopupName).FindAll<RewardSpellViewSlot>(includeInactive: false).Count);
        home.Tap("btn_take", 60);
        // He was given 300 tokens and 200 are left after the five tunes.
        Assert.Equal("200", home.TextOf("held/text"));

        home.Tap("tunes/list/content/cell", 60);
        // The draw is random, so the title is kept here to recognise the tune in battle.
        string chosen = home.TextOf("popup_grow_spell/body/panel/ribbon/text");
        home.Tap("btn_equip", 60);
        Assert.True(home.Shows("btn_remove"));
        home.Tap("popup_grow_spell/body/panel/btn_close", 60);
        // The second place is still closed, and says what opens it.
        home.Tap("line_2");
        // A tap on the closed place must not open a popup; the line itself carries the condition.
        Assert.False(PopupControl.HasActivePopup);
        Assert.Equal("Reach 3-5", home.TextOf("line_2/condition/text"));

        home.Tap("tab_lobby");
        home.Tap("btn_fight", 1);
        home.Game.Run(() => BattleSpellSystem.RuntimeStates.Any(state => state.TriggerCount > 0));
        // One tune is equipped, so the first runtime state is his, and its localised name must
        // match the title read earlier.
        Assert.Equal(chosen, LocalizationResolver.GetLocalization(BattleSpellSystem.RuntimeStates[0].Data!.displayKey));
        home.TakeResult();
        home.Game.Run(() => !BattleData.isBattleRunning && home.Game.Program.IsHome);
        Assert.Empty(home.Game.TakeComplaints());

        // The name is taken before the restart, because afterwards the list comes from the save.
        string name = GrowSpellSystem.userdata.equippedSpellNames.Single();
        home.Game.CloseAndStart();
        Assert.Equal([name], GrowSpellSystem.userdata.equippedSpellNames);
    }
}
