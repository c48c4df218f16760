/*
 * Turns level and store happenings into KVDEvent calls. Level events carry a table that LevelSet
 * begins with the level's ids and With extends by the fields of the single event. Missing level
 * data, blank player ids and invalid store clicks are dropped before anything is sent. Execute
 * logs what an action throws while it runs, so that a failed report does not break the game's
 * flow.
 */
using System.Globalization;
using HammerHatch.Platform;

namespace HammerHatch.Sdk.Game;

/// <summary>Reports levels and store pages through the SDK's events.</summary>
public sealed class KorvoOperationsAnalyticsService : IOperationsAnalyticsService
{
    public const string MainTopic = nameof(KVCString.main), FailureOutLife = "lvFailed_outLife";

    public void SetPlayerId(string playerId)
    {
        if (!string.IsNullOrWhiteSpace(playerId)) Execute("UserPlayerId", () => Korvo.KorvoSDK.UserPlayerId(playerId));
    }

    public void TrackLevelStart(OperationsLevelStartData? data)
    {
        if (data == null) return;
        Execute("onLvStart", () =>
        {
            // The player's attributes are set before the start is reported. All four calls share
            // one Execute, so an exception here also leaves out the start event.
            Korvo.KorvoSDK.UCustomAttr("coin", KVUtil.Text(data.Coin));
            Korvo.KorvoSDK.UCustomAttr("diamond", KVUtil.Text(data.Diamond));
            Korvo.KorvoSDK.UCustomAttr("power", KVUtil.Text(data.Power));
            KVDEvent.Instance.onLvStart(data.LevelNumber, MainTopic, data.Difficulty, LevelSet(data.LevelId, data.TemplateId));
        });
    }

    public void TrackLevelComplete(OperationsLevelEndData? data)
    {
        if (data != null) Execute("onLvComplete", () => KVDEvent.Instance.onLvComplete(With(data, ("lv_times_winning_client", data.WinningCount))));
    }

    public void TrackLevelFailed(OperationsLevelEndData? data)
    {
        if (data == null) return;
        Execute("onLvFailed", () => KVDEvent.Instance.onLvFailed(With(data, ("lv_node", NodeOf(data)), ("lv_wave", data.CurrentWave), ("lv_process", data.Progress))));
    }

    public void TrackLevelRevive(OperationsLevelEndData? data, string? reviveType)
    {
        if (data == null) return;
        // A blank type is reported as lvRevive_video.
        string type = string.IsNullOrWhiteSpace(reviveType) ? nameof(KVCString.lvRevive_video) : reviveType;
        Execute("onLvRevive", () => KVDEvent.Instance.onLvRevive(With(data, ("lv_type", type), ("lv_wave", data.CurrentWave), ("lv_node", NodeOf(data)))));
    }

    public void TrackLevelQuit(OperationsLevelEndData? data)
    {
        if (data != null) Execute("onLvQuit", () => KVDEvent.Instance.onLvQuit(With(data)));
    }

    public void TrackStoreShow(OperationsStoreNode node) => Execute("onStoreShow", () => KVDEvent.Instance.onStoreShow(TextOf(node)));

    public void TrackStoreClick(string productId, float priceUsd, OperationsStoreNode node)
    {
        // NaN, infinity, zero and negative prices are dropped here, before StoreId has to turn the
        // price into a decimal, which NaN and infinity cannot become.
        if (!string.IsNullOrWhiteSpace(productId) && float.IsFinite(priceUsd) && priceUsd > 0)
            Execute("onStoreClick", () => KVDEvent.Instance.onStoreClick(StoreId(productId, priceUsd), TextOf(node)));
    }

    public void TrackStoreSuccess() => Execute("onStoreSuccess", KVDEvent.Instance.onStoreSuccess);

    /// <summary>The product with its price in cents: "offer_0099".</summary>
    internal static string StoreId(string productId, float priceUsd)
    {
        // Going through decimal drops the float's noise: 0.99f becomes 0.99, then 99 cents, then
        // "0099". Four digits are the least, not the most, so 129.99 gives "12999". The price is
        // capped at int.MaxValue / 200 before it is multiplied by 100, which keeps the cents
        // within an int.
        int cents = Math.Max(0, (int)Math.Clamp(Math.Round((decimal)Math.Min(priceUsd, int.MaxValue / 200f) * 100, 0, MidpointRounding.AwayFromZero), 0, int.MaxValue));
        return string.Create(CultureInfo.InvariantCulture, $"{productId}_{cents:D4}");
    }

    private static KVTable LevelSet(string levelId, string templateId)
    {
        var table = new KVTable { { "lv_id", levelId } };
        // A level without a template has no template_id key at all, rather than a blank one.
        if (!string.IsNullOrWhiteSpace(templateId)) table.Add("template_id", templateId);
        return table;
    }

    private static KVTable With(OperationsLevelEndData data, params ReadOnlySpan<(string Key, object Value)> more)
    {
        KVTable table = LevelSet(data.LevelId, data.TemplateId);
        foreach ((string key, object value) in more) table.Add(key, value);
        return table;
    }

    /// <summary>
    /// A failure without a named node is reported as lvFailed_outLife.
    /// </summary>
    private static string NodeOf(OperationsLevelEndData data) => string.IsNullOrWhiteSpace(data.FailureNode) ? FailureOutLife : data.FailureNode;

    /// <summary>
    /// Any node but Store is reported as storeNode_other.
    /// </summary>
    private static string TextOf(OperationsStoreNode node) => node == OperationsStoreNode.Store ? nameof(KVCString.storeNode_store) : nameof(KVCString.storeNode_other);

    private static void Execute(string label, Action? action)
    {
        try { action?.Invoke(); }
        catch (Exception exception) { GLog.LogError("=== Korvo Analytics: " + label + " 调用失败 ===\n" + exception); }
    }
}
