/*
 * Shows one possible mating partner as a row: the pet, its owner and up to two eggs that could
 * come of the meeting. PopupGrowPetMating builds the rows once, fills them through SetData and
 * empties them through Clear. A tap goes from the row's button to OnClick and on to the callback
 * given with the data; the row doesn't mark itself, since the popup decides that and answers with
 * SetSelected. Each egg is a CandidateEgg, which hides itself when it gets no egg.
 */
using System.Globalization;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Text;
using HammerHatch.Pets;
using HammerHatch.Ui;

namespace HammerHatch.Player;

/// <summary>Somebody's pet, whose it is, and which eggs could come of a meeting.</summary>
public sealed class GrowPetMatingCandidateView : Component
{
    private Action<GrowPetMatingCandidateView>? clickCallback;

    public required AvatarViewSlot Avatar { get; init; }

    public required Label textUserName { get; init; }

    public required PetCell Pet { get; init; }

    /// <summary>An egg as rare as the pet that looks for somebody.</summary>
    public required CandidateEgg CurrentRarityEgg { get; init; }

    /// <summary>One that is rarer.</summary>
    public required CandidateEgg NextRarityEgg { get; init; }

    /// <summary>Null for nobody.</summary>
    public GrowPetMatingCandidateSnapshot? Snapshot { get; private set; }

    public void SetData(GrowPetMatingCandidateSnapshot? candidate, Action<GrowPetMatingCandidateView> clicked)
    {
        Snapshot = candidate;
        clickCallback = clicked;
        // Rows are filled again after a refresh, so a mark left from the candidate before has to
        // go first.
        SetSelected(false);
        // A missing candidate and a pet without unit data both hide the row and end here, which is
        // what lets the lines below use the candidate without further checks.
        Object.Active = candidate?.petData.unitData != null;
        if (!Object.Active)
        {
            GLog.LogError("=== GrowPetMatingCandidateView: candidate data is invalid ===");
            return;
        }
        Avatar.SetDynamicData(AvatarDynamicDataUtility.CreateDeterministic(candidate!.avatarSeed), UserGender.Hidden);
        textUserName.Text = candidate.userName;
        Pet.ShowPet(new AssetReference(candidate.petData.unitData!.unitName), EggCategoryUtility.GetRarityId(candidate.petData.rarity), "", "");
        CurrentRarityEgg.Show(candidate.currentRarityEgg, candidate.currentRarityChance);
        // A chance of 0 is passed on as no egg, which hides the place; at 15 the egg shows with
        // "15%".
        NextRarityEgg.Show(candidate.nextRarityChance > 0 ? candidate.nextRarityEgg : null, candidate.nextRarityChance);
    }

    public void SetSelected(bool isSelected) => Pet.HasTick = Pet.IsChosen = isSelected;

    public void Clear()
    {
        Snapshot = null;
        clickCallback = null;
        SetSelected(false);
    }

    public void OnClick()
    {
        // After Clear, or with no candidate, a tap does nothing.
        if (Snapshot != null) clickCallback?.Invoke(this);
    }

    internal static GrowPetMatingCandidateView Build(SceneObject panel, int index, float x, float y)
    {
        SceneObject row = panel.Card("candidate_" + index.ToString(CultureInfo.InvariantCulture), x, y, 836, 190).Object;
        var view = row.Add(new GrowPetMatingCandidateView
        {
            Pet = row.PetCell("pet", 20, 18, 150),
            Avatar = row.Avatar("owner", 194, 28, 92),
            textUserName = row.Note("name", Words.Plain(), 194, 150, 280, 30),
            CurrentRarityEgg = CandidateEgg.Build(row, "egg", 570),
            NextRarityEgg = CandidateEgg.Build(row, "rarer_egg", 730),
        });
        row.MakeButton().Clicked += view.OnClick;
        return view;
    }
}

/// <summary>An egg with its chance.</summary>
public sealed class CandidateEgg : Component
{
    public required Image Shell { get; init; }

    public required Label Chance { get; init; }

    /// <param name="egg">Null for none.</param>
    /// <param name="percent">How likely it is.</param>
    public void Show(EggData? egg, int percent)
    {
        Object.Active = egg != null;
        if (egg == null) return;
        Shell.Sprite = KitArt.Sprite("egg_" + EggCategoryUtility.GetRarityId(egg.rarity), EggCategoryUtility.GetElementId(egg.element));
        // The number is held between 0 and 100, so 130 reads "100%".
        Chance.Text = Math.Clamp(percent, 0, 100).ToString(CultureInfo.InvariantCulture) + "%";
    }

    internal static CandidateEgg Build(SceneObject row, string name, float x)
    {
        // x is the middle of a place 140 wide, hence the 70 taken off: 570 covers 500 to 640 and
        // 730 covers 660 to 800, both inside the row of 836.
        SceneObject place = row.Box(name, x - 70, 0, 140, 190);
        return place.Add(new CandidateEgg { Shell = place.Icon("shell", "egg_common", 70, 74, 104, "leaf"), Chance = place.Note("chance", Words.Plain(), 70, 150, 140, 32, align: TextAlign.Center) });
    }
}
