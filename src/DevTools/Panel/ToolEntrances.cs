using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>What the panel's group "Scenes" opens. The panel is closed first.</summary>
internal static class ToolEntrances
{
    /// <summary>Opens the level editor, from here and from the lobby.</summary>
    public static readonly Action LevelEditor = static () => LevelEditorSystem.Instance.Open();

    /// <summary>In the order of the buttons; one without a way in is locked.</summary>
    public static readonly (string Name, string Text, Action? Open)[] All =
    [
        ("btn_gear_editor", "Gear editor", static () => ToolScenes.EnterAsync(GearEditorScene.Name).Forget()),
        ("btn_level_editor", "Level editor", LevelEditor),
        ("btn_chest_editor", "Chest editor", static () => UIScreen.Open(UIChestEditor.PageName)),
        ("btn_weapon_demo", "Weapon demo", static () => ToolScenes.EnterAsync(BattleDemoScene.Name).Forget()),
        ("btn_colours", "Colours", PickColour),
    ];

    /// <summary>The choice can be pasted wherever it is needed.</summary>
    private static void PickColour() => InGameColorPicker.Open(DebuiggerSystem.Instance.Object, ToolColors.Blue, confirm: static color =>
    {
        string text = InGameColorPicker.ToHex(color);
        Device.CopyText(text);
        ToastManager.Instance.Show(text + " copied");
    });
}
