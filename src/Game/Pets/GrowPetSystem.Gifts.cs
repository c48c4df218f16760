/*
 * Brings pets into the player's record from table rows, and gives the egg that goes with the
 * unlocked feature. Adding and granting build a pet and take it in at once through
 * CommitGrantedPet. Preparing builds it without handing over the record, and the caller later
 * passes it to CommitPreparedPetRewards. The egg has three separate steps: check, grant, then
 * notify. A version number in the record stops a second grant, and the caller is the one who
 * notifies and saves.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Stats;

namespace HammerHatch.Pets;

// Pets and eggs that come from elsewhere. What a purchase brings is made first and taken in once the rest of it has been granted.
public sealed partial class GrowPetSystem
{
    public bool TryAddPet(string? petId) => TryAddPet(petId, out _);

    public bool TryAddPet(string? petId, [NotNullWhen(true)] out GrowPetEntry? entry)
    {
        // An id without a row leaves entry null, which CommitGrantedPet answers with false before
        // it touches the record.
        entry = Tables.FindPet(petId) is { } data ? Build(data, null) : null;
        return CommitGrantedPet(entry);
    }

    /// <inheritdoc cref="PetRules.Select"/>
    public bool TryGrantRandomPet([NotNullWhen(true)] out GrowPetEntry? reward, Rarity rarity = Rarity.None, Random? random = null)
    {
        // The draw needs a source of chance, so the shared one stands in for null here, while
        // Build gets the argument as it came. A fault is told but does not end the method; what
        // Build returns decides.
        BattlePetData? data = PetRules.Select(Tables, rarity, random ?? GameRandom.Source, out string fault);
        if (fault.Length > 0) PetWarnings.Say(fault);
        reward = Build(data, random);
        return CommitGrantedPet(reward);
    }

    public bool TryPrepareFixedPetReward(BattlePetData? petData, [NotNullWhen(true)] out GrowPetEntry? entry) =>
        TryPrepareFixedPetReward(petData, null, out entry);

    /// <summary>Makes a pet that nobody owns yet, with these attributes.</summary>
    public bool TryPrepareFixedPetReward(BattlePetData? petData, IReadOnlyList<UserAttributeValue?>? configuredAttributes, [NotNullWhen(true)] out GrowPetEntry? entry)
    {
        // Both checks come before Build, so a row that is not registered or a list that the rules
        // refuse gives null and no half-configured pet.
        entry = IsRegistered(petData) && PetRules.AreGiftAttributes(configuredAttributes) ? Build(petData, null, configuredAttributes) : null;
        return entry != null;
    }

    /// <summary>Makes a pet that nobody owns yet, with these tricks.</summary>
    public bool TryPrepareFixedPetReward(BattlePetData? petData, PetSkillData? activeSkill, PetSkillData? passiveSkill, [NotNullWhen(true)] out GrowPetEntry? entry)
    {
        // The tricks are not checked here; they go to PetRules.Build as they are, with no
        // attributes configured.
        entry = IsRegistered(petData) ? Build(petData, null, null, activeSkill, passiveSkill) : null;
        return entry != null;
    }

    /// <summary>Takes in pets that were made before. Who grants them saves.</summary>
    public void CommitPreparedPetRewards(IReadOnlyList<GrowPetEntry?>? entries)
    {
        if (entries is not { Count: > 0 }) return;
        UserPet record = Record;
        foreach (GrowPetEntry? entry in entries)
        {
            // A gap in the list costs only itself: the other pets are still taken in.
            if (entry?.userPet == null) continue;
            PetRules.TakeIn(record, entry.userPet);
            // Raised inside the loop, so the event for the first pet goes out before the second is
            // in the record.
            RaiseCollectionChanged(entry.userPet.instanceId);
        }
        EnsureDailyMatingState(false);
    }

    /// <summary>Whether the egg that comes with the nest can be given, or was.</summary>
    public bool CanGrantFeatureUnlockEgg()
    {
        UserPet record = Record;
        if (GrowPetConfig.Current is not { } config) return false;
        // Comes before the egg is looked at, so a player who has had it gets true even if the
        // configured egg is no longer valid.
        if (record.featureUnlockEggRewardVersion >= config.featureUnlockRewardVersion) return true;
        EggData? egg = config.featureUnlockRewardEgg;
        if (egg is not { CanHatch: true, rarity: Rarity.Common } || Tables.FindEgg(egg.EggId) != egg)
        {
            PetWarnings.Say("宠物功能解锁普通蛋配置无效 [" + egg?.EggId + "]");
            return false;
        }
        // Subtracts from the limit because adding first could wrap round. With 1 egg to give,
        // 2147483646 held still passes and 2147483647 does not. The hatch credits follow the same
        // rule.
        return (record.FindEgg(egg.EggId)?.count ?? 0) <= int.MaxValue - config.featureUnlockRewardEggCount
            && record.complimentaryFeatureEggHatchCredits <= int.MaxValue - config.featureUnlockComplimentaryHatchCount;
    }

    /// <summary>Gives the egg that comes with the nest, once. Who calls it tells of it, and saves.</summary>
    /// <param name="reward">The egg; null where it was given before.</param>
    public bool TryGrantFeatureUnlockEgg(out PetEggRewardArgs? reward)
    {
        reward = null;
        UserPet record = Record;
        if (GrowPetConfig.Current is not { } config) return false;
        // True with a null reward means that nothing is left to give, so callers must look at
        // reward to know whether an egg came now.
        if (record.featureUnlockEggRewardVersion >= config.featureUnlockRewardVersion) return true;
        // The version was found too low above, so a true check means that the egg was tested as
        // well, and it is not null here. If adding fails, version and credits stay as they were.
        if (!CanGrantFeatureUnlockEgg() || !TryAddEggWithoutNotification(config.featureUnlockRewardEgg!.EggId, config.featureUnlockRewardEggCount, out UserPetEgg? egg)) return false;
        // Takes the configured number instead of adding one: a record at 1 under a configured 3
        // gets one egg and stands at 3.
        record.featureUnlockEggRewardVersion = config.featureUnlockRewardVersion;
        record.complimentaryFeatureEggHatchCredits += config.featureUnlockComplimentaryHatchCount;
        reward = new PetEggRewardArgs(egg.eggId, config.featureUnlockRewardEggCount);
        return true;
    }

    public void NotifyFeatureUnlockEggGranted(PetEggRewardArgs? reward)
    {
        // Stays silent for the null reward of an earlier grant, and when no such egg is left in
        // the record.
        if (reward is { count: > 0 } && Record.FindEgg(reward.eggId) is { } egg) NotifyEggCollectionChanged(egg);
    }

    private static GrowPetEntry? Build(BattlePetData? data, Random? random, IReadOnlyList<UserAttributeValue?>? attributes = null, PetSkillData? activeSkill = null, PetSkillData? passiveSkill = null)
    {
        GrowPetEntry? entry = PetRules.Build(data, random, out string fault, attributes, activeSkill, passiveSkill);
        if (fault.Length > 0) PetWarnings.Say(fault);
        return entry;
    }

    /// <summary>
    /// A known id is not enough: the row that the table holds under it must equal the one given.
    /// </summary>
    private static bool IsRegistered(BattlePetData? data) => data != null && Tables.FindPet(data.PetId) == data;

    private bool CommitGrantedPet([NotNullWhen(true)] GrowPetEntry? entry)
    {
        if (entry == null) return false;
        // The pet must be in the record before the event names its id and before the action that
        // saves.
        PetRules.TakeIn(Record, entry.userPet);
        EnsureDailyMatingState(true);
        RaiseCollectionChanged(entry.userPet.instanceId);
        ActionControl.OnTriggerAction(ActionPetCollectionUpdate, entry.userPet.instanceId);
        return true;
    }
}
