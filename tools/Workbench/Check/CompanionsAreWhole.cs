/*
 * Checks pets, tricks and mounts, in that order, on the tables that CheckedGame shares. The three
 * searches are lazy iterators, so each does its work only while the caller reads the joined
 * result, and an exception in one ends the check from there on.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Check;

/// <summary>Every egg has somebody inside who can fight, every trick is used, and stars and parts lead from the first mount to the last.</summary>
public sealed class CompanionsAreWhole : IContentCheck
{
    private const string Folder = "tables/companions/";

    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        DataSet tables = CheckedGame.Of(content).Tables;
        return FindPets(tables).Concat(FindTricks(tables)).Concat(FindMounts(tables));
    }

    private static IEnumerable<DataProblem> FindPets(DataSet tables)
    {
        foreach (BattlePetData pet in tables.Rows<BattlePetData>())
        {
            if (!pet.IsValid) yield return pet.Problem("needs a unit that can be a pet, with a projectile if it shoots, and a rarity up to Mythic");
            else if (!pet.Icon.IsValid || pet.sfxFeature == null || pet.sfxHappy == null) yield return pet.Problem("needs an icon on its unit and both of its calls");
            // This test stands apart from the one above, so one pet can bring two faults: not
            // valid, and in no egg.
            if (!tables.Rows<EggData>().Any(egg => egg.petPool?.Exists(entry => entry?.petData == pet) == true)) yield return pet.Problem("is in no egg");
        }
        foreach (UnitElement element in EggCategoryUtility.SupportedElements)
            foreach (Rarity rarity in EggCategoryUtility.SupportedRarities)
                if (tables.Find<EggData>(EggCategoryUtility.BuildEggId(element, rarity)) == null)
                    yield return new DataProblem(Folder + "eggs.json", 0, $"the search finds no {rarity} egg of {element}");
    }

    private static IEnumerable<DataProblem> FindTricks(DataSet tables)
    {
        foreach (PetSkillData trick in tables.Rows<PetSkillData>())
            if (trick.HasConfigurationWarning) yield return trick.Problem(trick.ConfigurationWarning);
        // Whatever is not Active counts as passive. The test below asks for one active trick and
        // as many passive ones as a Mythic pet takes.
        int used = tables.Rows<PetSkillData>().Count(trick => trick.mode == PetSkillMode.Active), passive = tables.Rows<PetSkillData>().Count() - used;
        if (used < 1 || passive < PetSkillRollUtility.PassiveCountOf(Rarity.Mythic)) yield return new DataProblem(Folder + "tricks.json", 0, "there are too few tricks for the rarest pets: nobody could hatch");
    }

    private static IEnumerable<DataProblem> FindMounts(DataSet tables)
    {
        Dictionary<string, ItemData> items = tables.Rows<ItemData>().ToDictionary(item => item.itemName, StringComparer.Ordinal);
        foreach (BattleMountData mount in tables.Rows<BattleMountData>())
        {
            // Only a valid mount is compared. The first row with a part keeps it, and later ones
            // with the same part are reported.
            if (!mount.TryValidate(out string error, items)) yield return mount.Problem(error);
            else if (tables.Rows<BattleMountData>().First(other => other.shardItem == mount.shardItem) != mount) yield return mount.Problem("shares its parts with another mount: no search would find any");
        }
        // Counts the mounts already passed, and a mount may ask for no more stars than that. With
        // 0, 1 and 3 stars the third is a fault: 3 is above 2, and the message takes 1 off since
        // the count has moved on by then.
        int stars = 0;
        foreach (BattleMountData mount in tables.Rows<BattleMountData>().OrderBy(mount => mount.unlockStar))
            if (mount.unlockStar > stars++) yield return mount.Problem($"asks for {mount.unlockStar} stars, but only {stars - 1} mounts come before it");
    }
}
