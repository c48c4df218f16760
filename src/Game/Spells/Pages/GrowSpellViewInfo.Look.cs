/*
 * Lays out the popup of a tune and gives it its colours. Build creates the frame, the picture with
 * disc and stage, the copies bar, the texts and three buttons, then gathers in GrowSpellInfoParts
 * what Refresh and the animations of GrowSpellViewInfo work on. ColorOf picks the ground of the
 * picture by effect type, with a warm tone for types it doesn't list.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Spells;

public sealed partial class GrowSpellViewInfo
{
    /// <summary>Green heals, violet helps, and the warm ones hurt.</summary>
    private static Rgba ColorOf(BattleSpellData tune) => Rgba.Hex(tune.effectType switch
    {
        SpellEffectType.SelfHeal => "BFE6CF",
        SpellEffectType.SelfAura => "DCCBF2",
        SpellEffectType.AllTargetDamage or SpellEffectType.ProjectileDamageControlSecondaryDamage => "BCDDF5",
        _ => "FBD9A8",
    });

    internal static SceneObject Build()
    {
        // Captured by the button callbacks and set further down, once the parts exist that its
        // component requires.
        GrowSpellViewInfo? popup = null;
        PopupFrame frame = FrameKit.Popup(Address, Words.Plain(), PopupSize.Small, 940);
        // The colour given here only lasts until Refresh, which paints the "back" image with
        // ColorOf.
        SceneObject panel = frame.Panel, view = panel.SunWindow("picture", 40, 40, 784, 400, "BFE6CF", (392, 200, 560), 0.75f);
        TuneDisc disc = view.Tune("disc", 392, 198, 290);
        // Centred under the disc. At 68 pixels a unit the hero stands at 392 - 4 * 68 = 120 and
        // the foe at 392 + 3.9 * 68 = 657, left and right of the disc, which covers 247 to 537.
        TuneStage stage = TuneStage.AddTo(view, 392, 356);
        (Image bar, Label copies) = panel.ProgressBar("copies", 132, 514, 600, 48);
        Label level = panel.Note("level", Words.Plain(), 432, 484, 500, 36, align: TextAlign.Center);
        Label description = panel.Paragraph("description", Words.Plain(), 72, 580, 720, 160, 34, align: TextAlign.Center, stand: TextStand.Middle);
        Button hum = panel.Button("btn_equip", ButtonLook.Secondary, "spell:hum", 56, 760, 364, 128, () => popup!.OnButtonEquip());
        // Lies exactly on the hum button. Refresh shows one of the two, depending on whether the
        // tune is equipped.
        Button stop = panel.Button("btn_remove", ButtonLook.Secondary, "spell:stop", 56, 760, 364, 128, () => popup!.OnButtonRemove());
        Button improve = panel.Button("btn_upgrade", ButtonLook.Primary, "button:improve", 444, 760, 364, 128, () => popup!.OnButtonUpgrade());
        popup = frame.Root.Add(new GrowSpellViewInfo
        {
            Parts = new GrowSpellInfoParts
            {
                Title = frame.Title!, Picture = view.At("back")!.Get<Image>()!, Disc = disc, Stage = stage, Level = level, Bar = bar, Copies = copies, Description = description,
                Hum = hum, Stop = stop, Improve = improve, ImproveLock = improve.Object.Lock(344, 14, 56).Object, ImproveDot = improve.Object.RedDot(352, 12, 46).Object,
            },
        });
        return frame.Root;
    }
}

/// <summary>What the page of a tune fills.</summary>
public sealed class GrowSpellInfoParts
{
    public required Label Title { get; init; }
    public required Image Picture { get; init; }
    public required TuneDisc Disc { get; init; }
    public required TuneStage Stage { get; init; }
    public required Label Level { get; init; }
    public required Image Bar { get; init; }
    public required Label Copies { get; init; }
    public required Label Description { get; init; }
    public required Button Hum { get; init; }
    public required Button Stop { get; init; }
    public required Button Improve { get; init; }
    /// <summary>
    /// Shares a corner of the button with ImproveDot. Refresh sets them to opposite states, so they
    /// don't cover each other.
    /// </summary>
    public required SceneObject ImproveLock { get; init; }
    public required SceneObject ImproveDot { get; init; }

    /// <summary>Two side by side, or one in the middle.</summary>
    public void PlaceButtons(bool isAlone)
    {
        // Alone, a button begins at 250, so its middle is 250 + 364 / 2 = 432, in line with the
        // texts above. Both are moved, since either may be the one on show.
        foreach (Button button in (Button[])[Hum, Stop]) button.Rect.Place(isAlone ? 250 : 56, 760, 364, 128);
    }
}
