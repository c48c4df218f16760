/*
 * Lays out the developer's pages in code and ties their buttons to the components that do the
 * work. AddTo hands the builders of the panel and the master page to a shelf, while Access builds
 * the small root that carries DebuiggerSystem. Panel makes a sheet with tabs and a layer for each
 * tab, which Services, Account, Analytics and Play then fill from top to bottom, passing a running
 * y from group to group. Several child names are looked up by path in the components, so they must
 * be renamed on both sides.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>Builds the developer's pages: what opens them, the panel, and the master page.</summary>
internal static class DebuggerTemplates
{
    /// <summary>Above the game's messages, below the publisher's pages.</summary>
    public const int CanvasOrder = 160;

    /// <summary>The panel lies below this line, so that one sees above it what a button does.</summary>
    private const float SheetTop = 1016;

    /// <summary>
    /// The sheet is 1920 - 1016 = 904 high. Content runs from 24 to 24 + 1032 = 1056, which leaves
    /// 24 free on the right of a 1080 wide page. AfterHeading leads from a heading to its buttons,
    /// AfterGroup from the buttons to the next heading.
    /// </summary>
    private const float SheetHeight = 1920 - SheetTop, Left = 24, Width = 1032, FirstGroup = 178, AfterHeading = 44, AfterGroup = 20;

    public static void AddTo(TemplateShelf shelf)
    {
        // Hands over the methods themselves; the pages are not built here.
        shelf.Add(DebuiggerSystem.MasterAddress, Master);
        shelf.Add(DebuiggerSystem.PanelAddress, Panel);
    }

    /// <summary>What is always there: two strips at the screen's left edge to be tapped twice, and the frame rate.</summary>
    public static SceneObject Access()
    {
        SceneObject root = SceneObject.Ui("[DevTools]");
        root.Add(new Canvas { SortingOrder = CanvasOrder });
        // The frame rate is centred: 452 plus half of 176 is 540, the middle of 1080. It catches
        // no touches, so a tap on it reaches what lies below.
        SceneObject openers = root.Layer("openers"), rate = root.Area("fps", 452, 0, 176, 20, ToolColors.Ground.WithAlpha(0.7f)).Object;
        rate.Get<Image>()!.CatchesTouches = false;
        rate.Add(new FPSDisplay { fpsTextComponent = rate.ToolCode("text", "", 88, 10, 176, 17, align: TextAlign.Center) });
        // Made before the strips, since their buttons are bound to its methods.
        DebuiggerSystem system = root.Add(new DebuiggerSystem { Openers = openers });
        // The strips are 96 high, so this one ends at 1422 and the next, at 1430, leaves a gap of
        // 8.
        Opener("btn_open_panel", 1326, ToolColors.Blue, system.OnOpenDebuggerPanel);
        Opener("btn_open_master", 1430, ToolColors.Focus, system.OnOpenDebuggerMaster);
        return root;

        void Opener(string name, float y, Rgba color, Action tapped) => openers.Area(name, 0, y, 20, 96, color).Object.Add(new Button()).Clicked += tapped;
    }

    private static SceneObject Master()
    {
        // The plate is centred across the page: 204 + 672 = 876, and 1080 - 876 is 204 again. The
        // shade has the same size but sits 8 lower, so only its bottom edge shows.
        const float width = 672, height = 428;
        SceneObject root = FrameKit.Screen(DebuiggerSystem.MasterAddress), main = root.Layer("main");
        main.Area("shade", 204, 600, width, height, Rgba.Black.WithAlpha(0.4f)).CatchesTouches = false;
        SceneObject plate = main.Area("plate", 204, 592, width, height, ToolColors.Ground).Object;
        // The buttons need the page and the page needs the buttons. The lambdas capture this
        // variable, not its value, so they find the component assigned at the end; they must not
        // run before that.
        DebuggerMaster? page = null;
        plate.ToolBar("Debug mode", () => page!.OnClose(), width: width);
        Label mode = plate.ToolWord("mode", "", width / 2, 134, 620, 32, align: TextAlign.Center);
        plate.ToolButtonRows(Left, 178, 624, 3,
            new("btn_on", "Turn on", () => page!.OnDebugModeTurnOn()),
            new("btn_off", "Turn off", () => page!.OnDebugModeTurnOff()),
            new("btn_test", "Test a tap", () => page!.OnTriggerDebugger()));
        // Lies over the whole button, unseen at alpha 0. It must not catch touches, or the button
        // beneath would no longer get the tap that is to be tested.
        Image flash = plate.At("btn_test")!.Layer("flash").Add(new Image { Color = Rgba.White.WithAlpha(0), CatchesTouches = false });
        plate.ToolGroup("Show the corner of a battle page", Left, 280, 624);
        plate.ToolButtonRows(Left, 324, 624, 2,
            new("btn_merge", "Merge page", () => page!.OnDebugBattleMergeOn()),
            new("btn_fight", "Fight page", () => page!.OnDebugBattleFightOn()));
        page = root.Add(new DebuggerMaster
        {
            objMain = main,
            imgDebugTrigger = flash,
            textDebugMode = mode,
            btnDebugModeTurnOn = plate.At("btn_on")!.Get<Button>()!,
            btnDebugModeTurnOff = plate.At("btn_off")!.Get<Button>()!,
        });
        return root;
    }

    private static SceneObject Panel()
    {
        SceneObject root = FrameKit.Screen(DebuiggerSystem.PanelAddress);
        // A dark strip 8 high, from 1008 to 1016, that sets the sheet off from the game above it.
        root.Area("shade", 0, SheetTop - 8, 1080, 8, Rgba.Black.WithAlpha(0.4f)).CatchesTouches = false;
        SceneObject sheet = root.Area("panel", 0, SheetTop, 1080, SheetHeight, ToolColors.Ground).Object;
        Debugger? panel = null;
        // The product mode is read once, while the panel is built. Without a main configuration
        // only the word "Pause" is left.
        ToolBar bar = sheet.ToolBar("Developer panel", () => panel!.OnCloseDebug(), "Pause  " + GameConfig.main?.productMode);
        // Chosen by the tab's position: 0 is the API tab, 3 the game tab. This order and the order
        // of the tabs below must stay the same.
        Action<Debugger>[] choose =
        [
            static page => page.OnTabAPI(),
            static page => page.OnTabServer(),
            static page => page.OnTabAnalytics(),
            static page => page.OnTabGame(),
        ];
        // The keys must be those in Debugger.Tabs. Debugger looks up "tab_" and the key among the
        // tabs, and the bare key among the layers of "groups"; what it does not find is silently
        // left unswitched.
        ToolTabs tabs = sheet.ToolTabs(0, 88, 1080, tab => choose[tab](panel!),
            ("api", "API"), ("server", "Server"), ("analytics", "Analytics"), ("game", "Game"));
        SceneObject groups = sheet.Layer("groups");
        Services(groups.Layer("api"));
        Account(groups.Layer("server"));
        Analytics(groups.Layer("analytics"));
        // Both lists are made before the game tab is filled, because its buttons open them. They
        // hang on the sheet and not on the tab's layer, so they can cover the tabs as well.
        DebuggerItemGroup items = Items(sheet);
        Play(groups.Layer("game"), items, Features(sheet));
        // Comes last, as its required properties are parts built above. From here on the handlers
        // that captured the variable have a panel to call.
        panel = root.Add(new Debugger
        {
            objDebugPanel = sheet, objClose = bar.Close.Object, transTab = tabs.Object, transGroup = groups, objItemList = items.Object,
        });
        return root;
    }

    private static void Services(SceneObject page)
    {
        var ads = page.Add(new DebuggerAD());
        var sdk = page.Add(new DebuggerKorvo());
        var rumble = page.Add(new DebuggerHaptic());
        var reminders = page.Add(new DebuggerNotification());
        float y = Group(page, "Advertisements", FirstGroup, 5,
            new("btn_ad_load", "Load", ads.OnDebugAdLoad),
            new("btn_ad_rewarded", "Rewarded", ads.OnDebugAdRewarded),
            new("btn_ad_interstitial", "Interstitial", ads.OnDebugAdInterstitial),
            new("btn_ad_revenue", "Best revenue", ads.OnDebugAdBestRevenueRewarded),
            new("btn_ad_sdk", "SDK interstitial", sdk.OnDebugKorvoAdInterstitial));
        // An entry with null instead of an action is one of the grey ones named in the heading.
        y = Group(page, "Outside services: grey ones do nothing", y, 5,
            new("btn_sdk", "SDK panel", sdk.OnOpenGM),
            new("btn_mediation", "Mediation", null),
            new("btn_review", "Review", null));
        y = Group(page, "Rumble", y, 4,
            new("btn_rumble", "Plain", rumble.OnVibrate),
            new("btn_rumble_selection", "Selection", rumble.OnHapticSelection),
            new("btn_rumble_success", "Success", rumble.OnHapticSuccess),
            new("btn_rumble_warning", "Warning", rumble.OnHapticWarning),
            new("btn_rumble_failure", "Failure", rumble.OnHapticFailure),
            new("btn_rumble_light", "Light", rumble.OnHapticLightImpact),
            new("btn_rumble_medium", "Medium", rumble.OnHapticMediumImpact),
            new("btn_rumble_heavy", "Heavy", rumble.OnHapticHeavyImpact));
        Group(page, "Reminders", y, 5,
            new("btn_remind_5", "In 5 s", reminders.OnDebugRegisterNotificationIn5Sec),
            new("btn_remind_10", "In 10 s", reminders.OnDebugRegisterNotificationIn10Sec),
            new("btn_forget_5", "Cancel 5 s", reminders.OnDebugCancelNotification5Sec),
            new("btn_forget_10", "Cancel 10 s", reminders.OnDebugCancelNotification10Sec),
            new("btn_forget_all", "Cancel all", reminders.OnDebugCancelAllNotifications));
    }

    private static void Account(SceneObject page)
    {
        const float row = 52;
        page.ToolGroup("Account", Left, FirstGroup);
        float y = FirstGroup + AfterHeading;
        // The initializers run in the order written, and each call to Row moves y on by 52, so
        // their order is the order on the page. Five rows take y from 178 + 44 = 222 to 482, and
        // the buttons start at 498.
        var timer = page.Add(new DebuggerTimer
        {
            textRegisterTime = Row("registered"), textLoginTime = Row("last login"), textLastLoginTime = Row("last save"),
            textTickSinceStart = Row("seconds since start"), textTickTotalSec = Row("seconds played in all"),
        });
        y = page.ToolButtonRows(Left, y + 16, Width, 4,
            new("btn_day", "A day back", timer.OnSetToLastDay),
            new("btn_week", "A week back", timer.OnSetToLastWeek),
            new("btn_month", "A month back", timer.OnSetToLastMonth),
            new("btn_net", "Ask net time", null));
        var assets = page.Add(new DebuggerAddressable());
        Group(page, "Battle assets", y + AfterGroup, 4,
            new("btn_assets_load", "Load", assets.OnLoadBattleAsset),
            new("btn_assets_log", "Log", assets.OnLogBattleAsset),
            new("btn_assets_release", "Release", assets.OnReleaseBattleAsset, ToolLook.Danger));

        // Places one row at the current y, then moves the y shared with the method around it. The
        // label it returns is the one that DebuggerTimer fills.
        Label Row(string name)
        {
            Label value = page.ToolRow("row_" + name, name, "", Left, y, Width, row);
            y += row;
            return value;
        }
    }

    private static void Analytics(SceneObject page)
    {
        var analytics = page.Add(new DebuggerAnalytics());
        Group(page, "Report", FirstGroup, 5,
            new("btn_login", "Login", analytics.OnDebugMixLogin),
            new("btn_purchase", "Purchase chosen", analytics.OnDebugMixIAPSelect));
    }

    private static void Play(SceneObject page, DebuggerItemGroup items, DebuggerFeatureUnlocker features)
    {
        page.Add(new DebuggerGame());
        var item = page.Add(new DebuggerItem { itemGroup = items });
        var start = page.Add(new DebuggerFeature());
        var popups = page.Add(new DebuggerPopup());
        var screen = page.Add(new DebuggerUI());
        var flyer = page.Add(new DebuggerVFX());
        // An entrance with nothing to open becomes a grey button, like the null entries elsewhere.
        // The others close the panel first and open their scene once the player is home.
        ToolAction[] scenes = [.. ToolEntrances.All.Select(static way =>
            new ToolAction(way.Name, way.Text, way.Open is { } open ? () => Debugger.CloseThen(open) : null))];
        float y = Group(page, "Scenes", FirstGroup, 5, scenes);
        y = Group(page, "Player", y, 5,
            new("btn_grant", "Grant item", item.OnDebugOpenItemList),
            new("btn_coins", "+10 coins", flyer.OnDebugUIVFXFlyerCoin),
            new("btn_features", "Open features", features.Open),
            new("btn_restart", "Restart", start.OnRestart),
            new("btn_delete", "Delete save", start.OnResetUserFile, ToolLook.Danger));
        y = Group(page, "Popups", y, 5,
            new("btn_item_info", "Item info", popups.OnPopupItemInfo),
            new("btn_item_buy", "Item purchase", popups.OnPopupItemBuy),
            new("btn_how_to_play", "How to play", popups.OnPopupHowToPlay),
            new("btn_ad_ticket", "Ad ticket", popups.OnPopupAdTicket),
            new("btn_coin_info", "Coin info", item.OnDebugItemInfo));
        y = Group(page, "Screen", y, 5,
            new("btn_power", "Power toast", screen.OnDebugToastPower),
            new("btn_tooltip_below", "Tooltip below", screen.OnDebugTooltipPointerDown),
            new("btn_tooltip_above", "Tooltip above", screen.OnDebugTooltipPointerUp),
            new("btn_targets", "Log targets", screen.OnDebugLogUIDynamicTarget));
        page.ToolGroup("Sound in a loop", Left, y);
        y += AfterHeading;
        // This line is placed by hand: the field ends at 24 + 614 = 638, Play runs from 650 to 847
        // and Stop from 859 to 1056. That gives gaps of 12 and the same right edge as the groups
        // above.
        var sound = page.Add(new DebuggerSFX { inputField = page.ToolField("sfx", "sfx_gear_equip", Left, y + 4, 614) });
        page.ToolButton("btn_play", "Play", 650, y, 197, sound.OnDebugPlay, glyph: "icon_glyph_play");
        page.ToolButton("btn_stop", "Stop", 859, y, 197, sound.OnDebugStop);
    }

    private static DebuggerItemGroup Items(SceneObject sheet)
    {
        SceneObject list = Over(sheet, "items");
        DebuggerItemGroup? group = null;
        list.ToolBar("Grant an item", () => group!.OnClose(), "coins, gems 999999, others 500");
        // The list fills the sheet below its title bar.
        SceneObject content = list.ToolScroll("rows", 0, ToolFrames.BarHeight, 1072, SheetHeight - ToolFrames.BarHeight);
        // Five cells of 194 and four gaps of 12 make 1018; with 24 on the left that is 1042, which
        // fits the scroll's width of 1072.
        content.Add(new GridLayout { Columns = 5, CellSize = new Vector2(194, 178), Spacing = new Vector2(12), Padding = new Box(Left, 20, 0, 20) });
        // The content's height follows its rows, which is what gives the list something to scroll
        // when there are many items.
        content.Add(new ContentFitter { FitHeight = true });
        // The assignment also fills the variable that the title bar's close button captured.
        return group = list.Add(new DebuggerItemGroup { container = content, Row = Row });

        static Button Row(SceneObject parent, string item)
        {
            Button row = parent.ToolButton(item, "", 0, 0, 194, height: 178);
            // The button's own label is switched off, because the name gets a label of its own
            // under the icon.
            row.Object.At("text")!.Active = false;
            // DebuggerItemGroup.Init looks for a child of just this name and sets the picture, so
            // it starts without one.
            row.Object.Icon("icon", "", 97, 70, 104);
            // Only the shown text loses "item_", wherever it occurs in the name; the row itself
            // keeps the full name, and granting uses the item's data, not this label.
            Label name = row.Object.ToolCode("name", item.Replace("item_", "", StringComparison.Ordinal), 97, 152, 182, 18, ToolColors.Quiet, TextAlign.Center);
            name.SmallestSize = 13;
            return row;
        }
    }

    private static DebuggerFeatureUnlocker Features(SceneObject sheet)
    {
        SceneObject list = Over(sheet, "features");
        DebuggerFeatureUnlocker? group = null;
        list.ToolBar("Open features", () => group!.OnClose(), "shown again at home");
        // The 120 kept free are for the Queue button. The list ends at 904 - 120 = 784 and the
        // button begins at 904 - 96 = 808.
        SceneObject content = list.ToolScroll("rows", 0, ToolFrames.BarHeight, 1072, SheetHeight - ToolFrames.BarHeight - 120);
        // Three cells of 336 and two gaps of 12 make exactly 1032, the width of the button below.
        content.Add(new GridLayout { Columns = 3, CellSize = new Vector2(336, 64), Spacing = new Vector2(12), Padding = new Box(Left, 20, 0, 20) });
        content.Add(new ContentFitter { FitHeight = true });
        list.ToolButton("btn_queue", "Queue", Left, SheetHeight - 96, Width, () => group!.OnConfirm(), ToolLook.Main);
        return group = list.Add(new DebuggerFeatureUnlocker { container = content, Slot = static (parent, name) => parent.ToolMark(name, name, 0, 0, 336) });
    }

    /// <summary>A list that takes the panel's place while it is open.</summary>
    private static SceneObject Over(SceneObject sheet, string name)
    {
        SceneObject list = sheet.Layer(name);
        // The filled background hides the tabs and groups behind the list.
        list.Add(new Image { Color = ToolColors.Ground });
        // Starts hidden; the list's own component shows it when it has built the rows and hides it
        // again on closing.
        list.Active = false;
        return list;
    }

    /// <returns>Where the next group begins.</returns>
    private static float Group(SceneObject page, string text, float y, int columns, params ReadOnlySpan<ToolAction> actions)
    {
        // With y at 178 the heading stands at 178 and the first buttons at 222. The result adds 20
        // to what ToolButtonRows returns, so a caller can pass it straight on as the next group's
        // y, however many rows the buttons took.
        page.ToolGroup(text, Left, y);
        return page.ToolButtonRows(Left, y + AfterHeading, Width, columns, actions) + AfterGroup;
    }
}
