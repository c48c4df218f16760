/*
 * Tests the base class of the debug menus through a small subclass. Build assembles the object
 * tree that the menu expects and can leave one button out; TestMenu registers one action that
 * counts and one that throws. The first test opens the menu, runs actions by id and flips the
 * debug switch; the second shows that an incomplete menu switches itself off for good. Both empty
 * the log before the part they measure, since they count its entries.
 */
using HammerHatch.Game.Tests.Core;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

public sealed class DebugMenuTests
{
    [Fact]
    public void AMenuOpensRunsItsActionsAndFollowsTheSwitch()
    {
        using var game = new TestGame();
        GameConfig.debugToolRunTime = DebugTool.On;
        Scenes.Create("config").Add(new GameConfigHandler { gameConfig = new GameConfigAsset() });
        (SceneObject root, TestMenu menu) = Build();
        SceneObject main = root.At("main")!;
        game.TakeLog();

        root.At("btn_trigger")!.Get<Button>()!.Click();
        Assert.True(main.Active);
        menu.OnButtonDebugAction("count");
        menu.OnButtonDebugAction("Count"); // ids are exact
        // The exception must be caught inside the menu; otherwise it would end this test here.
        menu.OnButtonDebugAction("break");
        Assert.Equal(1, menu.Count);
        // One entry is for the unknown id "Count", the other for the action that threw.
        Assert.Equal(2, game.TakeLog().Length);
        root.At("main/btn_close")!.Get<Button>()!.Click();
        Assert.False(main.Active);

        // Off comes first, so On has to revive a root that is already inactive. The menu must
        // therefore go on listening while it is hidden.
        foreach (DebugTool tools in new[] { DebugTool.Off, DebugTool.On })
        {
            GameConfig.debugToolRunTime = tools;
            EventManager.TriggerEvent<UIBaseArgs>(EventNameDebug.EVENT_DEBUG_MENU_REFRESH, null);
            Assert.Equal(tools == DebugTool.On, root.Active);
        }
    }

    [Fact]
    public void AMenuWithoutAllItsPartsStaysAway()
    {
        using var game = new TestGame();
        Scenes.Create("config").Add(new GameConfigHandler { gameConfig = new GameConfigAsset() });
        game.TakeLog();
        (SceneObject root, TestMenu menu) = Build(without: "btn_entrance_hide");
        Assert.False(root.Active);
        // Registration comes after the check of the parts, so a refused menu has no actions.
        Assert.Equal(0, menu.Registrations);
        Assert.Single(game.TakeLog());
        // The refresh event, which brings a complete menu back, must not wake this one.
        EventManager.TriggerEvent<UIBaseArgs>(EventNameDebug.EVENT_DEBUG_MENU_REFRESH, null);
        Assert.False(root.Active);
    }

    /// <summary>
    /// The name passed as without is the button to leave out; the default "" matches none of them.
    /// Children and components are in place before the root enters the scene, because that is when
    /// the menu looks for its parts.
    /// </summary>
    private static (SceneObject, TestMenu) Build(string without = "")
    {
        SceneObject root = SceneObject.Ui("menu"), trigger = root.AddChild("btn_trigger"), main = root.AddChild("main");
        trigger.Add(new CanvasGroup());
        trigger.Add(new Button());
        foreach (string name in new[] { "btn_close", "btn_entrance_show", "btn_entrance_hide" })
            if (name != without) main.AddChild(name).Add(new Button());
        TestMenu menu = root.Add(new TestMenu());
        Scenes.Active.Add(root);
        return (root, menu);
    }

    /// <summary>
    /// Makes visible from outside whether actions were registered and how often the counting one
    /// ran.
    /// </summary>
    private sealed class TestMenu : DebugMenuBase
    {
        public int Count { get; private set; }

        public int Registrations { get; private set; }

        protected override void RegisterDebugActions()
        {
            Registrations++;
            RegisterDebugAction("count", () => Count++);
            RegisterDebugAction("break", () => throw new InvalidOperationException("broken"));
        }
    }
}
