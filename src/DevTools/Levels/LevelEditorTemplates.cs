/*
 * Assembles the level editor's page as a tree of scene objects: a top bar with two labels, a foot
 * with two buttons, and a hidden sheet that lists the levels. Page builds the outer parts and
 * hands labels, lock and selector to UILevelEditor; Selector builds the sheet, and Row one line of
 * its list. Several handlers are made before the component they call exists, so they capture a
 * local variable that is filled at the end of the building.
 */
using HammerHatch.Battle;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>Builds the level editor's page.</summary>
internal static class LevelEditorTemplates
{
    private const float SheetTop = 628, SheetHeight = 1920 - SheetTop, RowHeight = 64;

    public static void AddTo(TemplateShelf shelf) => shelf.Add(LevelEditorSystem.PageName, Page);

    private static SceneObject Page()
    {
        SceneObject root = FrameKit.Screen(LevelEditorSystem.PageName);
        ToolBar bar = root.ToolBar("", static () => { });
        bar.Object.Get<Image>()!.Color = ToolColors.Plate.WithAlpha(0.95f);
        Label level = bar.Object.ToolWord("level", "", 28, 44, 430, 32), theme = bar.Object.ToolWord("theme", "", 470, 44, 500, 30, ToolColors.Quiet);

        UILevelEditor? page = null;
        SceneObject foot = root.ToolFoot();
        foot.ToolButton("btn_levels", "Levels", 24, 24, 510, () => page!.OnOpenLevelEditorSelector(), height: 100, size: 32);
        // Gets no handler here: UILevelEditor.Init finds the button by its name and binds it.
        Button save = foot.ToolButton("btn_save", "Save", 546, 24, 510, height: 100, size: 32, glyph: "icon_glyph_lock");
        SceneObject locked = save.Object.At("icon")!;
        // SetSaveDirty reaches the save button as the parent of this object, so the icon must stay
        // directly under it.
        locked.Name = "lock";
        page = root.Add(new UILevelEditor { levelEditorSelector = Selector(root), levelIndex = level, textTheme = theme, objSaveLock = locked });
        return root;
    }

    private static PopupLevelEditorSelector Selector(SceneObject page)
    {
        SceneObject sheet = page.Area("levels", 0, SheetTop, 1080, SheetHeight, ToolColors.Ground).Object;
        sheet.Active = false;
        PopupLevelEditorSelector? list = null;
        ToolBar bar = sheet.ToolBar("Levels", () => list!.Close());
        // What is called "btn_close" closes the editor.
        bar.Close.Object.Name = "btn_close_levels";
        // The order of the tabs is fixed: PopupLevelEditorSelector.Show chooses 0 for the campaign
        // and 1 for dungeons.
        ToolTabs tabs = sheet.ToolTabs(0, ToolFrames.BarHeight, 1080, tab =>
        {
            if (tab == 0) list!.OnTabCampaignLevel();
            else list!.OnTabDungeonLevel();
        }, ("campaign", "Campaign"), ("dungeons", "Dungeons"));
        const float top = ToolFrames.BarHeight + ToolFrames.TabHeight;
        var grid = new ListGrid(1, 1008, RowHeight, 0, 0, new Box(24, 8, 0, 8));
        var rows = sheet.ToolList<LevelData, PopupLevelEditorSelectorSlot>("rows", 0, top, 1072, SheetHeight - top, grid,
            Row, (row, level) => row.Show(level, list!.IsShown(level)), level => list!.OnSelectLevel(level));
        return list = sheet.Add(new PopupLevelEditorSelector { slots = rows, Tabs = tabs, Count = bar.State });
    }

    private static PopupLevelEditorSelectorSlot Row(SceneObject cell)
    {
        SceneObject row = cell.Area("row", 0, 0, 1008, RowHeight, Rgba.Clear).Object;
        row.Add(new Button());
        SceneObject mark = row.ToolPlate("mark", 0, 2, 1008, RowHeight - 6, ToolColors.Face, 8).Object;
        row.Area("line", 0, RowHeight - 2, 1008, 2, ToolColors.Line).CatchesTouches = false;
        return row.Add(new PopupLevelEditorSelectorSlot
        {
            textIndex = row.ToolCode("text_index", "", 80, 31, 80, align: TextAlign.Right),
            textDisplayName = row.ToolWord("text_display_name", "", 112, 31, 880),
            Mark = mark,
        });
    }
}
