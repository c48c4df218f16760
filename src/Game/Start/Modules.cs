using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Start;

/// <summary>All subjects of the game, from the ground up: each may use those above its line. Whoever adds a subject adds its line.</summary>
public static class Modules
{
    private static readonly GameModule[] Own =
    [
        new CoreModule(),
        new Ui.UiModule(),
        new Platform.PlatformModule(),
        new Guide.GuideModule(),
        new Rewards.RewardsModule(),
        new Growth.GrowthModule(),
        new Spells.SpellModule(),
        new Mounts.MountModule(),
        new Pets.PetModule(),
        new Gear.GearModule(),
        new Player.PlayerModule(),
        new Rivals.RivalsModule(),
        new Battle.BattleModule(),
        new Campaign.CampaignModule(),
        new Dungeons.DungeonModule(),
        new Idle.IdleModule(),
        new Plunder.PlunderModule(),
        new Arena.ArenaModule(),
        new Shop.ShopModule(),
        new Home.HomeModule(),
    ];

    private static GameModule[] added = [];

    private static IEnumerable<GameModule> All => Own.Concat(added);

    /// <summary>Puts what only some builds have on top of the game: the publisher's SDK, developer's tools. Before the first scene.</summary>
    public static void Add(IEnumerable<GameModule> modules)
    {
        added = [.. modules];
        Begin(added);
    }

    /// <summary>The program starts; nothing stands in a scene yet.</summary>
    public static void Begin()
    {
        SingletonPlaySession.Begin();
        added = [];
        Reset();
        Begin(Own);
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

    public static void Start(SceneObject systems)
    {
        foreach (GameModule module in All) module.Start(systems);
    }

    private static void Begin(GameModule[] modules)
    {
        foreach (GameModule module in modules)
        {
            foreach (GameRecord record in module.Records) record.Register();
            module.Begin();
        }
    }
}
