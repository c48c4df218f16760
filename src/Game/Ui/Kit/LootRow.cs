using HammerHatch.Engine.Assets;

namespace HammerHatch.Ui;

/// <summary>One thing of a row of loot.</summary>
/// <param name="Count">As it is read; "" for none.</param>
public readonly record struct Loot(AssetReference Icon, string Count)
{
    public static Loot Of(string itemName, int count) => new(ItemUtility.GetItemIcon(itemName), UtilityTextFormat.GetNumFormat(count));
}

/// <summary>Rewards without rarity side by side, centred whatever their number.</summary>
public sealed class LootRow : Component
{
    private readonly List<Slot> slots = [];

    public required float Size { get; init; }

    public float Gap { get; init; } = 20;

    public void Show(params IReadOnlyList<Loot> loots)
    {
        while (slots.Count < loots.Count) slots.Add(Object.Loot("loot", "", 0, 0, Size));
        float left = (Rect.Size.X - loots.Count * (Size + Gap) + Gap) / 2;
        for (int i = 0; i < slots.Count; i++)
        {
            slots[i].Object.Active = i < loots.Count;
            if (i >= loots.Count) continue;
            slots[i].Rect.Place(left + i * (Size + Gap), 0, Size, Size);
            slots[i].Icon.ShowIcon(loots[i].Icon);
            slots[i].Count.Text = loots[i].Count;
        }
    }
}
