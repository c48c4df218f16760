/*
 * Takes claims on level rewards, sells passes over films and starts the next turn, all by changing
 * the shared record in userdata. A claim only lists its level as taken; the list is what refuses a
 * second one. Film rewards pass through CompleteAdClaim, at once where films are skipped or else
 * when the ad reports back, and isAdPlaying holds off other films and the next turn until then.
 * Changes are announced and saved before a reward is announced, so listeners find the record up to
 * date.
 */
using HammerHatch.Platform;
using HammerHatch.Stats;

namespace HammerHatch.Growth;

/// <summary>This part: taking rewards, skipping films, and beginning anew. What is refused changes nothing.</summary>
public partial class GrowSystem
{
    public const string GrowAdName = "ad_rewarded_grow";

    private const string ActionGrowRewardClaimed = "action_grow_reward_claimed";

    private bool isAdPlaying;

    public bool TryClaimFree(int turn, int level)
    {
        if (!CanClaim(turn, level) || userdata.claimedFreeLevels.Contains(level)) return false;
        userdata.claimedFreeLevels.Add(level);
        NotifyChangedAndSave();
        // One reward, so Damage only fills the second place.
        NotifyRewardClaimed(1, GrowRules.GetRewardAttributes(level).Free, AttributeType.Damage);
        return true;
    }

    /// <summary>Shows the film of a level, or takes its reward at once where films are skipped. True means that it began.</summary>
    public bool TryPlayAdAndClaim(int turn, int level)
    {
        if (isAdPlaying || !GrowRules.IsAdLevel(turn, level) || !CanClaim(turn, level) || userdata.watchedAdLevels.Contains(level)) return false;
        if (userdata.HasAdSkip)
        {
            CompleteAdClaim(turn, level);
            return true;
        }
        if (!AdControl.TryGetInstance(out AdControl? ads))
        {
            GLog.LogError("=== GrowSystem: AdControl is not initialized ===");
            return false;
        }
        // Set before the call, since a callback that ran at once would otherwise clear the flag
        // too early and leave it stuck.
        isAdPlaying = true;
        ads.PlayRewarded(GrowAdName, () => CompleteAdClaim(turn, level), FinishAdRequest, FinishAdRequest);
        return true;
    }

    /// <summary>
    /// Clears the flag and grants nothing, so running after CompleteAdClaim changes nothing more.
    /// </summary>
    public void FinishAdRequest() => isAdPlaying = false;

    /// <summary>Lets films be skipped. For good it also pays all that were never seen.</summary>
    public bool TryUnlockAdSkip(GrowAdSkipType skipType)
    {
        UserGrow record = userdata;
        if (record.growTurn <= 1 || record.hasPermanentAdSkip) return false;
        switch (skipType)
        {
            // Bought in turn 3, adSkipTurn is 3 and HasAdSkip holds until growTurn becomes 4. With
            // a skip already in force this falls to default, and nothing is saved.
            case GrowAdSkipType.CurrentTurn when !record.HasAdSkip:
                record.adSkipTurn = record.growTurn;
                break;
            case GrowAdSkipType.Permanent:
                record.hasPermanentAdSkip = true;
                record.adSkipTurn = 0;
                // Must come before pending is emptied, or the unseen rewards of earlier turns
                // would be lost.
                record.settledAttributeTotals = record.settledAttributeTotals.Add(record.pendingAdAttributeTotals);
                record.pendingAdAttributeTotals = default;
                break;
            default: return false;
        }
        NotifyChangedAndSave();
        return true;
    }

    /// <summary>Asks the page to show how films can be skipped.</summary>
    public bool RequestIAP()
    {
        // The same conditions as in TryUnlockAdSkip, so the page is not asked for when no skip
        // could be unlocked.
        if (userdata is not { growTurn: > 1, hasPermanentAdSkip: false }) return false;
        EventManager.TriggerEvent(EventNameGrow.EVENT_GROW_IAP_REQUESTED, new GrowIAPRequestedArgs());
        return true;
    }

    /// <summary>Begins the next turn, from the top of this one.</summary>
    public bool TryReincarnate()
    {
        if (!CanReincarnate || isAdPlaying) return false;
        GrowRules.Reincarnate(userdata);
        NotifyChangedAndSave();
        return true;
    }

    public void DebugAddLevel()
    {
        UserGrow record = userdata;
        if (record.growLevel >= GrowRules.MaxGrowLevel) return;
        // The top level holds no experience, as EnsureValid also demands; below it the experience
        // stays.
        if (++record.growLevel == GrowRules.MaxGrowLevel) record.growExperience = 0;
        NotifyChangedAndSave();
    }

    private void CompleteAdClaim(int turn, int level)
    {
        isAdPlaying = false;
        // The ad answers later and perhaps twice: a level from another turn, or one already
        // listed, pays nothing.
        if (turn != userdata.growTurn || userdata.watchedAdLevels.Contains(level)) return;
        userdata.watchedAdLevels.Add(level);
        NotifyChangedAndSave();
        (_, AttributeType first, AttributeType second) = GrowRules.GetRewardAttributes(level);
        NotifyRewardClaimed(2, first, second);
    }

    private static void NotifyRewardClaimed(int count, AttributeType first, AttributeType second)
    {
        EventManager.TriggerEvent(EventNameGrow.EVENT_GROW_REWARD_CLAIMED, new GrowRewardClaimedArgs { rewardCount = count, attribute1 = first, attribute2 = second });
        ActionControl.OnTriggerAction(ActionGrowRewardClaimed);
    }
}
