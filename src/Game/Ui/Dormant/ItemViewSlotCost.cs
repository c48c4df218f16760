/*
 * Fills a price slot for one item from the amount owned and the amount needed, and hides the whole
 * object when the item is not known.
 */
using System.Globalization;

namespace HammerHatch.Ui;

/// <summary>How much of a price one has, as numbers and as a bar.</summary>
public sealed class ItemViewSlotCost : Component
{
    public required Image imgTarget { get; init; }

    public Image? imgFrame { get; init; }

    public required Label textNum { get; init; }

    public required Image imgFill { get; init; }

    public SceneObject? objShard { get; init; }

    /// <summary>The item that it shows.</summary>
    public string itemName { get; private set; } = "";

    public void Init(string itemName, int num, int maxNum)
    {
        this.itemName = itemName;
        if (ItemControl.GetItemData(itemName) is not { } data)
        {
            Object.Active = false;
            return;
        }
        if (objShard != null) objShard.Active = ItemUtility.CheckIsShard(data);
        imgTarget.ShowIcon(data.icon);
        textNum.Text = string.Create(CultureInfo.InvariantCulture, $"{num}/{maxNum}");
        // Cast first, as whole numbers would divide 3 by 4 to 0 instead of 0.75; a price below 1
        // gives an empty bar and avoids dividing by zero.
        imgFill.FillAmount = maxNum >= 1 ? (float)num / maxNum : 0;
    }
}
