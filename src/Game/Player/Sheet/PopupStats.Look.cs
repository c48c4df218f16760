/*
 * Lays out the stats popup and fits its height to its content. Build makes the parts once, at
 * fixed places, and hands them to the PopupStats component through its required properties; the
 * tiles and labels get their real values only when the popup opens. The order of the arrays made
 * here matters, since they are later filled by index. Refresh ends with FitPanel, which shortens
 * the panel when there are few rows of affixes.
 */
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;
using HammerHatch.Gear;
using HammerHatch.Pets;
using HammerHatch.Spells;
using HammerHatch.Ui;

namespace HammerHatch.Player;

public sealed partial class PopupStats
{
    private const string Land = "hay_hills";
    private const int MostRows = 3;
    /// <summary>
    /// RowStep is a cell's height of 92 plus the gap of 16 given to the ListGrid in Build, so these
    /// numbers have to change together.
    /// </summary>
    private const float Height = 1500, RowStep = 108, AffixTop = 790, FamilyTop = 1146;

    /// <summary>The sheet's parchment, and the window with the family at its foot.</summary>
    public required (RectTransform Panel, RectTransform Family) Frame { get; init; }

    /// <summary>Few values need less of it.</summary>
    private void FitPanel(int rows)
    {
        // Two rows spare 108 and one row 216. No rows count as one, which leaves room for the text
        // of the empty list, and more than three get no more room than three.
        float spare = (MostRows - Math.Clamp(rows, 1, MostRows)) * RowStep, width = (float)PopupSize.Large;
        // The middle stays at 930: the full sheet begins at 180, one of 1284 at 288.
        Frame.Panel.Place(540 - width / 2, 930 - (Height - spare) / 2, width, Height - spare);
        Frame.Family.Place(60, FamilyTop - spare, 912, 282);
        Affixes.Rect.Place(60, AffixTop, 912, MostRows * RowStep + 6 - spare);
    }

    internal static SceneObject Build()
    {
        PopupFrame frame = FrameKit.Popup(PopupStatsControl.PopupName, "stats:title", PopupSize.Large, Height);
        SceneObject panel = frame.Panel;
        AvatarViewSlot face = panel.Avatar("face", 60, 80, 236);
        face.dynamicAvatarSlot!.Enliven();
        Label name = panel.Note("name", Words.Plain(), 336, 134, 560, 54);
        panel.Icon("power_icon", "icon_feature_lobby", 374, 228, 80);
        Label power = panel.Note("power", Words.Plain(), 428, 228, 480, 70);

        Label damage = Value("damage", "icon_attribute_damage", 60), health = Value("health", "icon_attribute_health", 524);
        panel.QuietHead("pets", "stats:pets", 60, 512, 440);
        panel.QuietHead("spells", "stats:spells", 524, 512, 448);
        GrowPetSlotView[] pets = [.. Enumerable.Range(0, 3).Select(i => GrowPetSlotView.Build(panel.Box("pet", 60 + i * 148, 552, 136, 136), 136))];
        GrowSpellEquipSlotView[] spells = [.. Enumerable.Range(0, 3).Select(i => GrowSpellEquipSlotView.AddTo(panel, "spell", 600 + i * 148, 616, 132))];
        SceneObject noSpells = panel.Paragraph("no_spells", "stats:no_spells", 524, 566, 448, 110, 32, KitColors.Quiet, stand: TextStand.Middle).Object;

        panel.QuietHead("affixes", "stats:affixes", 60, 754, 912);
        ListView<PopupStatsAffixItem, ValueTile> affixes = panel.ListView<PopupStatsAffixItem, ValueTile>("affix_list", 60, AffixTop, 912, MostRows * RowStep + 6,
            new ListGrid(2, 448, 92, 16, 16, new Box(0, 6, 0, 6)), cell => cell.ValueTile("affix", "icon_attribute_damage", 0, 0), ShowAffix, empty: "stats:no_affixes");

        SceneObject scene = panel.LandWindow("family", Land, 60, FamilyTop, 912, 282, 190, 0.7f);
        scene.Icon("sunflower", $"land/{Land}/prop_sunflower", 84, 130, 210);
        scene.Icon("skep", $"land/{Land}/prop_skep", 818, 156, 160);
        // The hero has to come first, because ShowFamily gives him index 0 and pet i - 1 index i.
        // The first pet stands left of him, the second right, the third at the far left.
        PuppetView[] family = [scene.HeroPlace("hero", 456, 262, 0.42f), Friend(260), Friend(652), Friend(164)];
        // The family's rect is found by the name given to LandWindow above, so both strings must
        // stay the same.
        frame.Root.Add(new PopupStats
        {
            Profile = panel.Add(new AvatarViewHubNamePower { avatarViewSlot = face, textName = name, textPower = power }),
            Damage = damage, Health = health, Pets = pets, Spells = spells, NoSpells = noSpells, Affixes = affixes, Family = family, Frame = (panel.Rect, panel.At("family")!.Rect),
        });
        return frame.Root;

        Label Value(string value, string icon, float x)
        {
            SceneObject tile = panel.Tile(value, x, 344, 448, 116).Object;
            tile.Icon("icon", icon, 78, 58, 78);
            return tile.Note("text", Words.Plain(), 146, 58, 280, 54);
        }

        PuppetView Friend(float x)
        {
            SceneObject place = scene.Box("pet", x, 264, 0, 0);
            // Unscaled, so that the pets keep moving while the game's time stands still.
            place.Add(new Animator { Clock = AnimatorClock.Unscaled });
            return place.Add(new PuppetView { Unit = 0.42f, CatchesTouches = false });
        }
    }
}
