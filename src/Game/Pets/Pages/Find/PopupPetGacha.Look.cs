/*
 * Builds the popup in which the player searches for eggs: a scene with the listening hero and an
 * egg for each supported element, and below it the summon hub and the line about the next rarity.
 * The eggs go to EggCups in the order of the supported elements, which its choice of the drawn egg
 * relies on. The chances overlay is built into the same root and starts hidden.
 */
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Gear;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

public sealed partial class PopupPetGacha
{
    private const string Land = "fern_hollow", Searching = "Listen";

    private const float EggHeight = 196, EggFoot = 596;

    internal static SceneObject Build()
    {
        PopupPetGacha? popup = null;
        PopupFrame frame = FrameKit.Popup(GrowPetSystem.PopupGrowPetGachaName, "pet:find_eggs", PopupSize.Medium, 1200);
        SceneObject panel = frame.Panel, scene = panel.LandWindow("picture", Land, 40, 33, 856, 697, 260, 1, 60);
        scene.Prop(Land, "fern", 56, 366, 190);
        scene.Prop(Land, "lamp", 806, 370, 250);
        PuppetView hero = scene.HeroPlace("hero", 428, 424, 0.62f);
        hero.Object.Get<Animator>()!.FirstState = Searching;
        // Centres lie 212 apart: 110, 322, 534 and 746 for the first four.
        RectTransform[] eggs = [.. EggCategoryUtility.SupportedElements.Select((element, i) => Egg(scene, element, 110 + i * 212, () => popup!.ShowGachaInfo(element)))];

        UISharedHubSummon hub = panel.SummonHub("summon", new Box(68, 818, 728, 870), new(816, 812), dark: false, new SummonButton(1, "pet:find_one", new Box(228, 1020, 708, 1148)));
        Label outlook = panel.Note("outlook", Words.Plain(), 468, 950, 800, 30, KitColors.Quiet, TextAlign.Center);
        return (popup = frame.Root.Add(new PopupPetGacha { summonHub = hub, Searcher = hero, Outlook = outlook, Cups = scene.Add(new EggCups { Eggs = eggs }), gachaInfo = PopupPetGachaInfo.Build(frame.Root) })).Object;
    }

    /// <summary>An egg with its element below it; a tap shows who may be inside.</summary>
    private static RectTransform Egg(SceneObject scene, UnitElement element, float x, Action clicked)
    {
        string id = EggCategoryUtility.GetElementId(element);
        // Two boxes at the same spot: the body is what the shuffle moves, while shadow, plate and
        // tap area stay where they are.
        SceneObject body = scene.Box("egg_" + id, x - 90, EggFoot - EggHeight, 180, EggHeight), place = scene.Box("btn_egg_" + id, x - 90, EggFoot - EggHeight, 180, EggHeight + 84);
        place.Add(new Image { Color = Rgba.Clear });
        place.Icon("shadow", "ground_shadow", 90, EggHeight, 30);
        // Takes the body's index so that the shadow is drawn behind the egg, although this box was
        // made after it.
        place.SiblingIndex = body.SiblingIndex;
        body.FigurePlace("figure", 90, EggHeight, 180, EggHeight, 1.1f).Show("egg_epic", id);
        Image plate = place.Plate("plate", "currency_hub", 18, EggHeight + 10, 144, 70, 0);
        // The plate lies over the tap area and would otherwise take the touches meant for the
        // button.
        plate.CatchesTouches = false;
        plate.Object.Icon("element", PetKit.IconOf(element), 44, 33, 56);
        plate.Object.Icon("info", "icon_glyph_info", 104, 33, 44);
        place.MakeButton().Clicked += clicked;
        return body.Rect;
    }
}
