/*
 * Checks that the debug menus exist only where the program's additions are loaded, and that their
 * actions change the game as they should. The first test loads page templates and looks for a menu
 * inside them. The second presses the actions of the mount and pet menus and follows each with the
 * normal game call that depends on it.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.DevTools;
using HammerHatch.Engine.Assets;
using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Play.Tests.Start;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.DevTools;

public sealed class DebugMenusTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void MenusHangOnPagesOnlyWhereTheToolsAre(bool hasTools)
    {
        using PlayedGame game = new PlayedGame(
            config => (config.productMode, config.debugTool) = (ProductMode.DevOffline, DebugTool.On),
            hasTools ? HammerHatch.Program.Additions.For : null).ToHome();
        foreach (string page in new[] { UIGear.Address, UIGrow.Address, MountSystem.PopupMountInfo, FightTemplate.Address })
        {
            Task<Template?> template = GameAsset.GetPrefabAsync(page);
            game.Run(() => template.IsCompleted);
            // Inactive objects are searched too, so a menu that starts hidden is still found.
            Assert.Equal(hasTools, template.Result!.Prototype.Find<DebugMenuBase>(includeInactive: true) != null);
        }
        Assert.Equal(hasTools, LevelEditorSystem.TryGetInstance(out _));
    }

    [Fact]
    public void NestAndStableCanBeHurried()
    {
        using PlayedGame game = new PlayedGame(
            config => (config.productMode, config.debugTool) = (ProductMode.DevOffline, DebugTool.On), HammerHatch.Program.Additions.For).ToHome();
        // A new game has these features locked; without a condition both can be used at once.
        foreach (string feature in new[] { "pet", "mount" }) AllFeature.Find(feature)!.unlockConditionType = FeatureUnlockConditionType.None;
        MountSystem.Instance.OpenMountInfo("mount_001");
        // The page loads over some frames, and its menu can be asked only when it is in the scene.
        game.Run(() => Scenes.Director.FindFirst<DebugMount>(includeInactive: false) != null);
        DebugMount stable = Scenes.Director.FindFirst<DebugMount>(includeInactive: false)!;
        stable.OnButtonDebugAction(DebugMount.AddMountTokenAction);
        Assert.Equal(DebugMount.DebugMountTokenCount, ItemControl.CountOwned(ItemConstant.TOKEN_MOUNT));
        Assert.True(MountSystem.Instance.TryUnlockMount("mount_001"));
        stable.OnButtonDebugAction(DebugMount.SetCurrentMountMaxLevelAction);
        // One mount is unlocked, so the total is that mount's single star.
        Assert.Equal(1, MountSystem.Instance.GetTotalStarCount());

        var nest = new GrowPetDebugMenu();
        nest.AddRandomEgg();
        // The egg just added is taken as the first in the store. The slot it gets is needed again
        // for the claim.
        Assert.True(GrowPetSystem.Instance.TryStartEggHatch(GrowPetSystem.userdata.eggs[0].eggId, out int slot));
        // Ends the hatching at once, so that the claim below succeeds without time passing.
        nest.CompleteEggHatch();
        Assert.True(GrowPetSystem.Instance.TryClaimEggHatch(slot, out _));
        nest.AddPetFood();
        Assert.Equal(GrowPetDebugMenu.DebugPetFoodCount, ItemControl.CountOwned(ItemConstant.MAT_PET_FOOD));
    }
}
