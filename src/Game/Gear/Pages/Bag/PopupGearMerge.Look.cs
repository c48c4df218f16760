/*
 * Builds the merge popup and plays its animation. Build makes the whole tree first and the
 * PopupGearMerge component last, since the component takes the finished nodes as its required
 * members. ShowOutcome reads selectedGears, which the popup's logic fills, and runs again after
 * each change of the selection. Fuse is awaited once a merge has succeeded and ends before the
 * reward is shown.
 */
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

public sealed partial class PopupGearMerge
{
    /// <summary>
    /// Place is the side of a picked cell, Cell that of a list cell. UnknownX and UnknownY are the
    /// middle of the unknown piece within the table: its box of 144 starts 72 to the left of it and
    /// 72 above.
    /// </summary>
    private const float Place = 124, Cell = 162, UnknownX = 834, UnknownY = 110;

    /// <summary>Seconds in which the five come together, and of the flash after it.</summary>
    private const float FuseSeconds = 0.3f, FlashSeconds = 0.24f;

    /// <summary>The unknown piece, with its rays.</summary>
    public required RarityViewNode Unknown { get; init; }

    public required SceneObject UnknownRays { get; init; }

    /// <summary>The light in which the five become one.</summary>
    public required SceneObject Flash { get; init; }

    /// <summary>Says what becomes of what.</summary>
    public required Label Outcome { get; init; }

    public required Button MergeButton { get; init; }

    public override void Refresh() => ShowOutcome();

    /// <summary>Shows what the picked pieces would become.</summary>
    private void ShowOutcome()
    {
        // The sentence and the coming rarity show from the first piece on, but the rays and the
        // button wait for the full count.
        bool isFull = selectedGears.Count == GearSystem.MergeRequiredCount;
        Rarity next = Rarity.None;
        // Picked pieces share one rarity, so the first speaks for them. This is false for an empty
        // selection and for a rarity with no next one; then the frame falls back to Common and the
        // hint replaces the sentence.
        bool isKnown = selectedGears.Count > 0 && RarityUtility.TryGetNext(selectedGears[0].userGear.rarity, out next);
        Unknown.SetRarity(isKnown ? next : Rarity.Common);
        UnknownRays.Active = isFull;
        MergeButton.SetUsable(isFull, "gear:merge_hint");
        if (!isKnown) Outcome.Say("gear:merge_hint");
        else Outcome.Object.Get<UILocalizationHandler>()!.SetDynamicText(LocalForm.Sentence("gear:merge_outcome",
            LocalizationResolver.GetLocalization(RarityUtility.GetLocalizationKey(selectedGears[0].userGear.rarity)), LocalizationResolver.GetLocalization(RarityUtility.GetLocalizationKey(next))));
    }

    /// <summary>The five slide into the unknown piece, which flashes.</summary>
    private async Task Fuse()
    {
        foreach (GearMergeSelectSlotView place in listSelectedGear)
        {
            RectTransform piece = place.objMergeSlotView.Rect;
            // The half sizes cancel out, which leaves (834, -110) less the place's own anchored
            // position. A place at (88, -102), for example, gives a way of (746, -8).
            var way = new Vector2(UnknownX - Place / 2, Place / 2 - UnknownY) - place.Object.Rect.AnchoredPosition - new Vector2(-Place / 2, Place / 2);
            _ = piece.TweenAnchored(piece.AnchoredPosition + way, FuseSeconds).WithEase(Ease.InBack).Unscaled();
            _ = piece.TweenScale(0.4f, FuseSeconds).WithEase(Ease.InQuad).Unscaled();
        }
        // The tweens above are not awaited. This wait has their length and, like them, runs on
        // unscaled time, so the places are cleared when the pieces have arrived.
        await Wait.UnscaledSeconds(FuseSeconds);
        // The popup can be gone after the wait, and its nodes must then be left alone.
        if (!this.Exists()) return;
        foreach (GearMergeSelectSlotView place in listSelectedGear) place.Clear();
        Flash.Active = true;
        Flash.RestartParticles();
        Transform unknown = Unknown.Object.Transform;
        unknown.LocalScale = new(1.3f);
        _ = unknown.TweenScale(1, FlashSeconds).WithEase(Ease.OutBack).Unscaled();
        await Wait.UnscaledSeconds(FlashSeconds);
    }

    public static SceneObject Build()
    {
        // The click handlers below capture this variable, not its present value. It is set in the
        // return statement, so they find the popup when they run.
        PopupGearMerge? popup = null;
        PopupFrame frame = FrameKit.Popup(GearSystem.PopupGearMergeName, "gear:merge_title", 1032, 1560);
        SceneObject panel = frame.Panel, table = panel.Plate("table", "plate_dark", 44, 92, 944, 268).Object;
        GearMergeSelectSlotView[] places = [.. Enumerable.Range(0, GearSystem.MergeRequiredCount).Select(i => PickedPlace(table, i))];
        table.Icon("arrow", "arrow", 724, 104, 60);
        SceneObject rays = table.Box("rays", UnknownX, UnknownY, 0, 0);
        rays.Glow(0, 0, 170, Rgba.Hex("B9F28C").WithAlpha(0.8f));
        rays.Rays("turning", 0, 0, 150, Rgba.Hex("F0FFD0").WithAlpha(0.9f));
        SceneObject unknown = table.Box("unknown", UnknownX - 72, UnknownY - 72, 144, 144);
        RarityViewNode frameOfUnknown = unknown.RarityFrame(144);
        unknown.Title("mark", Words.Plain("?"), 72, 68, 130, 88);
        SceneObject flash = table.Box("flash", UnknownX, UnknownY, 0, 0);
        flash.Add(new EffectHolder { Address = "vfx_ui_merge" });
        Label outcome = table.Title("outcome", Words.Plain(), 472, 222, 900, 30, KitColors.Gold);

        // The label starts empty and RefreshRarityText fills it. It is looked up below by its
        // child name, "text".
        Button filter = panel.Button("btn_rarity", ButtonLook.Secondary, Words.Plain(), 52, 392, 452, 96, () => popup!.OnButtonRarityChoose(), icon: "icon_glyph_filter");
        panel.Button("btn_add_five", ButtonLook.Secondary, "gear:add_five", 528, 392, 452, 96, () => popup!.OnButtonAddAll(), icon: "icon_glyph_plus")
            .Object.Add(new TutorialButtonTarget { buttonId = "btn_gear_add_five" });
        panel.Card("card", 44, 516, 944, 820);
        // The list ends where the card's foot begins: 528 + 808 and 516 + 820 both come to 1336,
        // less CardFoot. The cells go into the returned node, while its parent is the scroll
        // window that objList shows or hides.
        SceneObject list = panel.ScrollGrid("list", 44, 528, 944, 808 - ListKit.CardFoot, 5, Cell, 17, new Box(32, 22, 0, 40)), window = list.Parent!;
        panel.ListShade(52, 1336 - ListKit.CardFoot, 928);
        SceneObject empty = panel.Box("empty", 116, 780, 800, 300);
        empty.Paragraph("text", "gear:merge_empty", 0, 90, 800, 120, 36, KitColors.Quiet, TextAlign.Center, TextStand.Middle);
        Button merge = frame.FootButton("btn_merge_five", ButtonLook.Primary, "gear:merge", clicked: () => popup!.OnButtonMerge());
        merge.Object.Add(new TutorialButtonTarget { buttonId = "btn_gear_merge_five" });

        return (popup = frame.Root.Add(new PopupGearMerge
        {
            closeAnimator = frame.Root.Get<Animator>(),
            rectGearList = list,
            gearListScrollRect = window.Get<ScrollView>()!,
            gearMergeSlotPrefab = () => GearMergeSlotView.Build(Cell),
            gearListRevealEffect = list.CellsComeIn(),
            listSelectedGear = places,
            objEmpty = empty,
            objList = window,
            textCurrentRarity = filter.Object.At("text")!.Get<Label>()!,
            Unknown = frameOfUnknown,
            UnknownRays = rays,
            Flash = flash,
            Outcome = outcome,
            MergeButton = merge,
        })).Object;
    }

    private static GearMergeSelectSlotView PickedPlace(SceneObject table, int index)
    {
        // Five places of 124 in steps of 134 leave gaps of 10; the last runs from 562 to 686,
        // short of the arrow.
        SceneObject root = table.Box("place_" + (index + 1), 26 + index * 134, 40, Place, Place);
        SceneObject empty = root.Plate("empty", "slot_empty", 0, 0, Place, Place, Place / 160).Object;
        GearCell cell = root.GearCell("gear", 0, 0, Place);
        return root.Add(new GearMergeSelectSlotView
        {
            objEmpty = empty,
            objMergeSlotView = cell.Root,
            gearMergeSlotView = cell.Root.Add(new GearMergeSlotView { rarityView = cell.Rarity, icon = cell.Icon, objEnhancement = cell.Badge, textEnhancement = cell.Level }),
        });
    }
}
