/*
 * Sets up a small running game for the pet and mount tests: it reads the shipped tables, opens
 * both features, starts the clock and the systems, and then listens to their events. Events and
 * saves go as short texts into one list in the order they happen, and TakeHeard hands that list
 * over and empties it. Tests derive from this class and move the campaign with StandBefore. The
 * listeners are attached last, so what happens during setup is not heard.
 */
using HammerHatch.Campaign;
using HammerHatch.Engine.Assets;
using HammerHatch.Game.Tests.Core;
using HammerHatch.Guide;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Rewards;

namespace HammerHatch.Game.Tests.Pets;

/// <summary>A running program with the shipped tables, a purse, an open nest and an open stable. Changes and what saves them are noted.</summary>
public class CompanionGame : TestGame
{
    protected const string Food = ItemConstant.MAT_PET_FOOD, Gem = ItemConstant.CURRENCY_GEM, Token = ItemConstant.TOKEN_GACHA, Stamp = ItemConstant.TOKEN_MOUNT;
    protected const string LeafEgg = "egg_leaf_common", LeafPet = "pet_leaf_common_01";
    protected const long Now = 1_800_000_000;
    /// <summary>
    /// One list for changes and saves alike, so a test can also see that a change is told before it
    /// is saved.
    /// </summary>
    private readonly List<string> heard = [];

    public CompanionGame()
    {
        // The tables are read and added as a source of assets before anything looks data up in
        // them. Tests may change these objects in place.
        Tables = GameTables.Read(Repository.Content);
        Runtime.Assets.AddSource(Tables);
        Tables.Find<GameDataCollection>(GameDataCollection.AssetName)!.Init();
        // Both features are made to open by campaign level, so StandBefore alone decides whether
        // the nest and the stable are open.
        foreach (string feature in new[] { "pet", "mount" }) AllFeature.Find(feature)!.unlockConditionType = FeatureUnlockConditionType.Level;
        GameData.Init();
        // Fifty finished levels, enough for both features and for all the places that the tests
        // use.
        StandBefore(6, 1);
        Scenes.Create("clock").Add<TimeManager>().Init(new DevelopmentRuntimeTimeProvider(), Now);
        SceneObject systems = Scenes.Create("systems");
        Items = systems.Add<ItemSystem>();
        systems.Add<RewardSystem>();
        systems.Add<RedDotSystem>().Init();
        Mounts = systems.Add<MountSystem>();
        Nest = systems.Add<GrowPetSystem>();
        Frames(1, 0);
        Mounts.Init();
        Nest.Init();
        // From here on events are noted. Listening before the Init calls above would put their
        // changes and saves into the first answer of each test.
        EventManager.StartListening<PetCollectionChangedArgs>(EventNamePet.EVENT_PET_COLLECTION_CHANGED, args => heard.Add("pets"));
        EventManager.StartListening<PetEquippedChangedArgs>(EventNamePet.EVENT_PET_EQUIPPED_CHANGED, args => heard.Add("fighters"));
        EventManager.StartListening<PetLevelChangedArgs>(EventNamePet.EVENT_PET_LEVEL_CHANGED, args => heard.Add($"level {args.newLevel} for {args.consumedPetFoodCount}"));
        EventManager.StartListening<PetEggSlotChangedArgs>(EventNamePet.EVENT_PET_EGG_SLOT_CHANGED, args => heard.Add($"nest {args.slotIndex}"));
        EventManager.StartListening<PetEggCollectionChangedArgs>(EventNamePet.EVENT_PET_EGG_COLLECTION_CHANGED, args => heard.Add($"{args.eggId} {args.count}"));
        EventManager.StartListening<PetEggHatchChangedArgs>(EventNamePet.EVENT_PET_EGG_HATCH_CHANGED, args => heard.Add($"hatch {args.slotIndex}"));
        EventManager.StartListening<PetGachaProgressChangedArgs>(EventNamePet.EVENT_PET_GACHA_PROGRESS_CHANGED, args => heard.Add($"{args.drawnElement} search {args.oldLevel}-{args.newLevel}"));
        EventManager.StartListening<MountCollectionChangedArgs>(EventNameMount.EVENT_MOUNT_COLLECTION_CHANGED, args => heard.Add("mounts " + args.mountId));
        // No mount id means that the hero has got off.
        EventManager.StartListening<MountEquippedChangedArgs>(EventNameMount.EVENT_MOUNT_EQUIPPED_CHANGED, args => heard.Add("rides " + (args.mountId ?? "nothing")));
        // The target between the brackets tells what the save was for; some saves leave it empty.
        ActionControl.ActionTriggered += args => heard.Add($"save [{args.target}]");
        // Drops the lines logged during setup, so a test sees only its own.
        TakeLog();
    }

    protected DataSet Tables { get; }

    protected ItemSystem Items { get; }

    protected GrowPetSystem Nest { get; }

    protected MountSystem Mounts { get; }

    /// <summary>
    /// Asks the system each time, because tests replace the record with SetUserData.
    /// </summary>
    protected static UserPet Record => GrowPetSystem.userdata;

    /// <summary>
    /// Ten levels make a chapter, and the level named is the next to play: chapter 6, level 1 means
    /// 50 finished, chapter 1, level 5 means 4.
    /// </summary>
    protected static void StandBefore(int chapter, int level) => CampaignSystem.userdata.completedLevelCount = (chapter - 1) * 10 + level - 1;

    /// <summary>What has changed since the last call, and what was saved for it.</summary>
    protected string TakeHeard()
    {
        string taken = string.Join(", ", heard);
        // Emptied on each call, so a second call straight after gives an empty string.
        heard.Clear();
        return taken;
    }

    /// <summary>Gives a pet and answers its id.</summary>
    protected string Own(string petId = LeafPet)
    {
        // What the gift itself sets off is dropped, so that a test hears only its own actions.
        Assert.True(Nest.TryAddPet(petId, out GrowPetEntry? pet));
        TakeHeard();
        return pet.userPet.instanceId;
    }

    /// <summary>Lets time pass at once.</summary>
    protected void Pass(float seconds) => Runtime.Step(seconds, draw: false);
}
