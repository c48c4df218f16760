using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Gear;
using HammerHatch.Names;
using HammerHatch.Player;
using HammerHatch.Ui;

namespace HammerHatch.Rivals;

/// <summary>
/// The search for an opponent: first somebody's eyes in the bushes, then both sides. It can be given up while it searches; afterwards it
/// covers the battle that begins behind it. The other file builds it.
/// </summary>
public sealed partial class UIMatching : Page
{
    private const string PlayerShowcaseAddress = "player";
    private const string EvenlyMatchedLocalizationKey = "matching:evenly_matched_opponent", WeakOpponentLocalizationKey = "matching:weak_opponent";
    private const string StrongOpponentLocalizationKey = "matching:strong_opponent";
    private const float SearchDotIntervalSeconds = 0.35f;

    private MatchingArgs args = new();
    private Action? onCanceled;
    private Template? playerTemplate;

    /// <summary>Moves on with every change of state: dots of an earlier one stop.</summary>
    private int stateVersion;
    private int characterShowcaseRequestVersion;

    /// <summary>Whether it shows somebody's search. One that was given up or closed shows nothing any more.</summary>
    public bool IsInitialized { get; private set; }

    public override PageLook Look => new(OverHeader: true, StaysInBattle: true, IsQuiet: true);

    public override void OnBack() => OnButtonCancel();

    /// <summary>Begins a search.</summary>
    public void Initialize(MatchingArgs? newArgs)
    {
        stateVersion++;
        args = newArgs ?? new MatchingArgs();
        (callbackClose, onCanceled) = (args.callbackClose, args.onCanceled);
        IsInitialized = true;
        Self.Show(args.self);
        Opponent.Show(args.opponent);
        if (args.opponent != null)
        {
            matchedLocalization.SetLocalizationKey(args.opponentDisplayType switch
            {
                MatchingOpponentDisplayType.Weak => WeakOpponentLocalizationKey,
                MatchingOpponentDisplayType.Strong => StrongOpponentLocalizationKey,
                _ => EvenlyMatchedLocalizationKey,
            });
        }
        ShowSearching();
        ShowFiguresAsync(++characterShowcaseRequestVersion).Forget(static exception => GLog.LogError("=== UIMatching: 角色装备展示失败 ===\n" + exception));
    }

    public void ShowSearching()
    {
        if (!IsInitialized) return;
        int version = ++stateVersion;
        ShowState(isMatched: false);
        PlayDotsAsync(version).Forget();
    }

    public void ShowMatchedPreview()
    {
        if (!IsInitialized) return;
        stateVersion++;
        ShowState(isMatched: true);
        AudioManager.PlayEffect(sfxMatched);
    }

    /// <summary>Gives the search up; whoever was found is fought.</summary>
    public void OnButtonCancel()
    {
        if (!IsInitialized || !objSearching.Active) return;
        Action? canceled = onCanceled;
        End();
        canceled?.Invoke();
    }

    public void CloseMatching()
    {
        if (IsInitialized) End();
    }

    protected override void OnHide()
    {
        IsInitialized = false;
        stateVersion++;
        characterShowcaseRequestVersion++;
        Self.Clear();
        Opponent.Clear();
    }

    private void End()
    {
        IsInitialized = false;
        stateVersion++;
        onCanceled = null;
        CloseUI();
    }

    /// <summary>One, two, three, and again.</summary>
    private async Task PlayDotsAsync(int version)
    {
        for (int count = 1; this.Exists() && IsInitialized && version == stateVersion && objSearching.Active; count = count % searchDots.Length + 1)
        {
            for (int i = 0; i < searchDots.Length; i++) searchDots[i].Active = i < count;
            eyes.LookAt(searchDots[count - 1]);
            await Wait.UnscaledSeconds(SearchDotIntervalSeconds);
        }
    }

    private async Task ShowFiguresAsync(int version)
    {
        if (!Self.WantsFigure && !Opponent.WantsFigure) return;
        playerTemplate ??= await GameAsset.GetPrefabAsync(PlayerShowcaseAddress);
        if (!IsCurrent()) return;
        if (playerTemplate == null)
        {
            GLog.LogError("=== UIMatching: player showcase prefab not found - " + PlayerShowcaseAddress + " ===");
            return;
        }
        await Self.ShowFigureAsync(playerTemplate, "self", IsCurrent);
        if (IsCurrent()) await Opponent.ShowFigureAsync(playerTemplate, "opponent", IsCurrent);

        bool IsCurrent() => this.Exists() && IsActiveAndEnabled && IsInitialized && version == characterShowcaseRequestVersion;
    }
}

/// <summary>One side of the page: a plate with face and name, and a living figure in what it wears.</summary>
public sealed class MatchingSide : Component
{
    /// <summary>Riders sit high; they must find room below the plate.</summary>
    private const float RiderScale = 0.72f;

    private LabelFont? nameFont;
    private MatchingParticipantDisplaySnapshot? person;

    /// <summary>The player's own hero keeps his colours; others have those of their faces.</summary>
    public required bool IsPlayer { get; init; }

    /// <summary>All that is seen of this side.</summary>
    public required SceneObject Root { get; init; }

    public required AvatarViewSlot Face { get; init; }

    public required Label Name { get; init; }

    public required UIShowcaseSlot Showcase { get; init; }

    /// <summary>Stands there where nobody knows what he wears.</summary>
    public required Image Picture { get; init; }

    public bool WantsFigure => person?.gearSnapshot != null;

    public void Show(MatchingParticipantDisplaySnapshot? shown)
    {
        person = shown;
        if (shown == null) return;
        if (shown.avatarDynamic != null) Face.SetDynamicData(shown.avatarDynamic, shown.gender);
        else Face.SetData(shown.avatarData, shown.avatarFrameData, shown.gender);
        Showcase.Object.Active = WantsFigure;
        Picture.Enabled = false;
        if (!WantsFigure && shown.avatarData is { icon.IsValid: true } avatar) GameAssetControl.AssignSpriteUI(avatar.icon.Address, Picture);
        Picture.Object.Active = !WantsFigure;
        Name.Text = AgentNameGeneratorDefault.WithSpaces(shown.displayName ?? "");
        (nameFont ??= new LabelFont(Name)).UseLanguageAsync(shown.languageCode).Forget();
    }

    public async Task ShowFigureAsync(Template template, string label, Func<bool> isCurrent)
    {
        if (person is not { gearSnapshot: { } worn } || HeroStage.Current is not { } stage) return;
        if (Showcase.ShowAndGetObject(template) is not { } figure)
        {
            GLog.LogError("=== UIMatching: " + label + " UIShowcase 创建失败 ===");
            return;
        }
        if (!string.IsNullOrEmpty(worn.mountId)) figure.Transform.LocalScale *= RiderScale;
        // The player chose face and body each for himself.
        UserAvatarDynamicData? face = IsPlayer ? null : person.avatarDynamic;
        bool isDressed = await stage.DressAsync(figure, worn, HeroLook.BodyOf(face, person.gender) == UserGender.Female, HeroLook.ColorsOf(face));
        if (!isCurrent() || !figure.Exists()) return;
        if (!isDressed) GLog.LogError("=== UIMatching: " + label + " 装备快照应用失败 ===");
        stage.Pose(figure, isHappy: false);
        if (!IsPlayer) Showcase.PaintAhead(figure);
    }

    public void Clear()
    {
        nameFont?.Cancel();
        Showcase.Clear();
    }
}
