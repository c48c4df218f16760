/*
 * Shows nine figures that seem to walk through a land. They stay where Build puts them; Journey
 * shifts the land past them at the same speed that their PuppetViews get as WalkSpeed. Journey
 * also plays the battle music, from when its clip is loaded until the page is destroyed.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Audio;
using HammerHatch.Engine.World;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>Hero, pets and wakelings walk through Haycomb Hills to the battle's music.</summary>
internal sealed class ParadePage : IGalleryPage
{
    /// <summary>
    /// Used for the land and for the steps alike; if the two differed, the feet would slide.
    /// </summary>
    private const float Speed = 200, PathY = 900;

    private static readonly (string Figure, float X, float Y)[] Walkers =
    [
        ("pet_leaf_common", 140, 40), ("hero", 350, 30), ("pet_fire_uncommon", 480, 110), ("pet_wind_common", 190, 190),
        ("unit_001_common_01_leaf", 660, 20), ("unit_002_common_01_water", 800, 110), ("unit_003_common_01_fire", 930, 10), ("unit_004_uncommon_01_leaf", 640, 190),
        ("unit_101_epic_01_leaf", 900, 230),
    ];

    public string Name => "parade";

    public void Build(SceneObject room, GameContent content)
    {
        // The room begins 140 below the top of the screen, so -140 and a height of 1920 let the
        // land fill the whole screen.
        LandView land = room.Box("land", 0, -140, 1080, 1920).Add(new LandView { Theme = new LandTheme(content.Art, "hay_hills"), GroundTop = 640, Zoom = 1.13f });
        land.Object.Add(new Journey(land));
        // Adds the walkers from the smallest Y to the greatest, so those further down, which look
        // nearer, come later among the siblings.
        foreach ((string name, float x, float y) in Walkers.OrderBy(walker => walker.Y))
        {
            // Y counts from 100 above the path: the hero's 30 puts him at 830.
            SceneObject place = room.Box(name, x, PathY - 100 + y, 0, 0);
            // Only the hero carries a weapon. Each name in Walkers must be a known figure, as a
            // missing one is not caught here.
            PuppetFigure figure = content.Puppets.Find(name, weapon: name == "hero" ? "battle_gear_weapon_b_0001" : null)!;
            // Who comes from the other side turns round and joins in.
            if (figure.LooksLeft) place.Transform.LocalScale = new System.Numerics.Vector2(-1, 1);
            place.Add(new Animator { Controller = content.Puppets.ControllerOf(name), FirstState = "Walk" });
            // The factor 1.13 is the land's Zoom, so figures and land keep the same scale; change
            // both together.
            place.Add(new PuppetView { Figure = figure, Unit = content.Puppets.RowOf(name)!.Value.Size * 1.13f, WalkSpeed = Speed });
        }
    }

    private sealed class Journey(LandView land) : Component, IFrameUpdate
    {
        private AudioSource? music;

        /// <summary>
        /// Goes by game time, not by frames: half a second moves the land by 100.
        /// </summary>
        public void FrameUpdate() => land.Shift += Speed * Time.Delta;

        protected override void OnCreate() => PlayAsync().Forget();

        /// <summary>
        /// There is no music yet if the page is turned before the clip has loaded.
        /// </summary>
        protected override void OnDestroy() => music?.Stop();

        private async Task PlayAsync()
        {
            AudioClip? clip = await Catalog.Load<AudioClip>("bgm_battle").WaitAsync();
            // The page may have been turned during the wait. Music started after that would go on,
            // because OnDestroy has already run.
            if (clip == null || !this.Exists()) return;
            Mixer mixer = EngineRuntime.Current.Mixer;
            music = new AudioSource(mixer, mixer.FindGroup("BGM")) { Clip = clip, Loop = true };
            music.Play();
        }
    }
}
