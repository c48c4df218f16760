/*
 * Builds the popup for pet mating and fills its candidates. Pets and eggs come from the game's
 * tables, while owners, avatar seeds and chances are made up here.
 */
using HammerHatch.Assets;
using HammerHatch.Pets;
using HammerHatch.Player;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>Whom pets will be able to meet one day; no page of the game shows it yet.</summary>
internal sealed class MeetingsPage : IGalleryPage
{
    /// <summary>
    /// Read by candidate index, so there must be at least as many names as the popup has
    /// candidates.
    /// </summary>
    private static readonly string[] Owners = ["Wren", "Odd", "FloralCandle8739", "Marl", "Quill"];

    public string Name => "meetings";

    public void Build(SceneObject room, GameContent content)
    {
        SceneObject popup = PopupGrowPetMating.Build();
        room.AddChild(popup);
        PopupGrowPetMating page = popup.Get<PopupGrowPetMating>()!;
        BattlePetData[] pets = [.. content.Tables.Rows<BattlePetData>()];
        EggData[] eggs = [.. content.Tables.Rows<EggData>()];
        for (int i = 0; i < page.Candidates.Length; i++)
        {
            // Steps of five spread the choice over the table, and the remainder wraps it: 12 pets
            // would give 0, 5, 10, 3, 8. The table must not be empty.
            BattlePetData pet = pets[i * 5 % pets.Length];
            // Looks for the egg of this pet's element. The next rarity may have none and stays
            // null, but the current one is expected to exist.
            EggData? Egg(Rarity rarity) => Array.Find(eggs, egg => egg.rarity == rarity && egg.element == pet.unitData!.element);
            // The two chances add up to 100 for each candidate: 80 and 20 for the first, 92 and 8
            // for the fifth.
            page.Candidates[i].SetData(new GrowPetMatingCandidateSnapshot
            {
                petData = pet, userName = Owners[i], avatarSeed = i + 1, currentRarityEgg = Egg(pet.rarity)!, nextRarityEgg = Egg(pet.rarity + 1),
                currentRarityChance = 80 + 3 * i, nextRarityChance = 20 - 3 * i,
            }, static _ => { });
        }
        page.Candidates[0].SetSelected(true);
    }
}
