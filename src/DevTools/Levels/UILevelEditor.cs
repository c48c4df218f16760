/*
 * Connects the controls of the editor's page to LevelEditorSystem, which holds the current level
 * and does the selecting, saving and closing. Init has to run first: it stores the owner, binds
 * buttons by name and fills the labels; without an owner, Close and OnSave do nothing.
 * SetSaveDirty keeps the flag, the lock and the save button in step, so isSaveDirty should not be
 * set elsewhere.
 */
using System.Globalization;
using HammerHatch.Battle;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>The page over the level editor's land: which level it is, a list of all, and the way out. Between its bars it lets touches through.</summary>
public sealed class UILevelEditor : Page
{
    public static readonly string[] CloseButtonNames = ["btn_close", "Button_Close", "close"];
    public static readonly string[] SaveButtonNames = ["btn_save", "Button_Save", "save"];

    private bool isSaveDirty;
    private LevelEditorSystem? owner;

    public override PageLook Look { get; } = new(Header: "", Footer: false, OverHeader: true);

    public required PopupLevelEditorSelector levelEditorSelector { get; init; }

    public required Label levelIndex { get; init; }

    public required Label textTheme { get; init; }

    /// <summary>Lies on the save button while there is nothing to save.</summary>
    public required SceneObject objSaveLock { get; init; }

    public void Init(LevelEditorSystem system)
    {
        owner = system;
        // The search also reaches the hidden level list. Its close button has a name of its own,
        // or it would close the whole editor.
        foreach (Button button in Object.FindAll<Button>(includeInactive: true))
        {
            if (CloseButtonNames.Contains(button.Object.Name)) Bind(button, Close);
            if (SaveButtonNames.Contains(button.Object.Name)) Bind(button, OnSave);
        }
        RefreshLevelInfo(system.CurrentLevelData);
        SetSaveDirty(false);
        Open();

        static void Bind(Button button, Action clicked)
        {
            // Removing the handler first keeps a second Init from binding it twice; delegates for
            // the same method and target count as equal.
            button.Clicked -= clicked;
            button.Clicked += clicked;
        }
    }

    public void Open()
    {
        Object.Active = true;
        Object.MoveToFront();
    }

    public void Close() => owner?.Close();

    /// <summary>Escape closes the list first.</summary>
    public override void OnBack()
    {
        if (levelEditorSelector.Object.Active) levelEditorSelector.Close();
        else Close();
    }

    public void RefreshLevelInfo(LevelData? level)
    {
        if (level == null)
        {
            levelIndex.Tell("关卡：未选择");
            textTheme.Tell("主题：-");
            SetSaveDirty(false);
            return;
        }
        // Index 4 in chapter 1 with level ID 5 reads "关卡：5  (1-5)".
        levelIndex.Tell(string.Create(CultureInfo.InvariantCulture, $"关卡：{level.levelIndex + 1}  ({level.chapterID}-{level.levelID})"));
        // The owner is asked without being told the level, so it must already have moved on to
        // this one.
        textTheme.Tell("主题：" + owner?.GetThemeDisplayName());
    }

    public void OnOpenLevelEditorSelector() => levelEditorSelector.Open(owner?.Levels, owner?.CurrentLevelData, OnSelectLevel);

    public void OnSelectLevel(LevelData level)
    {
        owner?.SelectLevel(level);
        SetSaveDirty(false);
    }

    public void OnSave()
    {
        // When SaveTerrain doesn't return true, the page stays dirty and the button usable, so
        // saving can be tried again.
        if (isSaveDirty && owner?.SaveTerrain() == true) SetSaveDirty(false);
    }

    public void SetSaveDirty(bool dirty)
    {
        isSaveDirty = dirty;
        objSaveLock.Active = !dirty;
        objSaveLock.Parent!.Get<Button>()!.Interactable = dirty;
    }

    protected override void OnDestroy() => owner?.NotifyClosed(this);
}
