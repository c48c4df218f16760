using HammerHatch.Engine.Content;

namespace HammerHatch.Game.Tests;

/// <summary>Where the files of the project lie while its tests run.</summary>
internal static class Repository
{
    /// <summary>The game's tables, texts, drawings and sounds.</summary>
    public static readonly string Content = ContentFolder.Find().Root;

    public static string Root => Path.GetDirectoryName(Content)!;
}
