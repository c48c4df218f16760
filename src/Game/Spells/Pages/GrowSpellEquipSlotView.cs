using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Spells;

/// <summary>A place for a tune that the hero hums: taken, free, or closed until a level of the road.</summary>
public sealed class GrowSpellEquipSlotView : Component
{
    private const float DropFrom = 150;

    private Action<GrowSpellEquipSlotView>? clickCallback;
    private string unlockLevelLabel = "";
    private bool isUnlocked;

    public required TuneDisc Disc { get; init; }

    /// <summary>The ground of a place without a tune.</summary>
    public required SceneObject Ground { get; init; }

    /// <summary>On parchment a free place looks like those of other things; null where it has the ground of a closed one.</summary>
    public required SceneObject? Free { get; init; }

    public required SceneObject Lock { get; init; }

    /// <summary>Invites to put one there.</summary>
    public required SceneObject Plus { get; init; }

    /// <summary>What opens it; null where the page only shows.</summary>
    public required Label? Condition { get; init; }

    public GrowSpellEntry? Entry { get; private set; }

    /// <param name="requiredLevelLabel">"3-5".</param>
    /// <param name="onClick">Called for open places.</param>
    public void Bind(bool unlocked, string requiredLevelLabel, GrowSpellEntry? entry, Action<GrowSpellEquipSlotView> onClick)
    {
        (isUnlocked, unlockLevelLabel, clickCallback, Entry) = (unlocked, requiredLevelLabel, onClick, unlocked ? entry : null);
        Show(Entry?.BattleSpellData, Entry?.Level ?? 1);
        Plus.Active = unlocked && Entry == null;
        if (!unlocked) Condition?.Say("spell:reach", UILocalizationArgument.Raw(requiredLevelLabel));
    }

    /// <summary>Shows a tune to be read only.</summary>
    public void SetDisplayData(BattleSpellData? spellData, int level, bool unlocked)
    {
        (isUnlocked, unlockLevelLabel, clickCallback, Entry) = (unlocked, "", null, null);
        Show(unlocked ? spellData : null, Math.Max(1, level));
        Plus.Active = false;
    }

    public void OnClick()
    {
        if (isUnlocked) clickCallback?.Invoke(this);
        else if (unlockLevelLabel.Length > 0 && ToastManager.TryGetInstance(out ToastManager? toasts))
            toasts.Show(LocalizationResolver.GetLocalization("spell:equip_slot_unlock_at_level", [unlockLevelLabel]));
    }

    /// <summary>Lets its tune fall onto the line.</summary>
    /// <param name="delay">Seconds after those before it; the first one is heard.</param>
    public void PlayArrival(float delay)
    {
        Tween.KillAll(Disc.Rect, complete: true);
        float rest = Disc.Rect.AnchoredPosition.Y;
        Disc.Rect.AnchoredPosition += new Vector2(0, DropFrom);
        _ = Disc.Rect.TweenAnchoredY(rest, 0.45f).WithEase(Ease.OutBounce).WithDelay(delay).Unscaled();
        if (delay == 0) TuneKit.Hum(Entry?.BattleSpellData);
    }

    private void Show(BattleSpellData? tune, int level)
    {
        Disc.Object.Active = tune != null;
        if (tune != null) Disc.ShowTune(tune, level);
        bool isFree = tune == null && isUnlocked && Free != null;
        if (Free != null) Free.Active = isFree;
        Ground.Active = tune == null && !isFree;
        Lock.Active = !isUnlocked;
        if (Condition != null) Condition.Object.Parent!.Active = !isUnlocked;
    }

    /// <summary>A place, its middle at a point.</summary>
    /// <param name="delay">Where it is given, the place bobs like a note; see <see cref="Bobbing.Delay"/>.</param>
    internal static GrowSpellEquipSlotView AddTo(SceneObject parent, string name, float x, float y, float size, float? delay = null)
    {
        GrowSpellEquipSlotView? slot = null;
        bool isNote = delay != null;
        SceneObject root = parent.Box(name, x - size / 2, y - size / 2, size, size), ground = root.Layer("ground");
        float middle = size / 2;
        Paint(ground, isNote ? "2E1635" : "6A5A75", isNote ? "4B2B5A" : "A294AC");
        SceneObject? free = isNote ? null : root.Layer("free");
        if (free != null) Paint(free, "7C5A60", "EBD2B0");
        Image closed = root.Lock(middle, middle - (isNote ? 14 : 0), size * 0.48f), plus = root.Icon("plus", "plus", middle, middle, size * 0.4f);
        plus.Color = plus.Color.WithAlpha(0.75f);
        slot = root.Add(new GrowSpellEquipSlotView
        {
            Disc = root.Tune("disc", middle, middle, size), Ground = ground, Free = free, Lock = closed.Object, Plus = plus.Object, Condition = isNote ? root.Pill("condition", Words.Plain(), middle, middle + 80, 192, 52) : null,
        });
        if (delay is not { } later) return slot;
        root.Add(new Image { Color = Rgba.Clear });
        root.MakeButton().Clicked += () => slot.OnClick();
        root.Add(new Bobbing { Home = root.Rect.AnchoredPosition.Y, Delay = later });
        return slot;

        void Paint(SceneObject place, string rim, string face)
        {
            place.Icon("rim", "disc", middle, middle, size).Color = Rgba.Hex(rim);
            place.Icon("face", "disc", middle, middle, size * 0.91f).Color = Rgba.Hex(face);
        }
    }
}
