/*
 * Lets the player pick pets and eggs, releases them through the pet system and shows the food
 * gained. Rebuild fills the choice from the system and redraws everything, while clicks toggle
 * picks and redraw only the choice. OnButtonRelease sends the request, rebuilds, and on success
 * starts SayGoodbye, which waits for the walk before it shows the reward. Meanwhile isOperating
 * blocks new picks and a second release.
 */
using HammerHatch.Assets;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

/// <summary>Says goodbye to pets and eggs for biscuits: one by one, or a whole rarity at once. The other file builds the popup.</summary>
public sealed partial class PopupGrowPetRelease : PopupBase
{
    private readonly ReleaseChoice choice = new();

    /// <summary>From the goodbye until everybody has left.</summary>
    private bool isOperating;

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        isOperating = false;
        Rebuild(comeIn: true);
    }

    /// <summary>
    /// Keeps the entries and the picks; only Rebuild fetches anew, and drops the picks with it.
    /// </summary>
    public override void Refresh() => List.Refresh();

    public void OnRarity(Rarity rarity)
    {
        if (isOperating) return;
        choice.Toggle(rarity);
        ShowChoice();
    }

    public void OnButtonRelease()
    {
        if (isOperating || choice.Count == 0 || !GrowPetSystem.TryGetInstance(out GrowPetSystem? system)) return;
        isOperating = true;
        // Collected before the release, since Rebuild empties the choice. Eggs yield null here and
        // OfType drops them, so only pets walk, five at the most, though the request holds all
        // that is picked.
        BattlePetData[] leaving = [.. choice.Entries.Where(choice.IsPicked).Select(static entry => entry.petEntry?.petData).OfType<BattlePetData>().Take(ReleasedPets.Most)];
        bool isDone = system.TryRelease(choice.BuildRequest(), out PetReleaseResult? result);
        // Runs after a failed release too, so the picks are gone either way.
        Rebuild(comeIn: false);
        if (isDone) SayGoodbye(leaving, result!.petFoodCount).Forget();
        else isOperating = false;
    }

    /// <summary>Their food has been granted; it is shown once they have left.</summary>
    private async Task SayGoodbye(IReadOnlyList<BattlePetData> leaving, int food)
    {
        if (leaving.Count > 0)
        {
            AudioManager.PlayEffect("sfx_pet_release", AudioSFXChannel.UI);
            await Leaving.Go(leaving);
        }
        // Picking is open again before the reward appears. With only eggs released there is no
        // walk, and this is reached at once.
        isOperating = false;
        if (food < 1 || !RewardSystem.TryGetInstance(out RewardSystem? rewards)) return;
        if (ItemControl.GetItemData(ItemConstant.MAT_PET_FOOD) is { icon.IsValid: true } item)
            rewards.Show([RewardDisplayData.Of(item, food)], RewardViewType.Overlay, 0);
        else GLog.LogError("=== PopupGrowPetRelease: 宠物食物缺少ItemData或图标 ===");
    }

    private void Rebuild(bool comeIn)
    {
        if (GrowPetSystem.TryGetInstance(out GrowPetSystem? system))
            choice.Fill(system.GetReleaseEntries(), entry => FoodOf(system, entry), entry => entry.petEntry == null || system.CanReleasePet(entry.petEntry.userPet.instanceId));
        else choice.Fill([], static _ => null, static _ => false);
        List.Fill(choice.Entries, comeIn);
        ShowRarities();
        ShowChoice();
    }

    /// <summary>
    /// Null keeps an entry off the list, whereas a known 0 leaves it there: Fill tests only for
    /// null.
    /// </summary>
    private static int? FoodOf(GrowPetSystem system, GrowPetInventoryEntry entry)
    {
        int food = 0;
        bool isKnown = entry.petEntry is { } pet ? system.TryGetReleasePetFood(pet.userPet.instanceId, out food) : entry.eggEntry is { } egg && system.TryGetReleaseEggFood(egg.eggData.EggId, out food);
        return isKnown ? food : null;
    }

    private void OnSlotClicked(GrowPetInventoryEntry entry)
    {
        if (isOperating) return;
        if (!choice.CanGo(entry))
        {
            // Only pets get here, as Rebuild lets every listed egg go. A pet that is both locked
            // and equipped is reported as locked.
            ToastManager.Instance.Show(LocalizationResolver.GetLocalization(entry.petEntry?.userPet.isLocked == true ? "pet:release.locked" : "pet:release.equipped"));
            return;
        }
        choice.Toggle(entry);
        ShowChoice();
    }
}
