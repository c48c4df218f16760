/*
 * Carries out the click on an item. The overloads turn the caller's callback into one that takes a
 * result text; the main one chooses the row, checks its limit and reports the click, and Act runs
 * the style named by the row's ACTION. Styles that finish go through Succeed, which reports
 * success and moves the row's loop on. Gift codes, purchases and some advertisements answer from
 * later callbacks, so the result may still be open when ActionClick returns.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

// The click, and what each style does with it.
public sealed partial class KVOPSItem
{
    private const float GiftCodeTimeoutSeconds = 15;

    private Routine? m_GiftCodeRoutine;

    /// <summary>
    /// The cast chooses the overload, since the bare lambda would fit the bool, enum and string
    /// callbacks alike.
    /// </summary>
    public void ActionClick() => ActionClick((onStrCallback)(static _ => { }));

    /// <param name="callback">Hears whether it ended well. Some styles never answer.</param>
    public void ActionClick(onBoolCallback callback, params object?[] arguments) => ActionClick(result => callback(result == KVDText.AdCompleted), arguments);

    /// <summary>
    /// The position among the names is used as the enum's value, which requires KVResultAdType to
    /// count up from 0 without gaps. A result that is not one of its names is dropped, and the
    /// callback is not called.
    /// </summary>
    public void ActionClick(onAdCallback callback) => ActionClick((string result) =>
    {
        // By name only: a gift code's answer may be a number.
        if (Array.IndexOf(Enum.GetNames<KVResultAdType>(), result) is >= 0 and var type) callback((KVResultAdType)type);
    });

    /// <param name="callback">Hears the result's name, at most once.</param>
    /// <param name="arguments">What the style needs: a banner whether it stands at the bottom, a native advertisement its box.</param>
    public void ActionClick(onStrCallback callback, params object?[] arguments)
    {
        if (m_KVOPSItemModel == null || !KorvoSDK.Instance.Exists())
        {
            callback(KVDText.Default);
            return;
        }
        // GetKVOPSItem may supply another item's row, which then decides style and limit, while
        // the node stays this item's own.
        KVOPSItemModel row = GetKVOPSItem()?.m_KVOPSItemModel ?? m_KVOPSItemModel;
        // Without a record for the group this is -1, which is below any limit of 0 or more.
        int times = KVDUserData.GetInstance().GetEffectiveTime(row.GROUP)?.times ?? -1;
        // With a limit of 3, a click after three completions ends here and the callback is not
        // called. An empty TIMES_ACTION sets no limit, and a row with IsCloseByAction skips the
        // check.
        if (!row.IsCloseByAction && row.TIMES_ACTION.Length > 0 && times >= row.TimesAction)
        {
            KVLog.Log_Strategy(row.ID, " was completed ", KVUtil.Text(times), " times, which is enough");
            return;
        }
        KVLog.Log_Strategy(row.ID, " is clicked, completed ", KVUtil.Text(times));
        KVDEvent.Instance.onOpsClick(row.ID, row.ACTION, m_Node, m_OpsNodeParams, GetExtraParamsTable());
        Act(row, callback, arguments);
    }

    private void Act(KVOPSItemModel row, onStrCallback callback, object?[] arguments)
    {
        // The text is compared with the names of KVCOPSStyle, so renaming a member there cuts off
        // the rows that use it. An ACTION without a case does nothing and gives no answer, and the
        // two adj styles give none either.
        switch (row.ACTION)
        {
            case nameof(KVCOPSStyle.opsEvent) or nameof(KVCOPSStyle.proContrastive): CountAndComplete(row, callback); break;
            case nameof(KVCOPSStyle.loadAds):
                if (KVUInvoke.Instance._AdStartLoadADS()) CountAndComplete(row, callback);
                else callback(KVDText.Default);
                break;
            case nameof(KVCOPSStyle.adjMopub): KVOAdjustMgr.Instance.InitAdjustMopubEvent(); break;
            case nameof(KVCOPSStyle.adjPublisher): KVOAdjustMgr.Instance.InitAdjustFixedEvent(); break;
            case nameof(KVCOPSStyle.loadRuReview):
                KVUInvoke._IapLoadReview();
                CountAndComplete(row, callback);
                break;
            case nameof(KVCOPSStyle.giftCode): RedeemGiftCode(callback); break;
            case nameof(KVCOPSStyle.rateInGame): Rate(row, KorvoSDK.OPRateInGame, callback); break;
            case nameof(KVCOPSStyle.rateGame): Rate(row, KorvoSDK.OPRate, callback); break;
            case nameof(KVCOPSStyle.selfPromtion): OpenLink(row, callback); break;
            case nameof(KVCOPSStyle.banner): ShowBanner(row, callback, arguments); break;
            case nameof(KVCOPSStyle.native): ShowNative(callback, arguments); break;
            case nameof(KVCOPSStyle.ngs) or nameof(KVCOPSStyle.ngs_video): ShowInterstitial(row, callback); break;
            case nameof(KVCOPSStyle.video): ShowVideo(row, callback); break;
            case nameof(KVCOPSStyle.inApp) or nameof(KVCOPSStyle.inAppUnConsume) or nameof(KVCOPSStyle.subscription): Buy(row, callback, arguments); break;
        }
    }

    /// <summary>
    /// Called by the styles rather than by ActionClick, so a banner without a position or a
    /// purchase that did not start adds no click to the node, although onOpsClick has been reported
    /// by then.
    /// </summary>
    private void CountClick() => KVOPersona.Instance.SetClickByNode(m_Node);

    private void CountAndComplete(KVOPSItemModel row, onStrCallback callback)
    {
        CountClick();
        // Booked before the answer, so a callback that looks at the row's progress finds this
        // completion included.
        Succeed(row);
        callback(KVDText.AdCompleted);
    }

    private void Succeed(KVOPSItemModel row)
    {
        KVDEvent.Instance.onOpsSuccess(row.ID, row.ACTION, m_Node, m_OpsNodeParams, GetExtraParamsTable());
        KVOPSLoopType.Complete(row);
    }

    private void Rate(KVOPSItemModel row, Func<bool> open, onStrCallback callback)
    {
        CountClick();
        bool isOpen = open();
        KVLog.Log_Strategy("the rating page opened: ", isOpen ? KVDText.Yes : KVDText.No);
        // Runs whether or not the page opened; the difference shows in the answer alone.
        Succeed(row);
        callback(isOpen ? nameof(KVResultAdType.success) : nameof(KVResultAdType.fail));
    }

    private void OpenLink(KVOPSItemModel row, onStrCallback callback)
    {
        CountClick();
        // A row whose INFO has no link ends here, with the click counted but without success or an
        // answer.
        if (!KVUtil.ParseDic(row.INFO).TryGetValue(KVDText.Link, out string? link)) return;
        KVLog.Log_Strategy("link ", link);
        KorvoSDK.OPOpenUrl(link);
        Succeed(row);
        callback(KVDText.AdCompleted);
    }

    private void RedeemGiftCode(onStrCallback callback)
    {
        string code = KVDUserData.GetInstance().m_GiftCode;
        if (code.Length == 0)
        {
            KVLog.Log_Strategy("there is no gift code");
            callback(KVDText.Default);
            return;
        }
        // The timer of an earlier code would otherwise take down the loading screen that is shown
        // next.
        m_GiftCodeRoutine?.Stop();
        KorvoSDK.UILoading(true, false);
        CountClick();
        // Started first: an answer may come within the question.
        m_GiftCodeRoutine = KorvoSDK.Run(KVUtil.IE_RealtimeFunc(GiftCodeTimeoutSeconds, static () => KorvoSDK.UILoading(false, false)));
        // The timeout hides the loading screen and does nothing more: an answer after 15 seconds
        // still clears the code and reaches the caller.
        KorvoSDK.GameCodeQueryAndActivate(code, answer =>
        {
            m_GiftCodeRoutine?.Stop();
            KorvoSDK.UILoading(false, false);
            KVLog.Log_Strategy("gift code ", code, ": ", answer);
            // Cleared whatever the answer says, and before the callback, so a click made from
            // there does not send the same code again.
            KVDUserData.GetInstance().m_GiftCode = KVDText.Default;
            callback(answer);
        });
    }

    private void Buy(KVOPSItemModel row, onStrCallback callback, object?[] arguments)
    {
        // A missing or null first argument becomes the default text, so the purchase gets a string
        // in any case.
        string parameter = arguments.Length > 0 ? arguments[0]?.ToString() ?? KVDText.Default : KVDText.Default;
        bool isStarted = KVUIAP.Instance._IapBuy(row.PRICE, row.ACTION, parameter, result =>
        {
            // IapDone receives the row as JSON with this item's parameters before the caller hears
            // of the success.
            if (result == KVResultIapType.completed) KVUIAP.IapDone(KVJson.Write(row), m_OpsNodeParams, GetExtraParamsTable());
            callback(result == KVResultIapType.completed ? nameof(KVResultAdType.success) : nameof(KVResultAdType.fail));
        });
        // A purchase that did not start leaves node, id and click count untouched, and this method
        // gives no answer of its own.
        if (!isStarted) return;
        (KVUIAP.Instance.m_IapNode, KVUIAP.Instance.m_IapId) = (row.NODE, row.ID);
        CountClick();
    }
}
