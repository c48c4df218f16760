using System.Globalization;

namespace HammerHatch.Ui;

/// <summary>What a slot shows when it is filled from a list.</summary>
public sealed class ItemViewSlotArgs
{
    public string itemName = "";
    public int num;
    public Rarity rarity;
    public bool isInteractable;
}

/// <summary>An item in the frame of its rarity, with its count.</summary>
public sealed class ItemViewSlot : Component
{
    public Image? imgTarget { get; init; }

    /// <summary>The frame; found below unless it is set.</summary>
    public RarityViewNode? rarityView { get; set; }

    public required Label textNum { get; init; }

    /// <summary>Marks parts of something.</summary>
    public SceneObject? objShard { get; init; }

    public ItemViewSlotArgs? args { get; private set; }

    /// <summary>Shows an item with its own rarity and a count from 1 on. Hides the slot for what is no item.</summary>
    public void Init(string itemName, int num)
    {
        if (ItemControl.GetItemData(itemName) is not { } data)
        {
            Object.Active = false;
            return;
        }
        ShowShard(ItemUtility.CheckIsShard(data));
        SetItemIcon(data);
        ApplyRarity(data.rarity);
        ShowNum(num);
    }

    /// <summary>Shows an item with a given rarity; a single one has no count.</summary>
    public void Init(string itemName, int num, Rarity rarity)
    {
        ItemData? data = ItemControl.GetItemData(itemName);
        ShowShard(ItemUtility.CheckIsShard(data));
        SetItemIcon(data);
        ApplyRarity(rarity);
        ShowNum(num > 1 ? num : 0);
    }

    public void Init(ItemData itemData, int num) => Init(itemData.itemName, num);

    /// <summary>Shows a reward of a table; one that is drawn shows the least.</summary>
    public void Init(ItemDataSlot? itemDataSlot)
    {
        if (itemDataSlot?.itemData is { } data)
        {
            Init(data.itemName, itemDataSlot.isRandom ? itemDataSlot.min : itemDataSlot.num);
            return;
        }
        GLog.LogError("=== ItemViewSlot: item data slot is null ===");
        Object.Active = false;
    }

    public void Init(ItemUsageArgs itemUsageArgs) => Init(itemUsageArgs.itemName, itemUsageArgs.costNum);

    public void Init(ItemViewSlotArgs args)
    {
        this.args = args;
        Init(args.itemName, 1, args.rarity);
    }

    public void ShowNum(int num)
    {
        textNum.Object.Active = num >= 1;
        if (num >= 1) textNum.Text = num.ToString(CultureInfo.InvariantCulture);
    }

    public void ShowShard(bool show)
    {
        if (objShard != null) objShard.Active = show;
    }

    /// <summary>Makes the slot a button that does this and nothing else; null for nothing.</summary>
    public void SetClickAction(Action? action)
    {
        Button button = Object.Get<Button>() ?? Object.MakeButton();
        button.ClearHandlers();
        // The sound and the lock of a click are no part of what it does.
        if (Object.Get<ButtonFeedbackHandler>() is { } feedback) button.Clicked += feedback.OnClick;
        if (action != null) button.Clicked += action;
    }

    protected override void OnCreate() => ResolveReferences();

    private void ResolveReferences() => rarityView ??= Object.Find<RarityViewNode>();

    private void SetItemIcon(ItemData? data)
    {
        if (imgTarget == null) return;
        if (data is { icon.IsValid: false }) GLog.LogError("=== ItemViewSlot: 物品没有可用图标 item=" + data.itemName + " ===");
        imgTarget.ShowIcon(data?.icon ?? default);
    }

    private void ApplyRarity(Rarity rarity)
    {
        ResolveReferences();
        if (rarityView == null) GLog.LogError("=== ItemViewSlot: 未找到 RarityViewNode item=" + Object.Name + " ===");
        else rarityView.SetRarity(rarity);
    }
}
