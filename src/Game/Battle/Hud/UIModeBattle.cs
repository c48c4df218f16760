/*
 * Holds the battle's pages and shows one at a time by moving it between an active and an inactive
 * parent. Activate starts listening for the select and close events, and Deactivate stops and puts
 * the page away. Selecting must come before any event meant for the page itself, since the fight
 * page listens only while enabled.
 */
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>The frame of all pages that are seen in a battle; one of them shows.</summary>
public sealed class UIModeBattle : UIMode
{
    public const string Address = "ui_mode_battle";

    private readonly Listeners listeners = new();
    private SceneObject? selectedPage;

    public required SceneObject groupActive { get; init; }

    public required SceneObject groupInactive { get; init; }

    public override bool HasBars => false;

    public static SceneObject Build()
    {
        SceneObject root = FrameKit.Screen(Address), inactive = root.Layer("inactive"), active = root.Layer("active");
        inactive.Active = false;
        root.Add(new UIModeBattle { groupActive = active, groupInactive = inactive });
        return root;
    }

    public override void Activate()
    {
        Object.Active = true;
        groupInactive.Active = false;
        listeners.Add<UIModeBattleArgs>(EventNameModeBattle.EVENT_BATTLE_ON_SELECT_UI, Select);
        listeners.Add<UIModeBattleArgs>(EventNameModeBattle.EVENT_BATTLE_ON_CLOSE_UI, Close);
    }

    public override void Deactivate()
    {
        listeners.End();
        Close(null);
        Object.Active = false;
    }

    /// <summary>Pauses the fight.</summary>
    public override void OnBack() => selectedPage?.Get<UIModeBattleFight>()?.OnClickPause();

    protected override void OnDestroy() => listeners.End();

    private void Select(UIModeBattleArgs? args)
    {
        if (string.IsNullOrEmpty(args?.targetPage))
        {
            GLog.LogError("=== UIModeBattle: selected page args invalid ===");
            return;
        }
        // A target of "fight" becomes "ui_mode_battle_fight", the name under which the page is
        // searched.
        string name = Address + "_" + args.targetPage;
        Object.Active = true;
        // Choosing the shown page again leaves it in place, so it is not disabled and enabled
        // anew.
        if (selectedPage?.Name == name) return;
        Close(null);
        // Searches both groups, because a page may stand in the active one without having been
        // selected.
        selectedPage = groupActive.At(name) ?? groupInactive.At(name);
        if (selectedPage == null) GLog.LogError("=== UIModeBattle: selected page is null, page name = " + name);
        else selectedPage.SetParent(groupActive);
    }

    private void Close(UIModeBattleArgs? args)
    {
        // Under the inactive parent the page is hidden but kept, ready for the next selection.
        selectedPage?.SetParent(groupInactive);
        selectedPage = null;
    }
}
