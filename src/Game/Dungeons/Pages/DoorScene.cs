using HammerHatch.Engine.Drawing;
using HammerHatch.Ui;

namespace HammerHatch.Dungeons;

/// <summary>Somebody who keeps a door.</summary>
/// <param name="Height">Of his drawing, in pixels.</param>
internal readonly record struct DoorGuard(string Drawing, string Colors, float Height);

/// <summary>How a door looks: where its building stands, and who keeps it.</summary>
/// <param name="Light">Colour of the hour, over the land alone.</param>
/// <param name="Haze">Colour behind the words.</param>
/// <param name="Glow">Colour of the light inside.</param>
internal sealed record DoorScene(string Land, string Building, string Light, string Haze, string Glow, DoorGuard First, DoorGuard Second)
{
    public static readonly IReadOnlyDictionary<string, DoorScene> ByFeature = new Dictionary<string, DoorScene>(StringComparer.Ordinal)
    {
        [RushSystem.PetDungeonFeatureName] = new("hay_hills", "pic_errand_barn", "FFFFFF", "B8742E", "FFD66B",
            new("unit_003_common", "leaf", 170), new("unit_001_common", "leaf", 146)),
        [RushSystem.ForgeDungeonFeatureName] = new("mill_creek", "pic_errand_smithy", "CFDFFF", "2A52A8", "9ADCFF",
            new("unit_008_rare", "water", 190), new("unit_002_common", "water", 140)),
        [RushSystem.SkillDungeonFeatureName] = new("fern_hollow", "pic_errand_school", "E6D0FF", "582A94", "F2B8FF",
            new("unit_007_rare", "wind", 200), new("unit_001_common", "wind", 146)),
    };

    /// <summary>A window into the land, in the light of the door.</summary>
    public SceneObject Window(SceneObject parent, float x, float y, float width, float height, float ground, float shift, Rgba? around = null)
    {
        SceneObject scene = parent.LandWindow("window", Land, x, y, width, height, ground, 0.78f, shift, around: around);
        foreach (Image layer in scene.Parent!.FindAll<Image>()) layer.Color = Rgba.Hex(Light);
        return scene;
    }

    /// <summary>What has always lain before the barn.</summary>
    public void Straw(SceneObject scene, float x, float foot, float height)
    {
        if (Land == "hay_hills") scene.Icon("bale", "land/hay_hills/prop_bale", x, foot - height / 2, height);
    }

    /// <summary>The building, with light in its door. Its middle is at a place.</summary>
    public RectTransform Stand(SceneObject scene, float x, float y, float height)
    {
        Image building = scene.Icon("building", Building, x, y, height);
        Image light = building.Object.Glow(building.Rect.Size.X / 2, height * 0.74f, height * 0.24f);
        light.Color = Rgba.Hex(Glow);
        light.Object.Add(new Breathing { Light = light, Least = 0.1f, Most = 0.5f });
        return building.Rect;
    }

    /// <summary>Notes that rise from the horn of whoever keeps the school.</summary>
    public void Hum(SceneObject scene, float x, float y)
    {
        if (First.Colors != "wind") return;
        for (int i = 0; i < 3; i++) RisingNote.AddTo(scene, x + 34 * i, y, 50 - 8 * i, i / 3f);
    }

    /// <summary>Lets a guard breathe beside the door, his feet at a place.</summary>
    public static void Guard(SceneObject scene, DoorGuard guard, float x, float y)
    {
        FigurePlace place = scene.FigurePlace("guard", x, y, 400, guard.Height, 10);
        place.Show(guard.Drawing, guard.Colors);
        // He looks at the door.
        place.Transform.LocalScale = new Vector2(-1, 1);
    }
}
