/*
 * Asks the native part for the player's ranking id, for a stretch of a ranking, or to store
 * scores. The id comes straight back from Invoke; the other two register a one-time handler under
 * the request's code and then send, so their result arrives through the callback.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

public delegate void onRankCallback(KVORankModel? ranking);

/// <summary>A part of a ranking.</summary>
public sealed class KVORankModel
{
    public List<KVORankInfoModel> rankInfos = [];
}

public sealed class KVORankInfoModel
{
    public string user_id = "", extends_info = "";
    public List<int> scores = [];
}

/// <summary>Rankings that players of all devices share.</summary>
public sealed class KVORankMgr : KVSingleton<KVORankMgr>
{
    public static string getUserId() => KorvoSDK.Invoke(0x1210);

    public static void fetchRanking(string ranking, int start, int end, onRankCallback? callback)
    {
        // Registered before sending, so that even an immediate answer finds its handler. The
        // callback has to cope with a null ranking.
        KVUCallback.Instance.Once(0x1211, answer => callback?.Invoke(KVJson.Read<KVORankModel>(answer)));
        KVUInvoke.Send(0x1211, new KVTable { { KVDText.RankingId, ranking }, { KVDText.RankingStart, start }, { KVDText.RankingEnd, end } });
    }

    public static void commitRankingScore(string ranking, IEnumerable<int> scores, onBoolCallback? callback, string extra)
    {
        // Only the exact text KVDText.Yes counts as success; any other answer gives false.
        KVUCallback.Instance.Once(0x1212, answer => callback?.Invoke(answer == KVDText.Yes));
        KVUInvoke.Send(0x1212, new KVTable
        {
            { KVDText.RankingId, ranking }, { KVDText.RankingScores, string.Join(KVDText.ScoreSeparator, scores.Select(score => KVUtil.Text(score))) }, { KVDText.RankingExtra, extra },
        });
    }
}
