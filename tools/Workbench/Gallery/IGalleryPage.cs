using HammerHatch.Assets;

namespace HammerHatch.Workbench.Gallery;

/// <summary>Some pieces of the game, laid out to be looked at. Every class of this kind is found by itself.</summary>
internal interface IGalleryPage
{
    /// <summary>What the command line and the page's title call it.</summary>
    string Name { get; }

    /// <summary>Lays the pieces out.</summary>
    /// <param name="room">An empty place of 1080 x <see cref="GalleryHall.RoomHeight"/> pixels.</param>
    void Build(SceneObject room, GameContent content);
}
