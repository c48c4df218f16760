/*
 * Checks what the configuration object switches on or off, that it outlives a scene load, and how
 * the data tables are brought up. Placing the handler in a scene applies its configuration to the
 * static GameConfig, which the assertions read.
 */
namespace HammerHatch.Game.Tests.Core;

public sealed class ConfigurationTests : TestGame
{
    private sealed class Table : GameDataCollectionBase
    {
        /// <summary>
        /// Static, so it is shared by the tables and must be cleared before use. A table adds its
        /// name before it may throw, so a failing one is listed too.
        /// </summary>
        public static readonly List<string> Order = [];

        public bool fails;

        public override void InitializeRuntime()
        {
            Order.Add(Name);
            if (fails) throw new InvalidOperationException("broken");
        }
    }

    private static void Use(GameConfigAsset config) => Scenes.Create("config").Add(new GameConfigHandler { gameConfig = config });

    [Fact]
    public void ReleaseHasNoTools()
    {
        Assert.False(DebugToolRuntime.IsEnabled);
        var config = new GameConfigAsset { productMode = ProductMode.Release, defaultOrientation = GameDefaultOrientation.Auto };
        Use(config);
        Assert.Equal((DebugTool.Off, DebugTool.Off), (config.debugTool, GameConfig.debugToolRunTime));
        Assert.Equal(GameDefaultOrientation.Portrait, GameConfig.Orientation);
        // The runtime switch alone does not bring the tools back in a release.
        GameConfig.debugToolRunTime = DebugTool.On;
        Assert.False(DebugToolRuntime.IsEnabled);
    }

    [Fact]
    public void TheConfigurationSurvivesALoad()
    {
        Use(new GameConfigAsset());
        Runtime.Scenes.Register("main", _ => { });
        Complete(Runtime.Scenes.LoadAsync("main"));
        Assert.True(GameConfigHandler.TryGetInstance(out _));
        Assert.True(DebugToolRuntime.IsEnabled);
    }

    [Fact]
    public void TablesComeUpInTheirOrderUntilOneFails()
    {
        Table.Order.Clear();
        var data = new GameDataControl
        {
            gameDataCollection = new GameDataCollection { listGameData = [new Table { Name = "b" }, null, new Table { Name = "a", fails = true }, new Table { Name = "c" }] },
        };
        Scenes.Create("data").Add(data);
        // The empty place is passed over, \"a\" fails and \"c\" is never reached. The exception is
        // kept in Failure and not thrown, and \"b\", which came up before, can still be fetched.
        Assert.Equal(["b", "a"], Table.Order);
        Assert.Equal("broken", data.Failure!.Message);
        Assert.Equal("b", GameDataControl.Get("b").Name);
        Assert.False(GameDataControl.TryGet("d", out _));

        var twins = new GameDataCollection { listGameData = [new Table { Name = "b" }, new Table { Name = "b" }] };
        Assert.Contains("b", Assert.Throws<InvalidOperationException>(twins.Init).Message, StringComparison.Ordinal);
    }
}
