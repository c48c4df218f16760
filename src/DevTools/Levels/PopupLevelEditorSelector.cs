/*
 * Runs the list from which a level is chosen. Open stores the levels, the marked level and the
 * callback, then goes to the tab of the marked level; choosing a row passes its level to the
 * callback and closes the list. Show serves both tabs and fills the rows from what Open stored.
 * PopupLevelEditorSelectorSlot writes a single row.
 */
using System.Globalization;
using HammerHatch.Battle;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>The list of all levels, in two tabs. It opens at the level that is shown.</summary>
public sealed class PopupLevelEditorSelector : Component
{
    private LevelEditorLevels? levels;
    private LevelData? shown;
    private Action<LevelData>? onSelectLevel;

    public required ListView<LevelData, PopupLevelEditorSelectorSlot> slots { get; init; }

    public required ToolTabs Tabs { get; init; }

    /// <summary>Says how many there are.</summary>
    public required Label Count { get; init; }

    public LevelType currentLevelType { get; private set; } = LevelType.Campaign;

    /// <param name="known">What can be chosen.</param>
    /// <param name="present">The level that is marked.</param>
    /// <param name="selected">Called with the choice.</param>
    public void Open(LevelEditorLevels? known, LevelData? present, Action<LevelData> selected)
    {
        (levels, shown, onSelectLevel) = (known, present, selected);
        Object.Active = true;
        // Comes after the sheet is made active and before the rows are filled and scrolled, so
        // that both work on a current layout.
        Layout.UpdateAllNow();
        // Without a present level the campaign tab opens.
        if (present?.levelType == LevelType.Dungeon) OnTabDungeonLevel();
        else OnTabCampaignLevel();
    }

    public void Close() => Object.Active = false;

    public void OnTabCampaignLevel() => Show(LevelType.Campaign);

    public void OnTabDungeonLevel() => Show(LevelType.Dungeon);

    public void OnSelectLevel(LevelData level)
    {
        onSelectLevel?.Invoke(level);
        Close();
    }

    /// <summary>
    /// Compares names, not references, so the level is found even if the list holds another
    /// instance of it.
    /// </summary>
    internal bool IsShown(LevelData level) => level.levelName == shown?.levelName;

    /// <summary>
    /// Missing levels give an empty list, which Show counts as 0.
    /// </summary>
    private IReadOnlyList<LevelData> GetCurrentLevels() => (currentLevelType == LevelType.Dungeon ? levels?.Dungeons : levels?.Campaign) ?? [];

    private void Show(LevelType type)
    {
        currentLevelType = type;
        Tabs.Choose(type == LevelType.Dungeon ? 1 : 0);
        IReadOnlyList<LevelData> current = GetCurrentLevels();
        Count.Tell(current.Count.ToString(CultureInfo.InvariantCulture));
        slots.Fill(current, comeIn: true);
        // Gives -1 when the shown level belongs to the other tab; the list is then not scrolled to
        // a row.
        int present = current.ToList().FindIndex(IsShown);
        if (present >= 0) slots.ScrollTo(present);
    }
}

/// <summary>One line of the list.</summary>
public sealed class PopupLevelEditorSelectorSlot : Component
{
    public required Label textIndex { get; init; }

    public required Label textDisplayName { get; init; }

    /// <summary>Lies under the level that is shown.</summary>
    public required SceneObject Mark { get; init; }

    public void Show(LevelData level, bool isShown)
    {
        // The index counts from 0, the text from 1.
        int number = level.levelIndex + 1;
        textIndex.Tell(number.ToString(CultureInfo.InvariantCulture));
        textIndex.Color = isShown ? ToolColors.Text : ToolColors.Quiet;
        textDisplayName.Tell(GetDisplayName(level, number));
        Mark.Active = isShown;
    }

    private static string GetDisplayName(LevelData level, int number)
    {
        // Index 4 with the name "Forest" gives "第 5 关  Forest"; with an empty name only "第 5 关" is
        // left.
        string name = string.Create(CultureInfo.InvariantCulture, $"第 {number} 关");
        return level.levelName.Length == 0 ? name : name + "  " + level.levelName;
    }
}
