/*
 * Shows one gear entry, or an empty place for null, and passes a tap to the callback that came
 * with it. SetData replaces entry and callback together, so a tap never pairs an old piece with a
 * new callback.
 */
namespace HammerHatch.Gear;

/// <summary>One piece by itself, or an empty place.</summary>
public sealed class GearLoadoutSlotView : Component
{
    private Action<GearStorageEntry>? onClick;

    public SceneObject? objEmpty { get; init; }

    public required SceneObject objEquip { get; init; }

    public required Image imgIcon { get; init; }

    public required RarityViewNode rarityView { get; init; }

    public SceneObject? objLock { get; init; }

    public required SceneObject objEnhancement { get; init; }

    public required Label textEnhancement { get; init; }

    public GearStorageEntry? Entry { get; private set; }

    public void SetData(GearStorageEntry? entry, Action<GearStorageEntry>? clicked)
    {
        (Entry, onClick) = (entry, clicked);
        objEquip.Active = entry != null;
        if (objEmpty != null) objEmpty.Active = entry == null;
        if (objLock != null) objLock.Active = entry?.userGear.isLocked == true;
        // For null the frame gets Rarity.None, but the icon gets Common along with null data.
        rarityView.SetRarity(entry?.userGear.rarity ?? Rarity.None);
        imgIcon.ShowGear(entry?.gearData, entry?.userGear.rarity ?? Rarity.Common);
        GearEnhancementTextUtility.SetValue(objEnhancement, textEnhancement, entry?.userGear.level ?? 0);
    }

    public void OnClick()
    {
        // An empty place ignores taps, and a null callback makes the piece display only.
        if (Entry != null) onClick?.Invoke(Entry);
    }
}
