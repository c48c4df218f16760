/*
 * Builds the page of tunes: the sheet with the hero and three places, the list of learned tunes,
 * two buttons and the summon hub. Build only lays things out and hands the parts that change to
 * GrowSpellView, whose Refresh fills them. The red dots are attached under the same names that
 * GrowSpellSystem marks, so both sides must change together.
 */
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;
using HammerHatch.Gear;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Spells;

public sealed partial class GrowSpellView
{
    internal static GrowSpellView Build(SceneObject pages)
    {
        // The button callbacks below capture this variable, not its value. It is set in the last
        // statement, before any click can reach them.
        GrowSpellView? page = null;
        SceneObject root = pages.Layer("tunes");
        root.Card("card", 24, PracticeFrame.CardTop, 1032, 1196);

        // The sheet: the hero hums at the left, his tunes stand on the lines.
        SceneObject sheet = root.Plate("sheet", "plate_dark", 44, 240, 992, 316).Object;
        sheet.Icon("lines", "staff_lines", 496, 154, 236);
        // The window begins 50 above the sheet and ends at 302 of its 316, so the hero may rise
        // over the upper edge. He is placed at 384 in a window 352 high, and the mask cuts off
        // what hangs below.
        SceneObject window = sheet.Box("hero_window", 0, -50, 992, 352);
        window.Add(new RectMask());
        PuppetView hero = window.HeroPlace("hero", 152, 384, 0.56f);
        hero.Object.Get<Animator>()!.FirstState = "Listen";
        RisingNote.AddTo(sheet, 308, 128, 66, 0);
        RisingNote.AddTo(sheet, 272, 186, 44, 0.5f);
        // The order counts: Refresh gives Lines[i] the state of equip slot i. Passing a delay also
        // makes a place clickable and gives it a condition label; 0.2 of a 2.4 second round lets
        // the second bob 0.48 seconds after the first.
        GrowSpellEquipSlotView[] lines = [GrowSpellEquipSlotView.AddTo(sheet, "line_1", 436, 136, 176, 0), GrowSpellEquipSlotView.AddTo(sheet, "line_2", 646, 164, 176, 0.2f), GrowSpellEquipSlotView.AddTo(sheet, "line_3", 858, 130, 176, 0.4f)];

        ListView<GrowSpellEntry, GrowSpellSlotView> tunes = root.ListView<GrowSpellEntry, GrowSpellSlotView>("list", 32, 566, 1016, 712,
            new ListGrid(5, GrowSpellSlotView.Width, GrowSpellSlotView.Height, 0, 0, new Box(10, 14, 0, 50)), GrowSpellSlotView.Build, (slot, entry) => slot.Bind(entry), Open, "stats:no_spells");
        root.ListShade(32, 1278, 1016, isCardFoot: false);

        Button all = root.Button("btn_level_up_all", ButtonLook.Secondary, "spell:improve_all", 48, 1288, 484, 104, () => page!.OnButtonUpgradeAll(), icon: "icon_glyph_up");
        Button best = root.Button("btn_auto_equip", ButtonLook.Secondary, "spell:pick_best", 548, 1288, 484, 104, () => page!.OnButtonAutoEquip(), icon: "icon_glyph_star");
        all.Object.RedDot("red_dot_grow_spell_level_up", 468, 10);
        best.Object.RedDot("red_dot_grow_spell_auto_equip", 468, 10);
        SceneObject closed = all.Object.Lock(462, 14, 56).Object;

        UISharedHubSummon hub = root.SummonHub("hub_summon", new Box(48, 1488, 748, 1540), new Vector2(980, 1482), dark: true, new SummonButton(GrowSpellSystem.SummonX5Count, "spell:learn_five", new Box(24, 1572, 1056, 1700)));
        Label sheets = root.Held("held", "icon_item_token_spell", 838, 1514, 150);
        hub.Object.At("summon")!.RedDot("red_dot_grow_spell_summon", 1040, 1584, 46);
        return page = root.Add(new GrowSpellView { Hero = hero, Lines = lines, Tunes = tunes, UpgradeAllLock = closed, SummonHub = hub, Sheets = sheets, RewardView = RewardSpellViewSlot.Template });
    }
}
