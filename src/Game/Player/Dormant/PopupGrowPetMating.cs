/*
 * Lets the player pick one of up to five candidates for a pet and hands the pair to GrowPetSystem,
 * which returns an egg. OnOpen asks for the candidates and Show spreads them over the fixed rows;
 * taps on the rows come back through OnCandidateSelected to Select, which keeps the choice, its
 * mark and the confirm button in step. OnButtonConfirm completes the mating and closes only after
 * the reward has been shown. OnButtonRefreshByAd offers a film and then fills the same rows
 * through ShowOthers. isOperating holds off other choices, films and closing events in between.
 */
using HammerHatch.Pets;
using HammerHatch.Platform;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Player;

/// <summary>Asks for the pets that a pet could meet.</summary>
public sealed class PopupGrowPetMatingArgs() : PopupArgs(GrowPetSystem.PopupGrowPetMatingName)
{
    /// <summary>Who is looking for somebody.</summary>
    public string sourceInstanceId = "";
}

/// <summary>
/// Lets a pet choose among other players' pets, and shows the egg that comes of it. Nothing opens it yet: the nest finds nobody to meet, so
/// that it closes again at once.
/// </summary>
public sealed class PopupGrowPetMating : PopupBase<PopupGrowPetMatingArgs>
{
    public const int CandidateCount = 5;

    public const string RefreshAdPromptLocalizationKey = "pet:mating.watch_ad_refresh_advanced_candidates", RefreshAdName = "ad_rewarded_pet_mating_advanced_refresh";

    private readonly FilmOffer film = new(nameof(PopupGrowPetMating));
    private string sourceInstanceId = "";
    /// <summary>
    /// Null while nothing is chosen. Change it only through Select, or the mark and the confirm
    /// button no longer agree with it.
    /// </summary>
    private GrowPetMatingCandidateView? selectedCandidate;

    /// <summary>From the choice until the egg is shown.</summary>
    private bool isOperating;

    public required Label Title { get; init; }

    public required GrowPetMatingCandidateView[] Candidates { get; init; }

    public required SceneObject objConfirmButton { get; init; }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        isOperating = false;
        // Done before anything can fail, so that a choice from the last opening is gone even if
        // this one closes at once.
        Select(null);
        sourceInstanceId = (args as PopupGrowPetMatingArgs)?.sourceInstanceId ?? "";
        if (sourceInstanceId.Length == 0 || !GrowPetSystem.TryGetInstance(out GrowPetSystem? system)
            || !system.TryBuildPetMatingCandidates(sourceInstanceId, CandidateCount, false, out List<GrowPetMatingCandidateSnapshot> found))
        {
            sourceInstanceId = "";
            GLog.LogError("=== PopupGrowPetMating: failed to initialize mating candidates ===");
            Close();
            return;
        }
        Listen<PetMatingStateChangedArgs>(EventNamePet.EVENT_PET_MATING_STATE_CHANGED, changed =>
        {
            // A daily refresh or a change to this very pet makes the rows out of date, so the
            // popup closes. During a confirmation it stays, because the reward still has to call
            // OnClose.
            if (!isOperating && (changed.isDailyRefresh || changed.instanceId == sourceInstanceId)) OnClose();
        });
        if (system.TryGetPetInfo(sourceInstanceId, out GrowPetInfoSnapshot? source)) Title.Text = LocalizationResolver.GetLocalization(source.displayNameKey);
        Show(found);
    }

    public override void OnClosed()
    {
        foreach (GrowPetMatingCandidateView candidate in Candidates) candidate.Clear();
        base.OnClosed();
    }

    public void OnButtonConfirm()
    {
        // Both systems are fetched before anything is changed, so a mating isn't completed without
        // a reward system to show its egg.
        if (isOperating || selectedCandidate?.Snapshot is not { } chosen || !RewardSystem.TryGetInstance(out RewardSystem? rewards) || !GrowPetSystem.TryGetInstance(out GrowPetSystem? system)) return;
        // Set before the call, so that a state change announced while the mating completes doesn't
        // close the popup.
        isOperating = true;
        if (system.TryCompletePetMating(sourceInstanceId, chosen, out EggData? egg) && egg != null)
        {
            // isOperating stays true on this path; the popup closes through the callback, and the
            // next OnOpen resets it.
            rewards.Show([new RewardDisplayData(egg.EggId, egg.Shell, egg.rarity, 1, showQuantity: true, showShard: false)], RewardViewType.Overlay, 0, null, OnClose);
            return;
        }
        // Released again, so that the player can choose or confirm once more.
        isOperating = false;
        GLog.LogError("=== PopupGrowPetMating: failed to grant mating egg ===");
    }

    /// <summary>Other candidates, for a film.</summary>
    public void OnButtonRefreshByAd()
    {
        if (!isOperating && GrowPetSystem.TryGetInstance(out GrowPetSystem? system) && system.IsPetInMatingPeriod(sourceInstanceId)) film.Ask(RefreshAdName, RefreshAdPromptLocalizationKey, ShowOthers);
    }

    private void ShowOthers()
    {
        // The true marks the request that follows a film, where OnOpen passes false. If it fails,
        // the rows keep the candidates they had.
        if (GrowPetSystem.TryGetInstance(out GrowPetSystem? system) && system.TryBuildPetMatingCandidates(sourceInstanceId, CandidateCount, true, out List<GrowPetMatingCandidateSnapshot> found)) Show(found);
        else GLog.LogError("=== PopupGrowPetMating: failed to refresh mating candidates ===");
    }

    private void Show(List<GrowPetMatingCandidateSnapshot> found)
    {
        Select(null);
        // Rows past the end of the list get null and hide: with three found, rows 3 and 4 are
        // empty.
        for (int i = 0; i < Candidates.Length; i++) Candidates[i].SetData(found.ElementAtOrDefault(i), OnCandidateSelected);
        // The first candidate is chosen beforehand. It takes the same way as a tap, so an empty
        // first row leaves nothing chosen and the confirm button hidden.
        OnCandidateSelected(Candidates[0]);
    }

    private void OnCandidateSelected(GrowPetMatingCandidateView candidate)
    {
        if (!isOperating && candidate.Snapshot != null && candidate != selectedCandidate) Select(candidate);
    }

    private void Select(GrowPetMatingCandidateView? candidate)
    {
        // The old row loses its mark before the field changes, as afterwards nothing here would
        // lead back to it.
        selectedCandidate?.SetSelected(false);
        selectedCandidate = candidate;
        selectedCandidate?.SetSelected(true);
        objConfirmButton.Active = candidate != null;
    }

    public static SceneObject Build()
    {
        // The buttons are made before the popup exists, so their handlers catch this variable,
        // which the last line fills before a click can come.
        PopupGrowPetMating? popup = null;
        PopupFrame frame = FrameKit.Popup(GrowPetSystem.PopupGrowPetMatingName, Words.Plain(), PopupSize.Medium, 1330);
        // Rows are 190 high and start every 204, from 98 to 914, which leaves 14 between them.
        GrowPetMatingCandidateView[] candidates = [.. Enumerable.Range(0, CandidateCount).Select(i => GrowPetMatingCandidateView.Build(frame.Panel, i, 50, 98 + i * 204))];
        frame.FootButton("btn_others", ButtonLook.Secondary, "button:watch", Foot.Left, () => popup!.OnButtonRefreshByAd());
        SceneObject confirm = frame.FootButton("btn_meet", ButtonLook.Primary, "button:ok", Foot.Right, () => popup!.OnButtonConfirm()).Object;
        return (popup = frame.Root.Add(new PopupGrowPetMating { Title = frame.Title!, Candidates = candidates, objConfirmButton = confirm })).Object;
    }
}
