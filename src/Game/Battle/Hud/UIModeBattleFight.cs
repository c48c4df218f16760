using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>
/// What is seen over a fight: how far it has come, what the hero can do, and what he has won. A duel has no waves; it shows who fights
/// whom instead.
/// </summary>
public sealed class UIModeBattleFight : UIBase
{
    public const string Address = FightTemplate.Address;

    /// <summary>The level that must be won before battles can run faster.</summary>
    private const int BattleSpeedUnlockChapterId = 1, BattleSpeedUnlockLevelId = 7;

    /// <summary>Pixels by which the controls stand lower in a duel.</summary>
    private const float DuelFootDrop = 108;

    public BattleToken? battleToken { get; set; }

    public BattleWave? battleWave { get; set; }

    public BattleSpellView? battleSpell { get; set; }

    public BattleSpeed? battleSpeed { get; set; }

    /// <summary>Everything on the page.</summary>
    public CanvasGroup? topCanvasGroup { get; set; }

    public BattleDuelists? duelists { get; set; }

    /// <summary>What has been won; a duel has none.</summary>
    public SceneObject? loot { get; set; }

    /// <summary>Pause, tunes and speed.</summary>
    public RectTransform? foot { get; set; }

    /// <summary>Lies below the land of a duel.</summary>
    public SceneObject? earth { get; set; }

    public static SceneObject Build() => FightTemplate.Build();

    public void OnInit(UIBattleFightArgs? args)
    {
        battleWave ??= Object.Find<BattleWave>();
        battleSpell ??= Object.Find<BattleSpellView>();
        BattleLaunchRequest? request = BattleEntryService.CurrentRequest;
        bool isDuel = request?.source.IsDuel() == true;
        if (duelists != null) duelists.Object.Active = isDuel;
        if (battleToken != null) battleToken.Object.Active = !isDuel;
        if (battleWave != null) battleWave.Object.Active = !isDuel;
        if (loot != null) loot.Active = !isDuel;
        if (earth != null) earth.Active = isDuel;
        if (foot != null) foot.AnchoredPosition = new Vector2(0, isDuel ? -DuelFootDrop : 0);
        if (battleSpell != null)
        {
            battleSpell.Object.Active = true;
            battleSpell.Init();
            battleSpell.Register();
        }
        if (isDuel) duelists?.Show(request!.plunderMatch);
        else
        {
            battleToken?.Init();
            battleToken?.Register();
            battleWave?.Init();
            battleWave?.Register();
        }
        if (battleSpeed != null)
        {
            battleSpeed.Object.Active = CampaignProgress.Current.CompletedLevelCount >= (BattleSpeedUnlockChapterId - 1) * 10 + BattleSpeedUnlockLevelId;
            // Who has no button yet cannot have chosen: the machine remembers somebody else's game.
            if (!battleSpeed.Object.Active) BattleSpeedUtility.SetPreferredSpeed(BattleSpeedType.x1);
            else battleSpeed.Refresh();
        }
        topCanvasGroup.ApplyVisible(true);
    }

    public void OnFight(UIBattleFightArgs? args) => topCanvasGroup.ApplyVisible(true);

    public void OnClickPause()
    {
        if (BattleSystem.TryGetInstance(out BattleSystem? battle)) battle.OnPause();
    }

    protected override void OnEnable()
    {
        EventManager.StartListening<UIBattleFightArgs>(EventNameModeBattle.EVENT_BATTLE_FIGHT_INIT_UI, OnInit);
        EventManager.StartListening<UIBattleFightArgs>(EventNameModeBattle.EVENT_BATTLE_ON_FIGHT_UI, OnFight);
    }

    protected override void OnDisable()
    {
        battleToken?.Unregister();
        battleWave?.Unregister();
        battleSpell?.Unregister();
        EventManager.StopListening<UIBattleFightArgs>(EventNameModeBattle.EVENT_BATTLE_FIGHT_INIT_UI, OnInit);
        EventManager.StopListening<UIBattleFightArgs>(EventNameModeBattle.EVENT_BATTLE_ON_FIGHT_UI, OnFight);
    }
}
