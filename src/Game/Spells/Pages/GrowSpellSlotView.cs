/*
 * Draws one cell in the list of learned tunes. Build makes the disc, the copies bar, the tick and
 * the dot once for a cell, and Bind fills them from a GrowSpellEntry. ShowCopies is shared with
 * the popup of a tune, so a change to it shows in both places.
 */
using System.Globalization;
using HammerHatch.Ui;

namespace HammerHatch.Spells;

/// <summary>A tune that the player has learned, with its copies.</summary>
public sealed class GrowSpellSlotView : Component
{
    public const float Width = 199, Height = 250;

    private const float Size = 164, Middle = 88;

    public required TuneDisc Disc { get; init; }

    public required Image Bar { get; init; }

    public required Label Copies { get; init; }

    /// <summary>He hums it.</summary>
    public required SceneObject Tick { get; init; }

    /// <summary>It can be improved.</summary>
    public required SceneObject Dot { get; init; }

    public GrowSpellEntry? Entry { get; private set; }

    public void Bind(GrowSpellEntry entry)
    {
        Entry = entry;
        // Without battle data the parts keep what they showed before, though Entry already points
        // to the new one.
        if (entry.BattleSpellData == null) return;
        Disc.ShowTune(entry.BattleSpellData, entry.Level);
        ShowCopies(Bar, Copies, entry);
        Tick.Active = entry.IsEquipped;
        Dot.Active = entry.CanUpgrade;
    }

    /// <summary>Shows how many copies a tune has towards its next level.</summary>
    internal static void ShowCopies(Image bar, Label text, GrowSpellEntry entry)
    {
        // The bar turns to "leaf" when the tune can be improved or has reached its last level.
        // With 3 of 5 copies the text reads "3/5"; at the last level words take the place of the
        // numbers.
        bar.FillAmount = entry.ExperienceProgress01;
        bar.Sprite = KitArt.Sprite("bar_fill", entry.CanUpgrade || entry.IsMaxLevel ? "leaf" : "legendary");
        text.Text = entry.IsMaxLevel ? LocalizationResolver.GetLocalization("dynamic:level_max") : string.Create(CultureInfo.InvariantCulture, $"{entry.Experience}/{entry.RequiredExperience}");
    }

    internal static GrowSpellSlotView Build(SceneObject cell)
    {
        SceneObject root = cell.Box("tune", 0, 0, Width, Height);
        // All places are reckoned from the size of the cell: the bar begins at (199 - 164) / 2 =
        // 17.5, as wide as the disc, and ends at 88 + 104 + 40 = 232 of 250.
        TuneDisc disc = root.Tune("disc", Width / 2, Middle, Size);
        (Image fill, Label text) = root.ProgressBar("copies", (Width - Size) / 2, Middle + 104, Size, 40);
        return root.Add(new GrowSpellSlotView
        {
            Disc = disc, Bar = fill, Copies = text, Tick = root.Tick(Width / 2 - 62, Middle - 58, 56).Object, Dot = root.RedDot(Width / 2 + 62, Middle - 58, 42).Object,
        });
    }
}
