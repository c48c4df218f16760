/*
 * Lays out drawn gear as tiles over a dimmed page and closes at a press outside them. Build makes
 * the empty window; OnOpen then notes the frame and has RefreshRewards make one ChestSlot for each
 * entry in the args. The slots' rectangles are kept in rewardSlots, against which FrameUpdate
 * tests a press. ChestSlot.Build makes a blank tile, and SetData gives it colour, picture and
 * name.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

public sealed class PopupChestRewardArgs() : PopupArgs(PopupChestReward.Address)
{
    /// <summary>
    /// Null opens the popup without tiles, so that a later press anywhere closes it.
    /// </summary>
    public List<GearEntry>? rewards;
}

/// <summary>What was in the chest, as tiles. A press beside them closes it.</summary>
public sealed class PopupChestReward : PopupBase<PopupChestRewardArgs>, IFrameUpdate
{
    public const string Address = "popup_chest_reward";

    private const int Columns = 4;

    /// <summary>Height of the middle of all rows together.</summary>
    private const float Middle = 1040;

    private readonly List<RectTransform> rewardSlots = [];
    private int openFrame;

    public required SceneObject rewardListRoot { get; init; }

    public static SceneObject Build()
    {
        SceneObject root = FrameKit.Screen(Address);
        // The editor's bars stay bright, so that its buttons draw the next chest at once.
        root.Area("veil", 0, ToolFrames.BarHeight, 1080, ToolFrames.FootTop - ToolFrames.BarHeight, Rgba.Hex("101114").WithAlpha(0.6f));
        root.Add(new PopupChestReward { rewardListRoot = root.Layer("rewards") });
        return root;
    }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        openFrame = Time.Frame;
        RefreshRewards(Args.rewards);
    }

    /// <summary>The press that opened it never closes it.</summary>
    public void FrameUpdate()
    {
        if (UiSystem.PointerPressed && Time.Frame != openFrame && !IsPointerOnRewardSlot(UiSystem.PointerPosition)) OnClose();
    }

    /// <summary>
    /// The gaps between tiles count as outside, so a press there closes the popup too.
    /// </summary>
    private bool IsPointerOnRewardSlot(Vector2 place) => rewardSlots.Exists(slot => slot.Contains(place));

    private void RefreshRewards(List<GearEntry>? rewards)
    {
        // Rectangles and tiles go together, or presses would be tested against tiles that are
        // gone.
        rewardSlots.Clear();
        rewardListRoot.ClearChildren();
        if (rewards == null) return;
        // Rounds up: 10 pieces make (10 + 3) / 4 = 3 rows, 3 * 304 - 12 = 900 high, so that top is
        // 1040 - 450 = 590.
        int rows = (rewards.Count + Columns - 1) / Columns;
        float top = Middle - (rows * ChestSlot.StepY - ChestSlot.Gap) / 2;
        for (int i = 0; i < rewards.Count; i++)
        {
            // A short last row is centred by itself: of 10 pieces it holds 2, is 486 wide and
            // starts at 540 - 243 = 297, while a full row starts at 48.
            int row = i / Columns, inRow = Math.Min(Columns, rewards.Count - row * Columns);
            float left = 540 - (inRow * ChestSlot.StepX - ChestSlot.Gap) / 2;
            ChestSlot slot = ChestSlot.Build(rewardListRoot, left + i % Columns * ChestSlot.StepX, top + row * ChestSlot.StepY);
            slot.SetData(rewards[i]);
            rewardSlots.Add(slot.Rect);
        }
    }
}

/// <summary>One piece, on the colour of its rarity.</summary>
public sealed class ChestSlot : Component
{
    public const float Gap = 12, StepX = Width + Gap, StepY = Height + Gap;

    private const float Width = 237, Height = 292, NameHeight = 60, IconRoom = 172;

    public required Image[] bg { get; init; }

    public required Image icon { get; init; }

    public required Label textName { get; init; }

    public static ChestSlot Build(SceneObject parent, float x, float y)
    {
        const float above = Height - NameHeight, radius = 12;
        Image strip = parent.ToolPlate("slot", x, y, Width, Height, Rgba.White, radius);
        SceneObject tile = strip.Object;
        tile.ToolPlate("shade", 0, 0, Width, Height, ToolColors.Plate.WithAlpha(0.84f), radius);
        // The edge fills out the rounded lower corners of the face, so that the bright part ends
        // in a straight line above the name.
        Image face = tile.ToolPlate("face", 0, 0, Width, above, Rgba.White, radius), edge = tile.Area("edge", 0, above - radius, Width, radius, Rgba.White);
        Label name = tile.ToolWord("name", "", Width / 2, Height - NameHeight / 2, Width - 20, 24, align: TextAlign.Center);
        name.SmallestSize = 17;
        return tile.Add(new ChestSlot { bg = [strip, face, edge], icon = tile.Icon("icon", (Sprite?)null, Width / 2, above / 2, IconRoom), textName = name });
    }

    public void SetData(GearEntry entry)
    {
        // Without a UtilityColor the tile is white.
        Rgba color = UtilityColor.TryGetInstance(out UtilityColor? colors) ? colors.GetRarityColor(entry.PreviewRarity) : Rgba.White;
        foreach (Image part in bg) part.Color = color;
        icon.Enabled = entry.sprite != null;
        if (entry.sprite != null) icon.ShowPainted(entry.sprite, IconRoom);
        // A blank key gives way to the id, so that the piece still has a name.
        textName.Tell(string.IsNullOrWhiteSpace(entry.displayKey) ? entry.id : LocalizationResolver.GetLocalization(entry.displayKey));
    }
}
