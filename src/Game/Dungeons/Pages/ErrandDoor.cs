using HammerHatch.Assets;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Dungeons;

/// <summary>A door of the street: building, guard, keys, and the button to knock.</summary>
public sealed class ErrandDoor : Component
{
    private const float KnockSeconds = 0.42f, Hop = 8, ComeSeconds = 0.24f, ComeStep = 0.05f, ComeFrom = 30;

    /// <summary>Seconds that a new level is to be seen after a victory.</summary>
    private const float LevelSeconds = 2.6f;

    private bool isKnocking;
    private int shownLevel, shownKeys = -1;
    private float placedAt;
    private Vector2 buildingPlace;

    public required DungeonDoor Door { get; init; }

    public required RectTransform Building { get; init; }

    public required Label KeyCount { get; init; }

    public required Button Knock { get; init; }

    /// <summary>Hangs over the door when its level has risen.</summary>
    public required CountingNumber Level { get; init; }

    /// <summary>Moves it, unless it stands there or is just coming there.</summary>
    public void PutAt(float top)
    {
        if (placedAt == top) return;
        placedAt = top;
        Tween.KillAll(Rect);
        Rect.Place(24, top, Rect.Size.X, Rect.Size.Y);
    }

    /// <summary>Comes from below, the later the further down it stands.</summary>
    public void ComeIn(int place)
    {
        Tween.KillAll(Rect, complete: true);
        float to = Rect.AnchoredPosition.Y;
        Rect.AnchoredPosition -= new Vector2(0, ComeFrom);
        _ = Rect.TweenAnchoredY(to, ComeSeconds).WithDelay(place * ComeStep).WithEase(Ease.OutBack).Unscaled();
    }

    /// <param name="isNext">It is the door to go to now.</param>
    public void Refresh(bool isNext)
    {
        Knock.SetLook(isNext ? ButtonLook.Primary : ButtonLook.Secondary);
        int keys = ItemControl.CountOwned(Door.KeyItemName);
        KeyCount.ShowKeys(Door.KeyItemName);
        if (shownKeys >= 0 && keys > shownKeys) KeyCount.Object.Parent!.Pop();
        shownKeys = keys;

        int level = DungeonSystem.userdata.GetLevel(Door.FeatureName), before = shownLevel;
        shownLevel = level;
        if (before > 0 && level > before) ShowLevelAsync(before, level).Forget();
    }

    /// <summary>Knocks three times, and the house hops. False where it is knocked at already, or the page was left meanwhile.</summary>
    public async Task<bool> KnockAsync()
    {
        if (isKnocking) return false;
        isKnocking = true;
        AudioManager.PlayEffect("sfx_ui_knock", AudioSFXChannel.UI);
        try { await Tween.Value(0, 3, KnockSeconds, hops => Lift(Hop * MathF.Abs(MathF.Sin(hops * MathF.PI)))).WithTarget(this).Unscaled(); }
        finally { isKnocking = false; }
        return this.Exists() && IsActiveAndEnabled;
    }

    protected override void OnCreate()
    {
        buildingPlace = Building.AnchoredPosition;
        Level.Object.Active = false;
    }

    protected override void OnDisable()
    {
        Tween.KillAll(this, complete: true);
        Lift(0);
        Level.Object.Active = false;
    }

    private void Lift(float height) => Building.AnchoredPosition = buildingPlace + new Vector2(0, height);

    private async Task ShowLevelAsync(int before, int level)
    {
        Level.Object.Active = true;
        Level.Set(before);
        Level.Object.Pop(from: 0.2f);
        await Wait.UnscaledSeconds(0.5f);
        if (!this.Exists() || !Level.Object.ActiveInHierarchy) return;
        AudioManager.PlayEffect("sfx_ui_level_up", AudioSFXChannel.UI);
        Level.CountTo(level);
        Level.Object.Pop();
        await Wait.UnscaledSeconds(LevelSeconds);
        if (this.Exists()) Level.Object.Active = false;
    }
}
