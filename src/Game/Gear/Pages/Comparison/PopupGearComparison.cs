/*
 * Serves three ends, chosen by the ids in the arguments: looking at a worn piece, judging one from
 * the bag, or deciding on a forged one. OnOpen clears the state and hands over to one of the Open
 * methods, which check the id, set comparisonMode and fill the cards. After that comparisonMode
 * rules how the popup may close: the mask, the cross and escape go through RequestClose, which
 * answers with a close, a hidden warning or a toast. OnClose holds back a forge offer that is
 * still pending, and OnClosed settles what got past it and clears the state.
 */
using HammerHatch.Ui;

namespace HammerHatch.Gear;

/// <summary>
/// Shows a piece beside what the hero wears in its place, and takes the player's word on it. A forged piece has to be worn or sold;
/// what it replaces takes the same card, with the same buttons. The other files hold the decisions, the hero above and the look.
/// </summary>
public sealed partial class PopupGearComparison : PopupBase
{
    public const string EquipTutorialButtonId = "btn_equip";
    /// <summary>
    /// Said when a close is refused and the piece may be sold; where it may not,
    /// EquipRequiredLocalizationKey is said instead.
    /// </summary>
    public const string DecisionRequiredLocalizationKey = "gear:decision_required";
    public const string EquipRequiredLocalizationKey = "gear:equip_required";

    private string offerId = "", storedCandidateInstanceId = "", equippedComparisonInstanceId = "";
    private Rarity equippedRarity, candidateRarity;
    /// <summary>
    /// While decisionInProgress is set, RequestClose does nothing. allowRecoverableClose lets a
    /// forge offer close undecided, and OnClosed then leaves the offer alone.
    /// </summary>
    private bool hasEquippedComparison, isWrongSelectionWarningVisible, decisionInProgress, decisionResolved, allowRecoverableClose, canSellCandidate, isWorthKeeping, isWorthAsking;
    /// <summary>
    /// hasComparisonGearType tells a real comparisonGearType from the Weapon that ResetState puts
    /// there; OnClosed raises its event only with both flags set.
    /// </summary>
    private bool hasComparisonGearType, slotFeedbackPending;
    private ComparisonMode comparisonMode;
    private BattleGearType comparisonGearType;
    private GearOfferDecisionMode forgeDecisionMode;

    public enum ComparisonMode
    {
        None = 0,
        EquippedDetails = 1,
        StoredCandidate = 2,
        ForgeDecision = 3,
    }

    public required GearComparisonSlotView equippedSlotView { get; init; }

    public required GearComparisonSlotView candidateSlotView { get; init; }

    /// <summary>Everything but the scrim.</summary>
    public required RectTransform papaRectTransform { get; init; }

    public required UIShowcaseSlot playerShowcaseSlot { get; init; }

    public required SceneObject showCaseRoot { get; init; }

    public required SceneObject objWrongSelectionWarning { get; init; }

    /// <summary>Key of the sound that goes with the warning.</summary>
    public string sfxWarning { get; init; } = "";

    public ComparisonMode Mode => comparisonMode;

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        MoveWindow();
        // Has to come before the checks below: a popup that fails here then has mode None, so
        // OnClosed neither decides anything nor tells the page.
        ResetState();
        objWrongSelectionWarning.Active = false;
        HideSlots();
        if (args is not PopupGearComparisonArgs wanted || !GearSystem.TryGetInstance(out GearSystem? system))
        {
            Fail("invalid comparison data");
            return;
        }
        showCaseRoot.Show(wanted.candidateInstanceId.Length > 0 || wanted.offerId.Length > 0);
        StartPlayerShowcase("player showcase failed");
        // The first id that is set wins, in the order worn, bag, offer.
        if (wanted.equippedInstanceId.Length > 0) OpenEquippedDetails(system, wanted.equippedInstanceId);
        else if (wanted.candidateInstanceId.Length > 0) OpenStoredCandidate(wanted.candidateInstanceId, wanted.isBought);
        else if (wanted.offerId.Length == 0) Fail("invalid Forge comparison data");
        else OpenForgeDecision(system, wanted.offerId);
    }

    /// <summary>A touch beside it.</summary>
    public void OnClickMask() => RequestClose();

    /// <summary>The cross.</summary>
    public void OnClickClose() => RequestClose();

    /// <summary>The place under the new piece, as good as the cross, but not for a tap that was meant for "Wear".</summary>
    public void OnClickStays()
    {
        if (Time.UnscaledNow >= decidesFrom) RequestClose();
    }

    public override void OnEscape() => RequestClose();

    /// <summary>
    /// Returns without closing while a forge offer is pending and nothing allows it to wait. If the
    /// offer is gone by now the popup may close, and the flag set here keeps OnClosed from deciding
    /// on it.
    /// </summary>
    public override void OnClose()
    {
        if (comparisonMode == ComparisonMode.ForgeDecision && !decisionResolved)
        {
            if (IsOfferPending && !allowRecoverableClose) return;
            allowRecoverableClose = true;
        }
        base.OnClose();
    }

    public override void OnClosed()
    {
        playerShowcaseRequestId++;
        playerShowcaseSlot.Clear();
        base.OnClosed();
        // True only when the popup was closed past the override of OnClose, since that one sets
        // allowRecoverableClose before it lets an undecided forge offer go. The choice is made
        // here, while offerId is still known.
        if (comparisonMode == ComparisonMode.ForgeDecision && !decisionResolved && !allowRecoverableClose && offerId.Length > 0) DecideForPlayer();
        bool tellsPage = slotFeedbackPending && hasComparisonGearType;
        BattleGearType type = comparisonGearType;
        (offerId, storedCandidateInstanceId, comparisonMode, forgeDecisionMode, allowRecoverableClose, slotFeedbackPending) =
            ("", "", ComparisonMode.None, GearOfferDecisionMode.Normal, false, false);
        // Raised last, so that a listener which opens the popup again does not have its new state
        // wiped by the reset above.
        if (tellsPage) EventManager.TriggerEvent(EventNameGear.EVENT_GEAR_COMPARISON_REPLACED_AND_CLOSED, new GearComparisonReplacedAndClosedArgs { gearType = type });
    }

    /// <summary>
    /// Also false without a GearSystem, so that a missing system does not lock the player in.
    /// </summary>
    private bool IsOfferPending => GearSystem.TryGetInstance(out GearSystem? system) && system.HasPendingForgeOffer(offerId);

    /// <summary>
    /// One touch does one thing: with the warning up it hides the warning, and closing takes
    /// another touch.
    /// </summary>
    private void RequestClose()
    {
        if (decisionInProgress) return;
        if (isWrongSelectionWarningVisible) HideWrongSelectionWarning();
        else if (comparisonMode is ComparisonMode.EquippedDetails or ComparisonMode.StoredCandidate) OnClose();
        else if (comparisonMode == ComparisonMode.ForgeDecision)
        {
            if (allowRecoverableClose || !IsOfferPending) OnClose();
            else ToastManager.Say(canSellCandidate ? DecisionRequiredLocalizationKey : EquipRequiredLocalizationKey);
        }
    }

    /// <summary>
    /// Accepts a piece worn in any set, not just the hero's. The candidate card stays hidden, as
    /// HideSlots left it.
    /// </summary>
    private void OpenEquippedDetails(GearSystem system, string id)
    {
        if (!system.IsGearEquippedInAnyLoadout(id) || !system.TryGetBattleGearRuntimeData(id, out BattleGearData? data, out UserGearArgs? gear))
        {
            Fail("equipped Gear is unavailable [" + id + "]");
            return;
        }
        comparisonMode = ComparisonMode.EquippedDetails;
        equippedSlotView.Object.Active = true;
        equippedSlotView.SetData(new GearStorageEntry { gearData = data, userGear = gear, isEquipped = true });
        Arrange("gear:compare_worn");
    }

    /// <summary>Shows something of the bag, to be worn or sold.</summary>
    private void OpenStoredCandidate(string id, bool isBought = false)
    {
        if (!GearSystem.TryGetInstance(out GearSystem? system) || system.IsGearEquippedInAnyLoadout(id)
            || !system.TryGetBattleGearRuntimeData(id, out BattleGearData? data, out UserGearArgs? gear))
        {
            Fail("stored candidate is unavailable [" + id + "]");
            return;
        }
        // On the way from OnOpen, ResetState has just cleared this flag, so "gear:compare_stored"
        // is used; a call made with the flag set presents the piece as the old one.
        bool isOldPiece = slotFeedbackPending;
        comparisonMode = ComparisonMode.StoredCandidate;
        storedCandidateInstanceId = id;
        // A piece that the player keeps is not for sale.
        canSellCandidate = !gear.isLocked && !isBought;
        ShowPair(system, new GearStorageEntry { gearData = data, userGear = gear }, canSellCandidate);
        Arrange(isOldPiece ? "gear:compare_old" : "gear:compare_stored");
    }

    private void OpenForgeDecision(GearSystem system, string id)
    {
        if (!system.TryGetPendingForgeOffer(id, out GearStorageEntry? offer, out GearOfferDecisionMode mode))
        {
            Fail("Forge offer is unavailable [" + id + "]");
            return;
        }
        comparisonMode = ComparisonMode.ForgeDecision;
        offerId = id;
        forgeDecisionMode = mode;
        // Selling needs Normal mode and something already worn in that place. With an empty place
        // the piece cannot be sold, and RequestClose answers with EquipRequiredLocalizationKey.
        canSellCandidate = mode == GearOfferDecisionMode.Normal && system.TryGetLoadoutEntry(GearTab.Unit, offer.gearData.gearType, out _);
        ShowPair(system, offer, canSellCandidate);
        Arrange("gear:compare_forged");
        RevealCandidate(offer.userGear.rarity);
    }

    /// <summary>Fills both cards and compares them.</summary>
    private void ShowPair(GearSystem system, GearStorageEntry candidate, bool canSell)
    {
        // The measure is the hero's own set, GearTab.Unit, whatever the other set holds.
        bool hasWorn = system.TryGetLoadoutEntry(GearTab.Unit, candidate.gearData.gearType, out GearStorageEntry? worn);
        equippedSlotView.Object.Active = hasWorn;
        if (hasWorn) equippedSlotView.SetData(worn);
        else equippedSlotView.Clear();
        candidateSlotView.Object.Active = true;
        candidateSlotView.SetData(candidate);
        candidateSlotView.SetDecisionButtons(true, canSell);
        candidateSlotView.SetReplaceTutorialTarget(EquipTutorialButtonId);

        candidateRarity = candidate.userGear.rarity;
        isWorthKeeping = system.Advise(candidate) == GearAdvice.Keep;
        isWorthAsking = canSell && system.ShouldAskBeforeSale(candidate);
        comparisonGearType = candidate.gearData.gearType;
        hasComparisonGearType = true;
        equippedComparisonInstanceId = worn?.userGear.instanceId ?? "";
        equippedRarity = worn?.userGear.rarity ?? Rarity.None;
        hasEquippedComparison = hasWorn;
        // Comes after both SetData calls, since filling a row sets its mark back to none. With
        // nothing worn the attributes are not compared, while the affixes still get their call,
        // with null.
        if (hasWorn) candidateSlotView.CompareAttributes(equippedSlotView);
        candidateSlotView.CompareAffixes(hasWorn ? equippedSlotView : null);
    }

    private void ResetState()
    {
        offerId = storedCandidateInstanceId = equippedComparisonInstanceId = "";
        comparisonMode = ComparisonMode.None;
        comparisonGearType = BattleGearType.Weapon;
        forgeDecisionMode = GearOfferDecisionMode.Normal;
        equippedRarity = candidateRarity = Rarity.None;
        canSellCandidate = isWorthKeeping = isWorthAsking = hasComparisonGearType = slotFeedbackPending = false;
        hasEquippedComparison = isWrongSelectionWarningVisible = decisionInProgress = decisionResolved = allowRecoverableClose = false;
    }

    private void HideSlots()
    {
        foreach (GearComparisonSlotView slot in new[] { equippedSlotView, candidateSlotView })
        {
            slot.Clear();
            slot.Object.Active = false;
        }
    }

    private void MoveWindow()
    {
        // Without an AskWindowY handler the default height holds; X stays untouched.
        float y = AskWindowY?.Invoke() ?? DefaultWindowY;
        papaRectTransform.AnchoredPosition = papaRectTransform.AnchoredPosition with { Y = y };
    }

    /// <summary>
    /// Calls base.OnClose and not the override, which would refuse while a forge offer is pending.
    /// </summary>
    private void Fail(string error)
    {
        GLog.LogError("=== PopupGearComparison: " + error + " ===");
        base.OnClose();
    }
}
