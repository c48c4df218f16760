using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Rewards;

/// <summary>A chest: the player opens it, and things hop out one after the other. They are his already; the page only shows them.</summary>
public sealed partial class UIRewardChest : Page<RewardChestOpenArgs>
{
    private const float EntranceDuration = 0.3f, RewardRevealDuration = 0.25f, RewardRevealInterval = 0.08f;
    private const string IdleState = "idle", OpeningState = "TurnOn";

    /// <summary>When the lid flies, as a share of the opening.</summary>
    private const float LidFlies = 0.5f;

    private ChestState state;

    /// <summary>Number of the present showing: what waits compares it afterwards.</summary>
    private int showing;

    private enum ChestState { Entrance, Ready, Opening, Revealed, Left }

    public override PageLook Look { get; } = new(OverHeader: true, IsQuiet: true);

    /// <summary>The closed chest with its name and the way to open it.</summary>
    public required SceneObject Closed { get; init; }

    public required SceneObject Chest { get; init; }

    public required FigurePlace ChestFigure { get; init; }

    public required Label Title { get; init; }

    public required Label Line { get; init; }

    /// <summary>Asks to open it.</summary>
    public required SceneObject Prompt { get; init; }

    /// <summary>The open chest with all around it.</summary>
    public required SceneObject Opened { get; init; }

    public required Image OpenChest { get; init; }

    /// <summary>Said where nothing came out.</summary>
    public required SceneObject Nothing { get; init; }

    public required SceneObject CloseTip { get; init; }

    public required SceneObject RewardRoot { get; init; }

    public required Template RewardSlot { get; init; }

    public required Image Flash { get; init; }

    public required PetPair Pets { get; init; }

    /// <summary>Opens the chest, or leaves it once everything has come out.</summary>
    public void GoOn()
    {
        if (state == ChestState.Ready) RevealAsync().Forget();
        else if (state == ChestState.Revealed) Leave();
    }

    public override void OnBack() => GoOn();

    public override void OnConfirm() => GoOn();

    protected override void OnShow()
    {
        callbackClose = Args.callbackClose;
        RewardRoot.ClearChildren();
        Closed.Active = Prompt.Active = true;
        Opened.Active = CloseTip.Active = false;
        Flash.Color = Flash.Color.WithAlpha(0);
        Pets.Wait();
        EnterAsync().Forget();
    }

    protected override void Refresh()
    {
        ChestData? look = AllChest.LookOf(Args.chestRarity);
        string picture = look?.icon.Address ?? "pic_chest_normal";
        ChestFigure.Show(picture);
        OpenChest.Sprite = KitArt.Sprite(picture + "_open");
        Title.Say(look?.displayName ?? "");
    }

    /// <summary>Who leaves before everything came out leaves all the same: somebody may wait for it.</summary>
    protected override void OnHide()
    {
        showing++;
        if (state == ChestState.Left) return;
        state = ChestState.Left;
        Args.End(isCompleted: false);
    }

    private void Leave()
    {
        RewardChestOpenArgs args = Args;
        state = ChestState.Left;
        // Whoever goes on from here may open something, which must not find this page still over the header.
        try { CloseUI(); }
        finally { args.End(isCompleted: true); }
    }

    private async Task EnterAsync()
    {
        int mine = ++showing;
        state = ChestState.Entrance;
        bool isPeek = Args.rewardArgs is not { displayRewards.Count: > 0 };
        Line.Object.Active = !isPeek;
        Nothing.Active = isPeek;
        ChestFigure.Animator.Play(IdleState);
        Chest.Transform.LocalScale = Vector2.Zero;
        await Chest.Transform.TweenScale(1, EntranceDuration).WithEase(Ease.OutBack).Unscaled();
        if (mine != showing) return;
        state = ChestState.Ready;
        Args.onOpened?.Invoke();
    }

    private async Task RevealAsync()
    {
        int mine = showing;
        state = ChestState.Opening;
        Args.onOpenStarted?.Invoke();
        AudioManager.PlayEffect("sfx_ui_chest_open");
        Prompt.Active = false;
        ChestFigure.Animator.Play(OpeningState);
        if (!await Reaches(LidFlies, mine)) return;
        Flash.Color = Flash.Color.WithAlpha(0.9f);
        _ = Flash.TweenAlpha(0, 0.2f).Unscaled();
        if (!await Reaches(1, mine)) return;

        Closed.Active = false;
        Opened.Active = true;
        MakeRoom();
        IEnumerable<RewardDisplayData?>? entries = Args.rewardArgs?.displayRewards.Where(static entry => entry is { IsValid: true });
        List<SceneObject> views = RewardRows.Create(entries, RewardSlot, RewardRoot);
        float size = RewardRows.Arrange(views, SlotSize, SlotGap, SlotsTop, SlotsRoom);
        for (int i = 0; i < views.Count; i++)
        {
            if (i > 0) await Wait.UnscaledSeconds(RewardRevealInterval);
            if (mine != showing) return;
            await views[i].Rect.TweenScale(size, RewardRevealDuration).WithEase(Ease.OutBack).Unscaled();
            if (mine != showing) return;
        }
        CloseTip.Active = true;
        state = ChestState.Revealed;
    }

    /// <summary>Waits for a moment of the opening; false where the page has gone meanwhile.</summary>
    private async Task<bool> Reaches(float share, int mine)
    {
        do await Wait.NextFrame();
        while (mine == showing && ChestFigure.Animator is { IsActiveAndEnabled: true, CurrentState: { Name: OpeningState } opening }
            && opening.NormalizedTime < share);
        return mine == showing;
    }
}
