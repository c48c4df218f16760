using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>One land behind the battle preview.</summary>
/// <param name="displayName">Name of the land.</param>
/// <param name="sprite">Everything but its sky, joined on both sides.</param>
/// <param name="sky">Stands still behind it: skies do not join.</param>
public sealed record GearEditorBattleBackgroundEntry(int seed, string displayName, Sprite? sprite, Sprite? sky);

/// <summary>The lands by their numbers.</summary>
public sealed class GearEditorBattleBackgroundCatalog
{
    private const float Width = 1280, Height = 1920;

    private static readonly string[] Lands = ["hay_hills", "mill_creek", "glass_dunes", "bell_heights"];

    private readonly Dictionary<int, GearEditorBattleBackgroundEntry> entries = [];

    public Sprite? GetSprite(int seed) => Find(seed).sprite;

    public Sprite? GetSky(int seed) => Find(seed).sky;

    /// <summary>The land of a seed; of one without a land, the first.</summary>
    private GearEditorBattleBackgroundEntry Find(int seed)
    {
        int place = Math.Max(0, Array.IndexOf(GearEditorBattlePreviewState.BackgroundSeeds, seed));
        if (entries.TryGetValue(place, out GearEditorBattleBackgroundEntry? known)) return known;
        var land = new LandTheme(KitArt.Library, Lands[place]);
        return entries[place] = new GearEditorBattleBackgroundEntry(
            GearEditorBattlePreviewState.BackgroundSeeds[place], land.Name, new Sprite(land.Name, Compose(land)), new Sprite(land.Name + "/sky", land.Sky));
    }

    private static ComposedPicture Compose(LandTheme land) => new(Width, Height,
    [
        new PictureLayer(land.Far, new Box(0, 255, Width, 815), Rgba.White),
        new PictureLayer(land.Mid, new Box(0, 313, Width, 873), Rgba.White),
        new PictureLayer(land.Ground[0], new Box(0, 685, Width / 2, 1585), Rgba.White),
        new PictureLayer(land.Ground[1], new Box(Width / 2, 685, Width, 1585), Rgba.White),
        // Below the ground's drawings is only earth.
        new PictureLayer(Picture.White, new Box(0, 1564, Width, Height), Rgba.Hex("573046")),
    ]);
}

/// <summary>Lets tiles that stand side by side go by without an end.</summary>
public sealed class GearEditorBattleBackgroundScroller : Component, IFrameUpdate
{
    /// <summary>World units a second, to the left.</summary>
    public const float ScrollSpeed = 1.2f;

    private SceneObject[] tiles = [];
    private float tileStep;

    public void Setup(SceneObject[] newTiles, float step) => (tiles, tileStep) = (newTiles, step);

    public void FrameUpdate()
    {
        foreach (SceneObject tile in tiles)
        {
            Vector3 place = tile.Transform.LocalPosition;
            place.X -= ScrollSpeed * Time.Delta;
            if (place.X <= -tileStep) place.X += tileStep * tiles.Length;
            tile.Transform.LocalPosition = place;
        }
    }
}
