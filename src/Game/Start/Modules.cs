using HammerHatch.Arena;
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Dungeons;
using HammerHatch.Engine.Assets;
using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Home;
using HammerHatch.Idle;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Platform;
using HammerHatch.Player;
using HammerHatch.Plunder;
using HammerHatch.Rewards;
using HammerHatch.Rivals;
using HammerHatch.Shop;
using HammerHatch.Spells;
using HammerHatch.Ui;

namespace HammerHatch.Start;

/// <summary>All subjects of the game, from the ground up: each may use those above its line. Whoever adds a subject adds its line.</summary>
public static class Modules
{
    private static readonly GameModule[] Own =
    [
        new CoreModule(),
        new UiModule(),
        new PlatformModule(),
        new GuideModule(),
        new RewardsModule(),
        new GrowthModule(),
        new SpellModule(),
        new MountModule(),
        new PetModule(),
        new GearModule(),
        new RivalsModule(),
        new PlayerModule(),
        new BattleModule(),
        new CampaignModule(),
        new DungeonModule(),
        new IdleModule(),
        new PlunderModule(),
        new ArenaModule(),
        new ShopModule(),
        new HomeModule(),
    ];

    private static GameModule[] added = [];

    private static IEnumerable<GameModule> All => Own.Concat(added);

    /// <summary>Puts what only some builds have on top of the game: the publisher's SDK, developer's tools. Before the first scene.</summary>
    public static void Add(IEnumerable<GameModule> modules)
    {
        added = [.. modules];
        foreach (GameModule module in added) module.Begin();
    }

    /// <summary>The program starts; nothing stands in a scene yet.</summary>
    public static void Begin()
    {
        SingletonPlaySession.Begin();
        added = [];
        Reset();
        foreach (GameModule module in All) module.Begin();
    }

    /// <summary>Forgets the last game, from the top down: who uses others stops first.</summary>
    public static void Reset()
    {
        foreach (GameModule module in All.Reverse()) module.Reset();
    }

    public static TemplateShelf CreateShelf()
    {
        var shelf = new TemplateShelf();
        foreach (GameModule module in All) module.AddTemplates(shelf);
        return shelf;
    }

    public static void AddContent(GameContent content)
    {
        foreach (GameModule module in All) module.AddContent(content);
    }

    public static async Task StartAsync(SceneObject systems)
    {
        foreach (GameModule module in All) await module.StartAsync(systems);
    }
}
