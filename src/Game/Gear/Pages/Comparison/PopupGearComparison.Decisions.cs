/*
 * Carries out what the player decides about a piece: wear it, sell it or keep it for merging. A
 * tap must first pass the guards on time and on a running decision, and a sale may stop at a
 * question. The path then splits on storedCandidateInstanceId: when it is empty the piece is a
 * pending offer known by offerId, otherwise it is stored gear. The buttons' decisions run through
 * Decide, which holds decisionInProgress meanwhile. After wearing, the window closes or goes on
 * with the piece just taken off; after a sale it closes.
 */
using HammerHatch.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

// Wear or sell.
public sealed partial class PopupGearComparison
{
    /// <summary>Unscaled time before which a tap decides nothing: it was meant for what stood there before.</summary>
    private double decidesFrom;

    public void OnButtonReplace()
    {
        if (decisionInProgress || Time.UnscaledNow < decidesFrom) return;
        // Read before the warning is hidden, since hiding clears the flag. Wearing from under the
        // question, or in EquipOnly mode, closes the window instead of going on to the old piece.
        bool closeAfterReplace = isWrongSelectionWarningVisible || forgeDecisionMode == GearOfferDecisionMode.EquipOnly;
        HideWrongSelectionWarning();
        if (storedCandidateInstanceId.Length == 0)
        {
            ResolveForgeDecision(isReplace: true, closeAfterReplace);
            return;
        }
        string id = storedCandidateInstanceId, previous = equippedComparisonInstanceId;
        if (!Decide(system => system.TryEquipGear(GearTab.Unit, id)))
        {
            GLog.LogError("=== PopupGearComparison: failed to equip stored Gear [" + id + "] ===");
            return;
        }
        AfterReplace(closeAfterReplace ? "" : previous);
    }

    public void OnButtonSell()
    {
        if (decisionInProgress || Time.UnscaledNow < decidesFrom) return;
        // The first tap only raises the question and returns; the next one finds it visible and
        // sells. If the question cannot be shown, the call gives false and the sale goes on at
        // once.
        if (!isWrongSelectionWarningVisible && (ShouldWarnBeforeSale() || isWorthAsking) && TryShowWrongSelectionWarning()) return;
        if (isWrongSelectionWarningVisible && AsksAboutMerging) GearSystem.Instance.StopAskingBeforeSale(candidateRarity);
        HideWrongSelectionWarning();
        if (storedCandidateInstanceId.Length == 0)
        {
            ResolveForgeDecision(isReplace: false, closeAfterReplace: false);
            return;
        }
        ForgeDecisionResult? result = null;
        string id = storedCandidateInstanceId;
        if (!Decide(system => system.TrySellStoredGear(id, out result)))
        {
            GLog.LogError("=== PopupGearComparison: failed to sell stored Gear [" + id + "] ===");
            return;
        }
        decisionResolved = true;
        PresentSale(result!);
        OnClose();
    }

    /// <summary>The answer to the question before a sale: what can be merged goes into the bag, else he decides anew.</summary>
    internal void OnButtonKeep()
    {
        bool isForMerging = AsksAboutMerging;
        HideWrongSelectionWarning();
        if (!isForMerging) return;
        // A stored piece needs no further decision, so closing is enough. A pending offer has to
        // be kept first, and if that fails the window stays open.
        if (storedCandidateInstanceId.Length == 0)
        {
            if (!Decide(system => system.TryKeepPendingForgeOffer(offerId))) return;
            decisionResolved = true;
        }
        OnClose();
    }

    internal void HideWrongSelectionWarning()
    {
        isWrongSelectionWarningVisible = false;
        objWrongSelectionWarning.Active = false;
    }

    private void ResolveForgeDecision(bool isReplace, bool closeAfterReplace)
    {
        if (offerId.Length == 0) return;
        ForgeDecisionResult? result = null;
        string id = offerId;
        if (!Decide(system => isReplace ? system.TryAcceptPendingForgeOffer(id, out result) : system.TrySellPendingForgeOffer(id, out result)))
        {
            GLog.LogError("=== PopupGearComparison: failed to " + (isReplace ? "replace" : "sell") + " Gear [" + id + "] ===");
            allowRecoverableClose = true;
            // After a failure the window stays only while the offer is still pending; once it is
            // gone there is nothing left to decide here.
            if (!IsOfferPending) OnClose();
            return;
        }
        decisionResolved = true;
        if (!isReplace)
        {
            PresentSale(result!);
            OnClose();
            return;
        }
        if (result!.CoinChange is { } change) UIItemGainPresenter.Present(change);
        // With the offer settled its id is emptied, so a later call of this method returns at its
        // first check.
        offerId = "";
        AfterReplace(closeAfterReplace ? "" : result.ReplacedGearInstanceId);
    }

    /// <summary>Shows the hero in his new piece, and what he wore before, if there is anything to decide about it.</summary>
    private void AfterReplace(string replacedId)
    {
        slotFeedbackPending = hasComparisonGearType;
        AudioManager.PlayEffect("sfx_gear_equip");
        if (replacedId.Length == 0)
        {
            OnClose();
            return;
        }
        // ShowExchange comes last because it reads Look.Stays, which Arrange sets, to choose
        // whether the cards slide.
        StartPlayerShowcase("player showcase refresh failed", isHappy: true);
        OpenStoredCandidate(replacedId);
        ShowExchange();
    }

    private void HoldDecisions(float seconds) => decidesFrom = Time.UnscaledNow + seconds;

    /// <summary>
    /// Gives false both without a GearSystem and when the decision itself fails. The finally block
    /// frees the flag even after an exception, else the buttons would stay dead.
    /// </summary>
    private bool Decide(Func<GearSystem, bool> decision)
    {
        if (!GearSystem.TryGetInstance(out GearSystem? system)) return false;
        decisionInProgress = true;
        try { return decision(system); }
        finally { decisionInProgress = false; }
    }

    /// <summary>Somebody closed everything: the piece is not lost, and the anvil is free.</summary>
    private void DecideForPlayer()
    {
        if (!GearSystem.TryGetInstance(out GearSystem? system)) return;
        ForgeDecisionResult? result;
        if (forgeDecisionMode == GearOfferDecisionMode.EquipOnly) system.TryAcceptPendingForgeOffer(offerId, out result);
        else system.TrySellPendingForgeOffer(offerId, out result);
        if (result?.CoinChange is { } change) UIItemGainPresenter.Present(change);
    }

    /// <summary>
    /// Asks only for a strictly rarer candidate: equal rarity, an undefined one or nothing worn
    /// gives false.
    /// </summary>
    private bool ShouldWarnBeforeSale() => hasEquippedComparison && RarityUtility.IsDefined(candidateRarity) && RarityUtility.IsDefined(equippedRarity)
        && RarityUtility.Compare(candidateRarity, equippedRarity) > 0;

    /// <summary>The question before a sale is about merging, not about something better than what he wears.</summary>
    private bool AsksAboutMerging => isWorthAsking && !ShouldWarnBeforeSale();

    private bool TryShowWrongSelectionWarning()
    {
        if (objWrongSelectionWarning == null)
        {
            GLog.LogError("=== PopupGearComparison: wrong selection warning is not assigned ===");
            return false;
        }
        isWrongSelectionWarningVisible = true;
        Look.Question.Say(AsksAboutMerging ? "gear:sell_mergeable" : "gear:sell_better");
        objWrongSelectionWarning.Active = true;
        AudioManager.PlayEffect(sfxWarning);
        return true;
    }

    private static void PresentSale(ForgeDecisionResult result)
    {
        AudioManager.PlayEffect("sfx_gear_sell");
        if (result.CoinChange is { } change) UIItemGainPresenter.Present(change);
    }
}
