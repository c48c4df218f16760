using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

/// <summary>What the pages of the nest share. Places are pixels from the parent's upper left corner.</summary>
internal static class PetKit
{
    /// <summary>Where pets are at home.</summary>
    public const string Land = "hay_hills";

    /// <summary>Name of the drawing of a kind of pet.</summary>
    public static string DrawingOf(BattlePetData pet) => Figure.Find(KitArt.Library, pet.unitData!.unitName)?.File ?? "";

    /// <summary>The drawing of an egg; it has a colour set for each element.</summary>
    public static string ShellOf(EggData egg) => "egg_" + EggCategoryUtility.GetRarityId(egg.rarity);

    public static string ColorsOf(EggData egg) => EggCategoryUtility.GetElementId(egg.element);

    public static string IconOf(UnitElement element) => "icon_element_" + EggCategoryUtility.GetElementId(element);

    /// <summary>Colour of a rarity.</summary>
    public static Rgba ColorOf(Rarity rarity) => GameConfig.main?.colorSheet?.GetRarityColor(rarity) ?? Rgba.White;

    /// <summary>A thing that stands on the ground of a window.</summary>
    public static void Prop(this SceneObject scene, string land, string name, float x, float foot, float height) =>
        scene.Icon(name, $"land/{land}/prop_{name}", x, foot - height / 2, height);

    /// <summary>Lets the middle of a name read as an egg: "Rare egg".</summary>
    public static string NameOf(EggData egg) => LocalForm.Sentence("pet:egg.title", LocalizationResolver.GetLocalization(RarityUtility.GetDisplayKey(egg.rarity)));

    /// <summary>Light of a window behind an egg of an element.</summary>
    public static Rgba LightOf(UnitElement element) => Rgba.Hex(element switch
    {
        UnitElement.Leaf => "BFE9A0",
        UnitElement.Water => "B4E2FF",
        UnitElement.Fire => "FFD9A0",
        _ => "DCD0FF",
    });

    /// <summary>An icon and a number side by side on parchment, centred together.</summary>
    public static Label BigNumber(this SceneObject parent, string name, string icon, float x, float y, float width, float size)
    {
        SceneObject box = parent.Box(name, x - width / 2, y - size, width, size * 2);
        Image sign = box.Icon("icon", icon, 0, size, size * 1.2f);
        Label number = box.Note("text", Words.Plain(), width / 2, size, width, size, align: TextAlign.Center);
        box.Add(new IconWord { Icon = sign, Word = number, Gap = 12, Margin = 0 });
        return number;
    }
}
