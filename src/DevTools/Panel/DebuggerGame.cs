/*
 * Grants items, opens sample popups and tooltips, queues feature openings, tries sounds and
 * restarts the game, on taps in the developer's panel. Actions whose result has to be seen at home
 * go through Debugger.CloseThen: the panel is destroyed, the way home is awaited, and only then
 * does the given action run. DebuggerItemGroup and DebuggerFeatureUnlocker are lists that rebuild
 * their rows from the game's data at each opening. The restart actions close the developer's pages
 * through DebuiggerSystem instead, as no way home is wanted there.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Guide;
using HammerHatch.Platform;
using HammerHatch.Player;
using HammerHatch.Rewards;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

public sealed class DebuggerGame : Component
{
    public void OnClose() => Debugger.Instance.OnCloseDebug();

    /// <summary>
    /// Goes through a routine because the rebuild has to wait a frame before it can measure the
    /// rectangle's finished contents.
    /// </summary>
    protected override void OnStart() => StartRoutine(Layout.RebuildNextFrame(Rect));
}

/// <summary>Begins the game anew. The panel hangs on something that outlives that, so it goes first.</summary>
public sealed class DebuggerFeature : Component
{
    public void OnRestart()
    {
        DebuiggerSystem.Instance.ClosePages();
        GameReloader.Restart();
    }

    /// <summary>The same without the save.</summary>
    public void OnResetUserFile()
    {
        DebuiggerSystem.Instance.ClosePages();
        GameReloader.ResetUserData();
    }
}

public sealed class DebuggerPopup : Component
{
    public void OnPopupItemInfo() => Open(new PopupItemInfoArgs { itemName = ItemConstant.CURRENCY_COIN });

    /// <summary>
    /// Offers 10 coins for 1 gem, with a limit count of 10.
    /// </summary>
    public void OnPopupItemBuy() => Open(new PopupItemBuyArgs
    {
        rewardItemName = ItemConstant.CURRENCY_COIN, rewardItemCount = 10, costItemName = ItemConstant.CURRENCY_GEM, costItemCount = 1, limitCount = 10,
    });

    public void OnPopupHowToPlay() => Open(new PopupHowToPlayArgs());

    public void OnPopupAdTicket() => Open(new PopupAdTicketArgs());

    public void OnCloseDebug() => Debugger.Instance.OnCloseDebug();

    /// <summary>
    /// The arguments are made at the tap, but the popup opens only when the closing is over. T is
    /// inferred from the caller, so the concrete type, such as PopupItemBuyArgs, is still known at
    /// the call to OpenInternal.
    /// </summary>
    private static void Open<T>(T args) where T : PopupArgs => Debugger.CloseThen(() => PopupControl.OpenInternal(args));
}

public sealed class DebuggerUI : Component
{
    public void OnDebugToastPower() => Debugger.CloseThen(static () => PowerSystem.Instance.OnDebugToastPower());

    public void OnDebugTooltipPointerDown() => ShowTooltip(Direction.Down);

    public void OnDebugTooltipPointerUp() => ShowTooltip(Direction.Up);

    /// <summary>Looks at everything that things can fly to; a fault among them shows in the log.</summary>
    public void OnDebugLogUIDynamicTarget()
    {
        // The body is empty because the walk itself is the test: asking for each pair makes the
        // sequence produce it. Removing the loop as idle would remove the check.
        foreach (KeyValuePair<string, SceneObject> _ in UIDynamicControl.GetAllTargets())
        {
        }
    }

    /// <summary>
    /// The list and the middle of the screen are worked out inside the action, so the screen's size
    /// is the one that holds after the panel has gone.
    /// </summary>
    private static void ShowTooltip(Direction direction) => Debugger.CloseThen(() =>
    {
        List<RewardArgs> items = [new RewardArgs(ItemConstant.CURRENCY_COIN, 100), new RewardArgs(ItemConstant.CURRENCY_GEM, 50)];
        TooltipControl.ShowItemHub(items, new Vector2(Screen.Width / 2, Screen.Height / 2), direction);
    });
}

public sealed class DebuggerVFX : Component
{
    /// <summary>
    /// The panel's button says "+10 coins" in fixed text, so change both together.
    /// </summary>
    public const int DEBUG_COIN_NUM = 10;

    public void OnDebugUIVFXFlyerCoin()
    {
        // The coins are really added to the balance. The change is nullable, and its Value is read
        // only when the gain succeeded. The panel stays open meanwhile.
        if (ItemControl.TryGainItem(ItemConstant.CURRENCY_COIN, DEBUG_COIN_NUM, out ItemBalanceChange? change)) UIItemGainPresenter.Present(change.Value);
    }
}

/// <summary>Plays a sound again and again, to hear whether it can be borne.</summary>
public sealed class DebuggerSFX : Component
{
    /// <summary>Takes the sound's key.</summary>
    public required ToolField inputField { get; init; }

    public void OnDebugPlay() => AudioManager.Instance.PlaySFXLoop(inputField.Text, 1);

    /// <summary>
    /// Reads the field anew, so the field must still hold the key with which the loop was started.
    /// </summary>
    public void OnDebugStop() => AudioManager.Instance.StopSFXLoop(inputField.Text);
}

public sealed class DebuggerItem : Component
{
    public const string POPUP_ITEM_INFO = "popup_item_info";

    public required DebuggerItemGroup itemGroup { get; init; }

    public void OnDebugOpenItemList() => itemGroup.Init();

    /// <summary>
    /// Names the popup outright, whereas DebuggerPopup.OnPopupItemInfo leaves popupName as the
    /// arguments have it.
    /// </summary>
    public void OnDebugItemInfo() =>
        Debugger.CloseThen(static () => PopupControl.OpenInternal(new PopupItemInfoArgs { popupName = POPUP_ITEM_INFO, itemName = ItemConstant.CURRENCY_COIN }));
}

/// <summary>Everything that can be owned. A tap grants it.</summary>
public sealed class DebuggerItemGroup : Component
{
    /// <summary>
    /// The list's title bar repeats these two numbers as text, so it has to change with them.
    /// </summary>
    private const int PurseCount = 999999, OtherCount = 500;

    /// <summary>Builds a row; it has a child "icon" and is a button.</summary>
    public required Func<SceneObject, string, Button> Row { get; init; }

    public required SceneObject container { get; init; }

    public void Init()
    {
        Object.Active = true;
        // Without this a second opening would add every item again below the old rows. Data that
        // is not there yet gives an empty list, not an exception.
        container.ClearChildren();
        foreach (ItemData item in AllItem.dictData?.Values.AsEnumerable() ?? [])
        {
            Button row = Row(container, item.itemName);
            // A row built without an "icon" child that carries an Image throws here.
            row.Object.At("icon")!.Get<Image>()!.ShowIcon(item.icon);
            row.Clicked += () => Grant(item.itemName);
        }
    }

    public void OnClose() => Object.Active = false;

    private void Grant(string item)
    {
        // The list goes first, then the panel, and the reward comes last. A coin or gem row gives
        // 999999, any other row 500.
        OnClose();
        int count = item is ItemConstant.CURRENCY_COIN or ItemConstant.CURRENCY_GEM ? PurseCount : OtherCount;
        Debugger.CloseThen(() => RewardSystem.Instance.OnReward([new RewardArgs(item, count)], RewardViewType.Overlay));
    }
}

/// <summary>Features whose opening can be seen again. They come one after the other when the player is home.</summary>
public sealed class DebuggerFeatureUnlocker : Component
{
    /// <summary>
    /// Matches the marks now in the container; both are emptied together in Open, so that OnConfirm
    /// never reads a mark of an earlier opening.
    /// </summary>
    private readonly List<DebuggerFeatureUnlockerSlot> listFeatureSlot = [];

    /// <summary>Builds a slot for the name of a feature.</summary>
    public required Func<SceneObject, string, ToolMark> Slot { get; init; }

    public required SceneObject container { get; init; }

    public void Open()
    {
        Object.Active = true;
        listFeatureSlot.Clear();
        container.ClearChildren();
        // Features of type None or Coming get no slot. The brackets in the test matter: without
        // them "not" would bind to None alone and Coming would pass.
        foreach (FeatureData feature in AllFeature.dictData?.Values.AsEnumerable() ?? [])
            if (feature.unlockConditionType is not (FeatureUnlockConditionType.None or FeatureUnlockConditionType.Coming))
                listFeatureSlot.Add(new DebuggerFeatureUnlockerSlot(Slot(container, feature.featureName), feature));
    }

    public void OnConfirm()
    {
        // The queue is filled before the panel closes, because closing leads home, where the
        // HomeUIReady phase belongs. With nothing marked, the panel just closes.
        foreach (DebuggerFeatureUnlockerSlot slot in listFeatureSlot)
            if (slot.isSelected) SequenceTaskSystem.Instance.AddFeatureSeq(slot.featureData.featureName, SequenceTriggerPhase.HomeUIReady);
        OnClose();
        Debugger.Instance.OnCloseDebug();
    }

    public void OnClose() => Object.Active = false;

    private sealed record DebuggerFeatureUnlockerSlot(ToolMark Mark, FeatureData featureData)
    {
        /// <summary>
        /// Asks the mark each time, so what counts is its state at the moment of confirming.
        /// </summary>
        public bool isSelected => Mark.IsOn;
    }
}
