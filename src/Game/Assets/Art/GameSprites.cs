using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Assets;

/// <summary>
/// Sprites that no single drawing holds: icons of figures, parts with a head on them, the pictures behind pages. Addresses:
/// "icon_" + a unit, pet, egg or "player"; the same without "icon_" for the whole drawing in its element's colours;
/// "icon_item_shard_mount_001"; "icon_grow_spell_0001"; "pic_ui_bg_" + a theme.
/// </summary>
internal sealed class GameSprites(ArtLibrary art)
{
    private const string Icon = "icon_", Shard = "icon_item_shard_mount_", GrowSpell = "icon_grow_spell_", Background = "pic_ui_bg_", Theme = "theme_";

    /// <summary>Side of the square frame of every icon, in drawing units.</summary>
    private const float IconSide = 128;

    public static void AddTo(SpriteSource source, ArtLibrary art) => source.Add(new GameSprites(art).Rule);

    private Func<Sprite>? Rule(string address)
    {
        if (address == "pixel_alpha") return () => new Sprite(address, new ComposedPicture(1, 1, []));
        if (After(address, Shard) is { } mount && art.Has("icon_mount_" + mount)) return () => new Sprite(address, ShardOf(mount));
        if (After(address, GrowSpell) is { } spell && art.Has("icon_battle_spell_" + spell))
            return () => new Sprite(address, art.Find("icon_battle_spell_" + spell)!);
        if (After(address, Background) is { } page)
        {
            string theme = After(page, Theme) ?? page;
            return art.Has($"land/{theme}/sky") ? () => new Sprite(address, BackgroundOf(theme)) : null;
        }
        if (Figure.Find(art, address) is { } whole) return () => new Sprite(address, whole.Load(art));
        if (After(address, Icon) is { } name && Figure.Find(art, name) is { } figure) return () => new Sprite(address, Fitted(figure.Load(art)));
        return null;
    }

    private static string? After(string address, string prefix) =>
        address.StartsWith(prefix, StringComparison.Ordinal) ? address[prefix.Length..] : null;

    /// <summary>The part that the shards show, with the head of the mount that they belong to.</summary>
    private ComposedPicture ShardOf(string mount) => new(IconSide, IconSide,
    [
        new PictureLayer(art.Find("icon_item_shard_mount")!.Picture(), new Box(0, 0, IconSide, IconSide), Rgba.White),
        new PictureLayer(art.Find("icon_mount_" + mount)!.Picture(), new Box(26, 26, 102, 102), Rgba.White),
    ]);

    /// <summary>A resting figure without its shadow, as large as the frame allows.</summary>
    private static ComposedPicture Fitted(ArtFile file)
    {
        float scale = IconSide / MathF.Max(file.Width, file.Height);
        Vector2 size = new Vector2(file.Width, file.Height) * scale, corner = (new Vector2(IconSide) - size) / 2;
        // A figure that holds something has room for it on one side: its feet stand in the middle.
        if (file.Part("weapon_socket") != null && file.Part("shadow") is { } ground) corner.X += (file.Width / 2 - ground.Pivot.X) * scale;
        var place = new Box(corner.X, corner.Y, corner.X + size.X, corner.Y + size.Y);
        IEnumerable<Picture> pictures = file.Parts.Count == 0
            ? [file.Picture()]
            : file.Parts.Where(part => part is { Hidden: false, IsEmpty: false } && part.Id != "shadow").Select(part => file.Picture(part.Id));
        return new ComposedPicture(IconSide, IconSide, [.. pictures.Select(picture => new PictureLayer(picture, place, Rgba.White))]);
    }

    private ComposedPicture BackgroundOf(string theme)
    {
        // The land lies along the lower edge, the hills behind it a little higher.
        PictureLayer Land(string name, float left, float bottom, float scale)
        {
            Picture picture = art.Find($"land/{theme}/{name}")!.Picture();
            return new PictureLayer(picture, new Box(left, bottom - picture.Height * scale, left + picture.Width * scale, bottom), Rgba.White);
        }
        return new ComposedPicture(Screen.Width, Screen.Height,
        [
            new PictureLayer(art.Find($"land/{theme}/sky")!.Picture(), new Box(0, 0, Screen.Width, Screen.Height), Rgba.White),
            Land("far", -90, Screen.Height - 60, 1.3f), Land("mid", -40, Screen.Height, 1.35f),
        ]);
    }
}
