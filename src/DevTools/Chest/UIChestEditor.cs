/*
 * Draws random pieces from the gear catalogue and shows them in PopupChestReward. The open buttons
 * lead to OpenChest, which collects the pool anew, draws from it and hands the list over in the
 * popup's args. AddTo puts the templates of both page and popup on the shelf. ChestEditorDebugMenu
 * ties a further button to AFKSystem.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Gear;
using HammerHatch.Idle;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>Shows gear as a chest would: whoever draws it sees there whether it holds its own among the others. Nothing is granted.</summary>
public sealed class UIChestEditor : Page
{
    /// <summary>Name by which the page is opened.</summary>
    public const string PageName = "chest_editor";

    private const string Address = UIMain.PagePrefix + PageName;

    public override PageLook Look { get; } = new(Header: "", Footer: false, OverHeader: true);

    public void OnButtonOpen() => OpenChest(1);

    public void OnButtonOpen10() => OpenChest(10);

    public void OnButtonClose() => CloseUI();

    internal static void AddTo(TemplateShelf shelf)
    {
        shelf.Add(Address, Build);
        shelf.Add(PopupChestReward.Address, PopupChestReward.Build);
    }

    private static SceneObject Build()
    {
        SceneObject root = ToolFrames.ToolPage(Address);
        // The page is made before the bars, because their buttons take its methods.
        var page = new UIChestEditor();
        root.ToolBar("Chest editor", page.OnButtonClose, Pool().Count + " pieces");
        root.Icon("chest", "pic_chest_toolbox_open", 540, 320, 300);
        SceneObject foot = root.ToolFoot();
        foot.ToolButton("btn_open", "Open 1", 24, 24, 510, page.OnButtonOpen, height: 100, size: 32);
        foot.ToolButton("btn_open_10", "Open 10", 546, 24, 510, page.OnButtonOpen10, ToolLook.Main, height: 100, size: 32);
        // The button finds its action by this name, so it must be the one that
        // ChestEditorDebugMenu registers.
        root.DebugMenu<ChestEditorDebugMenu>("debug_menu", 1020, 144, (ChestEditorDebugMenu.OpenAFKAction, "Watch fire"));
        root.Add(page);
        return root;
    }

    private static void OpenChest(int count)
    {
        List<GearEntry> pool = Pool();
        // Next(0) gives 0, so pool[0] would throw on an empty pool.
        if (pool.Count == 0)
        {
            GLog.LogError("=== UIChestEditor: gear pool is empty ===");
            return;
        }
        var drawn = new List<GearEntry>(count);
        // Each draw is from the whole pool: a piece may come up twice, and ten draws work even
        // with three pieces.
        for (int i = 0; i < count; i++) drawn.Add(pool[GameRandom.Looks.Next(pool.Count)]);
        PopupControl.OpenInternal(new PopupChestRewardArgs { rewards = drawn });
    }

    private static List<GearEntry> Pool() =>
        [.. GearCatalog.GetEntries(GearSlot.Helmet), .. GearCatalog.GetEntries(GearSlot.Clothes), .. GearCatalog.GetEntries(GearSlot.Weapon)];
}

/// <summary>Leads from the chest editor to the watch fire, as it would stand now; nothing is taken from it.</summary>
public sealed class ChestEditorDebugMenu : DebugMenuBase
{
    public const string OpenAFKAction = "open_afk";

    protected override void RegisterDebugActions()
    {
        AFKSystem income = AFKSystem.Instance;
        RegisterDebugAction(OpenAFKAction, income.OpenDebug);
    }
}
