/*
 * Shows banners, native boxes, splashes, interstitials and videos for one item. Banners and native
 * boxes answer as soon as the native call is made. The others answer later, from a listener under
 * a numeric KVUCallback code or from a timer that ends the wait when nothing is heard. Both lead
 * to a local End, which stops the timer and removes the listener before it calls the caller back.
 * Counters and times of shows go into KVDUserData.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

// Advertisements. Whoever asked for one hears its end exactly once, also when it fails or the native part falls silent: the game
// allows one at a time and would refuse all later ones.
public sealed partial class KVOPSItem
{
    private const float VideoOverlaySeconds = 20, SilenceSeconds = 30, ShortWait = 0.1f, LongWait = 1;
    private const int SteadyChecks = 5, SlowChecks = 8, TimesKept = 500;

    /// <summary>
    /// The timer that takes down the video's loading overlay, not the one that ends a silent video.
    /// </summary>
    private Routine? m_VideoRoutine;

    private void ShowBanner(KVOPSItemModel row, onStrCallback callback, object?[] arguments)
    {
        if (arguments is not [bool isBottom, ..])
        {
            KVLog.Log_Ads("a banner must know where it stands");
            callback(nameof(KVResultAdType.fail));
            return;
        }
        KVLog.Log_Ads("banner at the ", isBottom ? "bottom" : "top");
        CountClick();
        KVUInvoke._AdBannerShow(isBottom);
        // The success event waits until the banner is reported as shown; the loop's progress and
        // the caller's answer below do not.
        KVUCallback.Instance.Once(0x500, kind =>
        {
            if (kind == KVDText.AdShown) KVDEvent.Instance.onOpsSuccess(KVDText.BannerItem, nameof(KVCOPSStyle.banner), nameof(KVCOPSStyle.banner), m_OpsNodeParams, GetExtraParamsTable());
        });
        KVOPSLoopType.Complete(row);
        callback(KVDText.AdCompleted);
    }

    private void ShowNative(onStrCallback callback, object?[] arguments)
    {
        KVUCallback.Instance.RemoveListener(0x508);
        if (!KVUInvoke._HasNativeAd(m_Node))
        {
            KVLog.Log_Ads("no native advertisement is ready");
            callback(nameof(KVResultAdType.noAds));
            return;
        }
        // Exactly four ints in this order. A fifth value or a float ends in fail.
        if (arguments is not [int width, int height, int x, int y])
        {
            KVLog.Log_Ads("a native advertisement needs width, height, x and y");
            callback(nameof(KVResultAdType.fail));
            return;
        }
        CountClick();
        KVUInvoke._AdNativeShow(m_Node, width, height, x, y);
        callback(KVDText.AdCompleted);
    }

    private void ShowInterstitial(KVOPSItemModel row, onStrCallback callback)
    {
        // A splash is not asked whether it is ready. If nothing comes of it, the silence timer
        // ends it as failed.
        if (row.NODE is KVDText.SplashStart or KVDText.SplashReturn)
        {
            KVLog.Log_Ads("splash at ", m_Node);
            HearInterstitial(0x505, callback);
            CountClick();
            KVUInvoke._AdSplashShow(m_Node);
            return;
        }
        // The ngs_video style uses one shared placement instead of the item's node, both for the
        // readiness check and for the show.
        string placement = row.ACTION == nameof(KVCOPSStyle.ngs_video) ? KVDText.InterstitialVideo : m_Node;
        if (!KVUInvoke._HasNAd(placement))
        {
            KVLog.Log_Ads("no interstitial is ready at ", placement);
            KVDUserData.GetInstance().m_Bool_IsNGS = false;
            KVUCallback.Instance.RemoveListener(0x502);
            KVUCallback.Instance.RemoveListener(0x505);
            callback(nameof(KVResultAdType.noAds));
            return;
        }
        KVLog.Log_Ads("interstitial at ", placement);
        // The listener must stand before the native call, or an answer that comes within that call
        // would be missed.
        HearInterstitial(0x502, callback);
        CountClick();
        KorvoSDK.UINgsLoading(true);
        KVUInvoke._AdNgsShow(placement);
        KVDUserData.GetInstance().m_Bool_IsNGS = true;
    }

    private void HearInterstitial(int code, onStrCallback callback)
    {
        // Declared ahead of End and the listener because both stop it. It is null until the timer
        // is started at the bottom, hence the null checks.
        Routine? silence = null;
        // The common way out for failure, completion and silence. Timer and listener are gone
        // before the caller is called, so neither can answer a second time, and a callback that
        // starts the next advertisement does not lose its new listener.
        void End(string result)
        {
            silence?.Stop();
            KVUCallback.Instance.RemoveListener(code);
            KVDUserData.GetInstance().m_Bool_IsNGS = false;
            KorvoSDK.AdOpenAudioActive();
            callback(result);
        }
        KVUCallback.Instance.AddOneListener(code, kind =>
        {
            if (code == 0x502) KorvoSDK.UINgsLoading(false);
            // Any word from the native part ends the silence. Otherwise an advertisement that runs
            // longer than 30 seconds would be ended as failed.
            if (kind.Length > 0) silence?.Stop();
            KVLog.Log_Ads(code == 0x502 ? "interstitial: " : "splash: ", kind);
            // Being shown is what counts an interstitial; completion sets the gap and ends the
            // wait without counting again.
            if (kind == KVDText.AdShown) CountInterstitial();
            else if (kind == KVDText.AdFailed) End(nameof(KVResultAdType.fail));
            else if (kind == KVDText.AdCompleted)
            {
                KVOPersona.SetGapNgs();
                End(KVDText.AdCompleted);
            }
        });
        silence = KorvoSDK.Run(KVUtil.IE_RealtimeFunc(SilenceSeconds, () =>
        {
            KVLog.Log_Ads("nothing was heard of it");
            KorvoSDK.UINgsLoading(false);
            End(nameof(KVResultAdType.fail));
        }));
    }

    private void CountInterstitial()
    {
        KVDUserData data = KVDUserData.GetInstance().Today();
        data.u_ad_ngs_times++;
        data.today_ad_ngs_times++;
        Note(data.m_List_NgsTimes);
        KVDEvent.Instance.task_period_ngs_times();
        // The counters above move even without a model, which the success event and the loop's
        // progress need.
        if (m_KVOPSItemModel != null) Succeed(m_KVOPSItemModel);
    }

    private void ShowVideo(KVOPSItemModel row, onStrCallback callback)
    {
        // An overlay timer left from an earlier video would otherwise take down the overlay that
        // is about to appear.
        m_VideoRoutine?.Stop();
        KorvoSDK.UIVideoLoading(true);
        KorvoSDK.Run(WaitForVideoReady(m_Node, isReady =>
        {
            if (isReady) PlayVideo(row, callback);
            else
            {
                KorvoSDK.UIVideoLoading(false);
                KVUCallback.Instance.RemoveListener(0x504);
                callback(nameof(KVResultAdType.noAds));
            }
        }));
    }

    /// <summary>A video that is ready must stay so for half a second; one that is not gets eight seconds, and then any other will do.</summary>
    private static IEnumerator<RoutineWait> WaitForVideoReady(string node, Action<bool> done)
    {
        // With a video that stays ready, five waits raise this to 5, and the sixth check raises it
        // to 6 and ends the loop; 6 > 5 means steady. If the video is lost after two waits, it
        // stays at 2 and the slow checks begin.
        int steady = 0;
        while (KVUInvoke._HasVideoAd(node) && steady++ < SteadyChecks) yield return RoutineWait.ForRealSeconds(ShortWait);
        bool isReady = steady > SteadyChecks;
        // Skipped for a steady video. Here a single positive check is enough, and the first one
        // ends the waiting.
        for (int i = 0; i < SlowChecks && !isReady; i++)
        {
            yield return RoutineWait.ForRealSeconds(LongWait);
            isReady = KVUInvoke._HasVideoAd(node);
        }
        done(isReady || KVUInvoke._HasVideoAd(KVDText.AnyVideo));
    }

    private void PlayVideo(KVOPSItemModel row, onStrCallback callback)
    {
        Routine? silence = null;
        void End(string result)
        {
            silence?.Stop();
            KVUCallback.Instance.RemoveListener(0x504);
            KorvoSDK.AdOpenAudioActive();
            callback(result);
        }
        KVUCallback.Instance.AddListener(0x504, kind =>
        {
            m_VideoRoutine?.Stop();
            KorvoSDK.UIVideoLoading(false);
            KVLog.Log_Ads("video: ", kind);
            if (kind == KVDText.AdFailed) End(nameof(KVResultAdType.fail));
            else if (kind == KVDText.AdCompleted)
            {
                // Counted before End, so the caller's callback already finds the new counts.
                CountVideo(row);
                End(KVDText.AdCompleted);
            }
            // Once it plays, it may take its time: a watched film must be paid.
            else if (kind.Length > 0) silence?.Stop();
        });
        CountClick();
        // The overlay goes after 20 seconds, while the silence timer runs to 30. In between the
        // player sees the game again, but the request is still open.
        m_VideoRoutine = KorvoSDK.Run(KVUtil.IE_RealtimeFunc(VideoOverlaySeconds, static () => KorvoSDK.UIVideoLoading(false)));
        silence = KorvoSDK.Run(KVUtil.IE_RealtimeFunc(SilenceSeconds, () =>
        {
            KVLog.Log_Ads("nothing was heard of the video");
            End(nameof(KVResultAdType.fail));
        }));
        // Comes last because an answer may arrive within the call. A silence timer started after
        // such an answer would not be stopped by End and would answer again.
        KVUInvoke._AdVideoShow(m_Node);
    }

    private void CountVideo(KVOPSItemModel row)
    {
        KVDUserData data = KVDUserData.GetInstance().Today();
        data.u_ad_video_times++;
        data.today_ad_video_times++;
        KVOPersona.SetGapVideo();
        Note(data.m_List_VideoTimes);
        KVDEvent.Instance.task_period_video_times();
        Succeed(row);
    }

    private static void Note(List<long> times)
    {
        times.Add(KVUTime.Instance.GetLocalTime());
        // One entry is added per call, so dropping one is enough: the 501st pushes out the oldest.
        if (times.Count > TimesKept) times.RemoveAt(0);
    }
}
