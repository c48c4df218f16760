/*
 * Sets up the running game that gear tests derive from: tables, clock, item system and gear
 * system, started in the order they need one another. Listeners turn events and save actions into
 * short strings, which a test collects with TakeHeard to see what happened and in which order. The
 * helpers fill the bag, read what is worn and play through the guided start.
 */
using HammerHatch.Campaign;
using HammerHatch.Engine.Assets;
using HammerHatch.Game.Tests.Core;
using HammerHatch.Gear;

namespace HammerHatch.Game.Tests.Gear;

/// <summary>A running program with the shipped tables, a purse, and the gear of somebody who has lost once. What happens is noted.</summary>
public class GearGame : TestGame
{
    protected const string Hammer = ItemConstant.CURRENCY_HAMMER, Coin = ItemConstant.CURRENCY_COIN, Gem = ItemConstant.CURRENCY_GEM;
    /// <summary>
    /// Read once and shared by all tests that derive from this class, so a test that changes a row
    /// has to restore it.
    /// </summary>
    private static readonly DataSet Tables = GameTables.Read(Repository.Content);
    private readonly List<string> heard = [];

    public GearGame()
    {
        Runtime.Assets.AddSource(Tables);
        Tables.Find<GameDataCollection>(GameDataCollection.AssetName)!.Init();
        GameData.Init();
        // Set before the gear system exists, so that it starts up for a player who already has
        // gear.
        CampaignSystem.userdata.hasCompletedFirstDefeat = true;
        Clock = Scenes.Create("clock").Add<TimeManager>();
        Clock.Init(new DevelopmentRuntimeTimeProvider(), Now);
        SceneObject systems = Scenes.Create("systems");
        systems.Add<ItemSystem>();
        Gear = systems.Add<GearSystem>();
        // One frame without any time passing lets the systems start. The listeners come after it,
        // so nothing from the start-up is noted.
        Frames(1, 0);
        EventManager.StartListening<GearStorageChangedArgs>(EventNameGear.EVENT_GEAR_STORAGE_CHANGED, args => heard.Add("storage"));
        // Reads like "Unit Weapon+Ring seen", where the last word appears only if the change
        // affects how the unit looks.
        EventManager.StartListening<GearLoadoutChangedArgs>(EventNameGear.EVENT_GEAR_LOADOUT_CHANGED,
            args => heard.Add($"{args.tab} {string.Join('+', args.changedGearTypes)}{(args.affectsUnitVisual ? " seen" : "")}"));
        // An action named action_gear_forge_resource_update is noted as "save forge_resource".
        ActionControl.ActionTriggered += args => heard.Add(args.actionName.Replace("action_gear_", "save ", StringComparison.Ordinal).Replace("_update", "", StringComparison.Ordinal));
        Assert.Equal(0, Gear.GetStorageCount());
        TakeLog();
    }

    protected static long Now => 1_800_000_000;

    protected TimeManager Clock { get; }

    protected GearSystem Gear { get; }

    protected string[] TakeHeard()
    {
        // Copied before clearing, so each call answers only what was heard since the one before.
        string[] taken = [.. heard];
        heard.Clear();
        return taken;
    }

    /// <summary>
    /// The live record, not a copy: changes made here take effect in the gear system without
    /// passing through its methods.
    /// </summary>
    protected static UserGear Record => GearSystem.userdata;

    /// <summary>Puts pieces into the bag and answers their ids.</summary>
    protected List<string> Own(int count, Rarity rarity = Rarity.Common, string name = GearSystem.StarterForgeRingName, int level = 1)
    {
        List<string> ids = [];
        for (int i = 0; i < count; i++) ids.Add(Record.storage.AddGear(name, rarity, 100, null, level)!.instanceId!);
        return ids;
    }

    /// <summary>
    /// Answers an empty string when nothing of that type is worn.
    /// </summary>
    protected string Worn(BattleGearType type) => Gear.TryGetLoadoutEntry(GearTab.Unit, type, out GearStorageEntry? entry) ? entry.userGear.instanceId! : "";

    /// <summary>Forges and takes the five first pieces; answers their types.</summary>
    protected List<BattleGearType> ForgeStarterPieces()
    {
        // The five hammers are all used up, so the caller's own count stays as it was. Each piece
        // is accepted before the next is forged, because an open offer would only be shown again.
        ItemControl.GainItem(Hammer, 5);
        List<BattleGearType> types = [];
        for (int i = 0; i < 5; i++)
        {
            Assert.True(Gear.TryForgeRandomGear(out UserGearArgs? forged));
            types.Add(AllBattleGear.dictData![forged.gearName!].gearType);
            Assert.True(Gear.TryAcceptPendingForgeOffer(forged.instanceId, out _));
        }
        return types;
    }
}
