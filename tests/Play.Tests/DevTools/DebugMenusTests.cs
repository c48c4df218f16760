using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.DevTools;
using HammerHatch.Engine.Assets;
using HammerHatch.Gear;
using HammerHatch.Play.Tests.Start;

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
        foreach (string page in new[] { UIGear.Address, FightTemplate.Address })
        {
            Task<Template?> template = GameAsset.GetPrefabAsync(page);
            game.Run(() => template.IsCompleted);
            Assert.Equal(hasTools, template.Result!.Prototype.At("debug_menu") != null);
        }
        Assert.Equal(hasTools, LevelEditorSystem.TryGetInstance(out _));
    }
}
