/*
 * Builds two scenes, one for waiting and one for the celebration, and keeps their figures moving.
 * Waiting and Celebrating place the props and people and return the component that animates them.
 * OnEnable starts the cheering clock and dresses the player; FrameUpdate then lets the figures in
 * People cheer one after another. SitDown stops that round until the component is enabled again.
 * Swaying, used for windsocks and the trophy, runs by itself.
 */
using HammerHatch.Gear;
using HammerHatch.Player;
using HammerHatch.Ui;

namespace HammerHatch.Arena;

/// <summary>The benches of the arena: hay, wind, and apprentices who wait for the player, who stands among them as he is.</summary>
public sealed class ArenaStands : Component, IFrameUpdate
{
    private const string Land = "hay_hills", Idle = "Idle", Cheer = "Happy", Seated = "Ride";
    private const float CheerEvery = 5, CheerSeconds = 1.7f;

    /// <summary>
    /// Seconds in the present turn: idle up to CheerEvery, then cheering for CheerSeconds.
    /// </summary>
    private float time;
    private int turn;

    /// <summary>Those who cheer in turns.</summary>
    public required FigurePlace[] People { get; init; }

    public required FigurePlace Player { get; init; }

    /// <summary>The player has a trophy: he cheers, and holds nothing else.</summary>
    public bool IsWon { get; init; }

    /// <summary>Everybody takes his seat.</summary>
    public void SitDown()
    {
        // Adding frame time to minus infinity changes nothing, so FrameUpdate never reaches a
        // cheer and nobody is pulled from his seat. OnEnable sets a finite time again.
        time = float.NegativeInfinity;
        foreach (FigurePlace place in People) place.Animator.CrossFade(Seated, 0.2f);
    }

    /// <summary>Shows the player as he is dressed now.</summary>
    public void DressPlayer()
    {
        List<string> worn = [];
        string? weapon = null;
        // Without a gear system the player is still dressed, with nothing worn and no weapon.
        if (GearSystem.TryGetInstance(out GearSystem? gear))
        {
            // A gear type with no entry in the loadout is skipped.
            foreach (BattleGearType type in (BattleGearType[])[BattleGearType.Helmet, BattleGearType.Armor])
                if (gear.TryGetLoadoutEntry(GearTab.Unit, type, out GearStorageEntry? entry)) worn.Add(entry.gearData.Name);
            if (!IsWon && gear.TryGetLoadoutEntry(GearTab.Unit, BattleGearType.Weapon, out GearStorageEntry? held)) weapon = held.gearData.Name;
        }
        // Set before Dress, which is given the same state, so the player starts in it.
        Player.Animator.FirstState = IsWon ? Cheer : Idle;
        Player.Dress(HeroLook.OfPlayer, worn, weapon, Player.Animator.FirstState);
    }

    public void FrameUpdate()
    {
        float before = time;
        time += Time.UnscaledDelta;
        // True just in the frame that crosses the mark, for example from 4.99 to 5.01, so the
        // cheer is not restarted every frame.
        if (before < CheerEvery && time >= CheerEvery) People[turn].Animator.CrossFade(Cheer, 0.15f);
        if (time < CheerEvery + CheerSeconds) return;
        // At 6.7 seconds the figure goes back to idle and the next one's turn begins at zero. With
        // two people the turns run 0, 1, 0, so each cheers about every 13.4 seconds.
        People[turn].Animator.CrossFade(Idle, 0.2f);
        turn = (turn + 1) % People.Length;
        time = 0;
    }

    /// <summary>
    /// The clock starts at 3.5, so the first cheer comes after 1.5 seconds. Dressing the player
    /// here picks up gear changed while the scene was hidden.
    /// </summary>
    protected override void OnEnable()
    {
        (time, turn) = (CheerEvery - 1.5f, 0);
        foreach (FigurePlace place in People) place.Animator.Play(Idle);
        DressPlayer();
    }

    /// <summary>Before the three days: a window as high as the page.</summary>
    public static ArenaStands Waiting(SceneObject parent)
    {
        SceneObject scene = parent.LandWindow("stands", Land, 24, 246, 1032, 1466, 1010, 1.35f, 220, around: UIArena.Ground);
        // The ground line; props and figures are set relative to it, so changing it moves the
        // whole group.
        const float foot = 1186;
        Windsock(scene, 166, foot - 96, 440, false);
        Windsock(scene, 866, foot - 96, 440, true);
        Bale(scene, 238, foot + 26, 190);
        Bale(scene, 810, foot + 26, 190);
        Bale(scene, 576, foot + 30, 230);
        FigurePlace girl = Person(scene, "girl", 226, foot - 120, 360), boy = Person(scene, "boy", 818, foot - 120, 360, isMirrored: true);
        FigurePlace leaf = Person(scene, "leaf", 604, foot - 156, 220), player = Person(scene, "player", 376, foot + 160, 470);
        Person(scene, "fire", 752, foot + 164, 220, isMirrored: true).Show("pet_fire_uncommon");
        girl.Dress(HeroLook.FemaleDrawing, ["battle_gear_helmet_0002", "battle_gear_armor_0002"], colors: Colors(skin: 5, hair: 3, clothes: 6));
        boy.Dress(HeroLook.Drawing, ["battle_gear_helmet_0003", "battle_gear_armor_0003"], colors: Colors(skin: 1, hair: 1, clothes: 7));
        leaf.Show("pet_leaf_common");
        // The two pets are left out of People, so they neither cheer nor sit down with the others.
        return scene.Add(new ArenaStands { People = [girl, boy], Player = player });
    }

    private static string Colors(int skin, int hair, int clothes) =>
        HeroLook.ColorsOf(new UserAvatarDynamicData { skinColorIndex = skin, hairColorIndex = hair, clothesColorIndex = clothes });

    /// <summary>After the three days: the player with what he has won.</summary>
    public static ArenaStands Celebrating(SceneObject parent)
    {
        SceneObject scene = parent.LandWindow("stands", Land, 24, 246, 1032, 720, 470, 1, 220, around: UIArena.Ground);
        const float foot = 600;
        scene.Rays(516, foot - 200, 640, 0.4f, 14);
        Windsock(scene, 96, foot - 60, 290, false);
        Windsock(scene, 936, foot - 60, 290, true);
        FigurePlace player = Person(scene, "player", 476, foot + 40, 420);
        Image trophy = scene.Icon("trophy", "icon_item_point_trophy", 616, foot - 262, 190);
        // Swings between -20 and -8 degrees.
        trophy.Object.Add(new Swaying { Degrees = 6, Seconds = 2.4f, Rest = -14 });
        FigurePlace leaf = Person(scene, "leaf", 246, foot + 40, 190), fire = Person(scene, "fire", 806, foot + 46, 180, isMirrored: true);
        leaf.Show("pet_leaf_common");
        fire.Show("pet_fire_uncommon");
        // IsWon is set by the initializer before Add attaches the component, so the first
        // DressPlayer already leaves the weapon out.
        return scene.Add(new ArenaStands { People = [leaf, fire], Player = player, IsWon = true });
    }

    private static FigurePlace Person(SceneObject scene, string name, float x, float foot, float height, bool isMirrored = false)
    {
        FigurePlace place = scene.FigurePlace(name, x, foot, 2000, height, 10);
        if (isMirrored) place.Transform.LocalScale = new Vector2(-1, 1);
        return place;
    }

    /// <summary>
    /// The icon is placed by its centre: a bale with its foot at 1212 and a height of 190 is
    /// centred at 1117.
    /// </summary>
    private static void Bale(SceneObject scene, float x, float foot, float height) => scene.Icon("bale", "land/hay_hills/prop_bale", x, foot - height / 2, height);

    private static void Windsock(SceneObject scene, float x, float foot, float height, bool isMirrored)
    {
        Image sock = scene.Icon("windsock", "land/kite_cliffs/prop_windsock", x, foot - height / 2, height);
        if (isMirrored) sock.Transform.LocalScale = new Vector2(-1, 1);
        // It turns about its foot.
        sock.Rect.Pivot = new Vector2(0.5f, 0);
        // Moving the pivot from the centre to the foot would shift the picture up by half its
        // height; this takes the shift back.
        sock.Rect.AnchoredPosition -= new Vector2(0, height / 2);
        sock.Object.Add(new Swaying { Degrees = 1.2f, Seconds = 3.1f });
    }
}

/// <summary>Turns its object a little to and fro, also in a pause.</summary>
internal sealed class Swaying : Component, IFrameUpdate
{
    private float time;

    public required float Degrees { get; init; }

    public required float Seconds { get; init; }

    /// <summary>Degrees about which it turns.</summary>
    public float Rest { get; init; }

    public void FrameUpdate()
    {
        // A share of one full swing, kept below 1 so that it does not grow and lose precision. At
        // 0.25 the sine is 1 and the angle is Rest + Degrees.
        time = (time + Time.UnscaledDelta / Seconds) % 1;
        Transform.LocalRotation = Rest + Degrees * MathF.Sin(time * MathF.Tau);
    }
}
