using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Start;

/// <summary>The game's files while they are read on other threads. To be begun before anything else that takes time.</summary>
public sealed class GameReading(ContentFolder files)
{
    public ContentFolder Files { get; } = files;

    public Task<ArtLibrary> Art { get; } = Worker.Run(() => new ArtLibrary(files.PathOf("art")));

    public Task<DataSet> Tables { get; } = Worker.Run(() => GameTables.Read(files));
}
