using HammerHatch.Battle;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;
using HammerHatch.Gear;
using HammerHatch.Player;
using HammerHatch.Ui;

namespace HammerHatch.Home;

/// <summary>
/// What the lobby shows while no battle world lives behind it: the land with some of its things, and the hero. It goes as soon as
/// the world stands.
/// </summary>
public sealed class LobbyWorld : Component, IFrameUpdate
{
    /// <summary>
    /// Shared by the land view and the placing of props; both must use the same values or the props
    /// leave the ground.
    /// </summary>
    private const float Ground = 742, Zoom = 1.45f;

    /// <summary>Things of each land: drawing, place along the screen, distance of its foot from the ground's edge, size.</summary>
    private static readonly Dictionary<string, (string Name, float X, float Y, float Scale)[]> Things = new(StringComparer.Ordinal)
    {
        ["hay_hills"] = [("forge", 353, 124, 0.68f), ("skep", 752, 118, 0.52f), ("sunflower", 1018, 124, 0.7f), ("signpost", 890, 122, 0.6f)],
        ["mill_creek"] = [("reeds", 60, 114, 0.7f), ("wheel", 350, 118, 0.8f), ("egg", 640, 108, 0.6f), ("sluice", 930, 118, 0.7f)],
        ["fern_hollow"] = [("fern", 70, 114, 0.7f), ("drawers", 340, 118, 0.7f), ("lamp", 640, 116, 0.7f), ("armchair", 930, 120, 0.7f)],
        ["kiln_flats"] = [("pots", 80, 116, 0.6f), ("kiln", 400, 120, 0.75f), ("bricks", 760, 116, 0.6f), ("wheel", 960, 118, 0.6f)],
        ["kite_cliffs"] = [("windsock", 80, 116, 0.7f), ("reel", 380, 118, 0.7f), ("kite", 680, 116, 0.7f), ("gull", 960, 118, 0.6f)],
        ["lantern_marsh"] = [("lantern", 90, 116, 0.75f), ("punt", 400, 120, 0.7f), ("stump", 720, 116, 0.6f), ("lilies", 950, 118, 0.6f)],
        ["glass_dunes"] = [("bottle", 90, 116, 0.7f), ("arch", 400, 120, 0.75f), ("marble", 720, 116, 0.6f), ("window", 950, 118, 0.7f)],
        ["frost_orchard"] = [("tree", 150, 118, 0.8f), ("ladder", 430, 116, 0.7f), ("crate", 700, 116, 0.6f), ("pond", 930, 118, 0.7f)],
        ["clock_ruins"] = [("cog", 100, 116, 0.7f), ("cuckoo", 400, 120, 0.75f), ("hand", 700, 116, 0.7f), ("dial", 950, 118, 0.7f)],
        ["bell_heights"] = [("rail", 110, 116, 0.7f), ("pigeons", 400, 120, 0.75f), ("rope", 700, 116, 0.7f), ("steps", 940, 118, 0.7f)],
    };

    /// <summary>
    /// Land and hour last shown. The empty start matches no key in Things, so the first known land
    /// is always built.
    /// </summary>
    private string land = "";
    private LandHour hour;

    public required SceneObject Stage { get; init; }

    public required LandView View { get; init; }

    public required SceneObject Props { get; init; }

    public required PuppetView Hero { get; init; }

    /// <summary>Shows a land at an hour.</summary>
    public void Show(string landName, LandHour atHour)
    {
        // Leaves early when nothing changed, and also for a land without an entry in Things: the
        // previous picture then stays, and the lookup below cannot fail.
        if (landName == land && atHour == hour || !Things.ContainsKey(landName)) return;
        (land, hour) = (landName, atHour);
        var theme = new LandTheme(KitArt.Library, landName);
        (View.Theme, View.Hour) = (theme, hour);
        // Walks over a copy, since destroying children may change the list they come from.
        foreach (SceneObject old in Props.Children.ToArray()) old.Destroy();
        Rgba light = theme.Tint(hour, LandLayer.Props);
        foreach ((string name, float x, float y, float scale) in Things[landName])
        {
            // The path contains the land, so "wheel" in mill_creek and "wheel" in kiln_flats are
            // different drawings.
            Sprite sprite = KitArt.Sprite($"land/{landName}/prop_{name}");
            float height = sprite.Height * scale * Zoom;
            // The icon is placed by its centre, so half the height is taken off to set its foot on
            // the ground. For the forge, the foot is at 742 + 124 * 1.45 = 921.8; a sprite 200
            // high becomes 200 * 0.68 * 1.45 = 197.2, which puts the centre at 823.2. Only y is
            // zoomed, x is already a screen place.
            Props.Icon(name, sprite, x, Ground + y * Zoom - height / 2, height).Color = light;
        }
    }

    /// <summary>Dresses the hero as the player does.</summary>
    public void ShowHero() => Hero.Figure = PageHero.Dressed(armed: true);

    protected override void OnEnable() => EventManager.StartListening<UIProfileArgs>(EventNameProfile.EVENT_PROFILE_REFRESH_UI, OnProfile);

    protected override void OnDisable() => EventManager.StopListening<UIProfileArgs>(EventNameProfile.EVENT_PROFILE_REFRESH_UI, OnProfile);

    /// <summary>
    /// A change of profile dresses the hero again without waiting for UILobby.Refresh.
    /// </summary>
    private void OnProfile(UIProfileArgs? args) => ShowHero();

    public void FrameUpdate()
    {
        bool isNeeded = !BattleSystem.TryGetInstance(out BattleSystem? battle) || battle.CurrentWorldState != BattleWorldState.Preview;
        if (Stage.Active != isNeeded) Stage.Active = isNeeded;
    }

    public static LobbyWorld AddTo(SceneObject parent)
    {
        SceneObject root = parent.Layer("world"), stage = root.Layer("stage");
        LandView view = stage.Layer("land").Add(new LandView { GroundTop = Ground, Zoom = Zoom, Shift = 300 });
        SceneObject props = stage.Layer("props");
        PuppetView figure = stage.HeroPlace("hero", 500, 1262, 0.78f);
        view.CatchesTouches = false;
        // Sits on the root, not on the stage it switches off, so FrameUpdate can still run and
        // switch the stage on again.
        return root.Add(new LobbyWorld { Stage = stage, View = view, Props = props, Hero = figure });
    }
}
