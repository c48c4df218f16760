using HammerHatch.Engine.Assets;

namespace HammerHatch.Core;

/// <summary>The list of every table and configuration, in the order in which they are brought up.</summary>
public sealed class GameDataCollection : DataAsset
{
    /// <summary>The list's own row name in the table files.</summary>
    public const string AssetName = "game_data";

    /// <summary>Tables and configurations; each may use those before it.</summary>
    public List<GameDataBootstrapAsset?>? listGameData { get; set; }

    public Dictionary<string, GameDataBootstrapAsset>? dictGameData { get; private set; }

    /// <summary>Brings all assets up. The first that fails stops it, since the game cannot start without one.</summary>
    public void Init()
    {
        BuildCollectionIndex();
        foreach (GameDataBootstrapAsset? data in listGameData!)
        {
            if (data == null) continue;
            try { data.InitializeRuntime(); }
            catch (Exception exception)
            {
                GLog.LogError($"=== GameDataCollection: 初始化模块数据失败 - {data.Name} ===\n{exception}");
                throw;
            }
        }
    }

    /// <exception cref="InvalidOperationException">There is no list, or two assets have one name.</exception>
    public void BuildCollectionIndex()
    {
        dictGameData = new(StringComparer.Ordinal);
        if (listGameData == null) throw new InvalidOperationException("GameDataCollection.listGameData 未配置");
        foreach (GameDataBootstrapAsset? data in listGameData)
        {
            if (data == null) GLog.LogError("=== GameDataCollection: listGameData 中存在空引用 ===");
            else if (!dictGameData.TryAdd(data.Name, data)) throw new InvalidOperationException(Fault("GameDataCollection 存在重复数据资产: " + data.Name, $"lists '{data.Name}' twice"));
        }
    }
}
