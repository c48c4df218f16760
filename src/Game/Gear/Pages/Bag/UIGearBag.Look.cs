/*
 * Builds the bag's page and hands the parts that change to UIGearBag as one UIGearBagParts. The
 * page component is added last, because it needs the finished parts; the handlers made before that
 * capture a local which is set by the time they run. Later, SetListHeight switches the card, list
 * and shade between a tall form and a short one that makes room for the chosen piece.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

public sealed partial class UIGearBag
{
    /// <summary>
    /// The order is that of the tabs, and an index means the same in both: tab 2 gives Types[2],
    /// Helmet, and Refresh finds the tab again from the type. Null stands for no filter.
    /// </summary>
    private static readonly (BattleGearType? Type, string Icon)[] Types =
    [
        (null, ""), (BattleGearType.Weapon, "icon_battle_gear_weapon_b_0001"), (BattleGearType.Helmet, "icon_battle_gear_helmet_0001"),
        (BattleGearType.Armor, "icon_battle_gear_armor_0001"), (BattleGearType.Ring, "icon_battle_gear_ring_0001"), (BattleGearType.Necklace, "icon_battle_gear_necklace_0001"),
    ];

    public static SceneObject Build()
    {
        UIGearBag? page = null;
        SceneObject root = FrameKit.FullPage("ui_" + PageName);
        root.Ribbon("gear:bag", 540, 112);
        SceneObject pill = root.Plate("places", "currency_hub", 826, 156, 230, 60, 0.84f).Object;
        pill.Icon("icon", "icon_feature_bag", 24, 28, 66);
        Label places = pill.Title("text", Words.Plain(), 204, 29, 150, 30, align: TextAlign.Right);

        // Only the entry without a type gets a text key; the others get their icon and the type's
        // name in lower case as id.
        SubTabs tabs = root.SubTabs("tabs", 24, 240, 1032, tab => page!.OnTab(Types[tab].Type), [.. Types.Select(type => type.Type is { } gear
            ? new SubTab(gear.ToString().ToLowerInvariant(), null, type.Icon, "water")
            : new SubTab("all", "gear:all"))]);
        // The tall form's figures here and for the list and shade are repeated in SetListHeight,
        // which places them anew at each refresh, so a change must be made in both.
        Image card = root.Card("card", 24, 328, 1032, UIGearBagParts.Tall);
        // The first delegate builds an empty cell, the second fills it from an entry. Five cells
        // of 176 with gaps of 18 take 952 of the width of 1032.
        ListView<GearStorageEntry, GearStorageSlotView> list = root.ListView<GearStorageEntry, GearStorageSlotView>("list", 24, 340, 1032, UIGearBagParts.Tall - 12 - ListKit.CardFoot,
            new ListGrid(5, UIGearBagParts.Cell, UIGearBagParts.Cell, 18, 18, new Box(30, 26, 0, 30)), cell => GearStorageSlotView.Build(cell, UIGearBagParts.Cell), (cell, entry) => page!.ShowCell(cell, entry));
        Image shade = root.ListShade(32, 1728 - ListKit.CardFoot, 1016);
        SceneObject empty = root.Box("empty", 140, 700, 800, 400);
        empty.Sit("pet_fire_common", 400, 200, 0.9f);
        empty.Paragraph("text", "gear:bag_empty", 0, 230, 800, 120, 36, KitColors.Quiet, TextAlign.Center);
        list.Empty = empty;

        SceneObject chosen = root.Plate("chosen", "panel", 16, 1306, 1048, 424, 0.8f).Object;
        GearCell cell = chosen.GearCell("piece", 46, 48, UIGearBagParts.Cell);
        Label name = chosen.Note("name", Words.Plain(), 252, 72, 580, 40);
        chosen.Icon("icon", "icon_feature_lobby", 276, 134, 54);
        Label power = chosen.Note("power", Words.Plain(), 312, 135, 400, 44);
        Label remark = chosen.Paragraph("remark", Words.Plain(), 252, 176, 600, 76, 28, KitColors.Quiet);
        // The icon inside this button is looked up below by its name, "icon", to become KeepIcon.
        Button keep = chosen.Entrance("btn_keep", "icon_glyph_lock", "gear:keep_piece", 944, 114, 116, () => page!.OnButtonKeep(), 0.6f).Button;
        Button apart = chosen.Button("btn_take_apart", ButtonLook.Danger, "gear:take_apart", 46, 268, 456, 112, () => page!.OnButtonTakeApart());
        chosen.Button("btn_compare", ButtonLook.Secondary, "gear:compare", 526, 268, 474, 112, () => page!.OnButtonCompare());

        root.BackBar(() => page!.CloseUI());
        Button best = root.Button("btn_wear_best", ButtonLook.Secondary, "gear:wear_best", 196, 1772, 410, 120, () => page!.OnButtonWearBest());
        Button merge = root.Button("btn_merge", ButtonLook.Primary, "gear:merge", 622, 1772, 434, 120, () => page!.OnButtonMerge(), icon: "icon_glyph_merge");
        merge.Object.Add(new TutorialButtonTarget { buttonId = "btn_gear_merge" });
        SceneObject dot = merge.Object.RedDot(422, 6, 42).Object;

        page = root.Add(new UIGearBag
        {
            Parts = new UIGearBagParts
            {
                Places = places, Tabs = tabs, Card = card.Object.Rect, Shade = shade.Object.Rect, List = list, Chosen = chosen,
                ChosenCell = cell.Root.Add(new GearLoadoutSlotView
                {
                    objEquip = cell.Root, imgIcon = cell.Icon, rarityView = cell.Rarity, objEnhancement = cell.Badge, textEnhancement = cell.Level,
                }),
                Name = name, Power = power, Remark = remark, KeepIcon = keep.Object.At("icon")!.Get<Image>()!, TakeApart = apart, WearBest = best, MergeDot = dot,
            },
        });
        return root;
    }
}

/// <summary>What the bag's page fills.</summary>
public sealed class UIGearBagParts
{
    /// <summary>
    /// The card starts at 328, so Tall ends it at 1728 and Short at 1328, which is 22 below the top
    /// of the chosen panel at 1306.
    /// </summary>
    public const float Cell = 176, Tall = 1400, Short = 1000;

    public required Label Places { get; init; }
    public required SubTabs Tabs { get; init; }
    public required RectTransform Card { get; init; }
    public required RectTransform Shade { get; init; }
    public required ListView<GearStorageEntry, GearStorageSlotView> List { get; init; }
    public required SceneObject Chosen { get; init; }
    public required GearLoadoutSlotView ChosenCell { get; init; }
    public required Label Name { get; init; }
    public required Label Power { get; init; }
    public required Label Remark { get; init; }
    /// <summary>
    /// ShowChosen changes only its opacity to tell a kept piece from one that is not.
    /// </summary>
    public required Image KeepIcon { get; init; }
    public required Button TakeApart { get; init; }
    public required Button WearBest { get; init; }
    public required SceneObject MergeDot { get; init; }

    /// <summary>Makes room for the chosen piece below the list, or gives it back.</summary>
    public void SetListHeight(bool hasChosen)
    {
        // The tops stay at 328 and 340 and only the lower edges move. The shade is given by its
        // lower edge, hence its own height is taken off to get the top.
        float height = hasChosen ? Short : Tall;
        Card.Place(24, 328, 1032, height);
        // The list starts 12 below the card's top, so taking 12 and CardFoot off the height ends
        // it exactly CardFoot above the card's lower edge.
        List.Rect.Place(24, 340, 1032, height - 12 - ListKit.CardFoot);
        // The chosen piece covers the card's foot.
        Shade.Place(32, (hasChosen ? 1312 : 1728 - ListKit.CardFoot) - Shade.Size.Y, 1016, Shade.Size.Y);
    }
}
