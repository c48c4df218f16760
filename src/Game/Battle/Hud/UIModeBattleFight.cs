using HammerHatch.Engine.Tweens;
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

    private const float LightSeconds = 0.3f, Brightness = 0.75f;

    private readonly Listeners listeners = new();

    public required BattleToken battleToken { get; init; }

    public required BattleWave battleWave { get; init; }

    public required BattleSpellView battleSpell { get; init; }

    public required BattleSpeed battleSpeed { get; init; }

    /// <summary>Everything on the page.</summary>
    public required CanvasGroup topCanvasGroup { get; init; }

    public required BattleDuelists duelists { get; init; }

    /// <summary>What has been won; a duel has none.</summary>
    public required SceneObject loot { get; init; }

    /// <summary>Pause, tunes and speed.</summary>
    public required RectTransform foot { get; init; }

    /// <summary>Lies below the land of a duel.</summary>
    public required SceneObject earth { get; init; }

    /// <summary>Covers everything.</summary>
    public required Image light { get; init; }

    public static SceneObject Build() => FightTemplate.Build();

    public void OnInit(UIBattleFightArgs? args)
    {
        BattleLaunchRequest? request = BattleEntryService.CurrentRequest;
        bool isDuel = request?.source.IsDuel() == true;
        duelists.Object.Active = isDuel;
        battleToken.Object.Active = !isDuel;
        battleWave.Object.Active = !isDuel;
        loot.Active = !isDuel;
        earth.Active = isDuel;
        foot.AnchoredPosition = new Vector2(0, isDuel ? -DuelFootDrop : 0);
        battleSpell.Init();
        battleSpell.Register();
        if (isDuel) duelists.Show(request!.plunderMatch);
        else
        {
            battleToken.Init();
            battleToken.Register();
            battleWave.Init();
            battleWave.Register();
        }
        battleSpeed.Object.Active = CampaignProgress.Current.CompletedLevelCount >= (BattleSpeedUnlockChapterId - 1) * 10 + BattleSpeedUnlockLevelId;
        // Who has no button yet cannot have chosen: the machine remembers somebody else's game.
        if (!battleSpeed.Object.Active) BattleSpeedUtility.SetPreferredSpeed(BattleSpeedType.x1);
        else battleSpeed.Refresh();
        topCanvasGroup.ApplyVisible(true);
        LeaveHomeBehind();
        ShineUp();
    }

    public void OnFight(UIBattleFightArgs? args) => topCanvasGroup.ApplyVisible(true);

    public void OnClickPause()
    {
        if (BattleSystem.TryGetInstance(out BattleSystem? battle)) battle.OnPause();
    }

    /// <summary>What is still flying and counting there would do so over the fight.</summary>
    private static void LeaveHomeBehind()
    {
        if (UIFlyerSystem.TryGetInstance(out UIFlyerSystem? flyers)) flyers.Clear();
        if (ToastManager.TryGetInstance(out ToastManager? toasts)) toasts.ClearCustom();
    }

    /// <summary>The home is gone from one frame to the next; a light that fades, as from a hammer's blow, turns that into a beginning.</summary>
    private void ShineUp()
    {
        light.Object.Active = true;
        light.Color = light.Color.WithAlpha(Brightness);
        _ = light.TweenAlpha(0, LightSeconds).WithEase(Ease.OutQuad).Unscaled().OnComplete(() => light.Object.Active = false);
    }

    protected override void OnEnable()
    {
        listeners.Add<UIBattleFightArgs>(EventNameModeBattle.EVENT_BATTLE_FIGHT_INIT_UI, OnInit);
        listeners.Add<UIBattleFightArgs>(EventNameModeBattle.EVENT_BATTLE_ON_FIGHT_UI, OnFight);
    }

    protected override void OnDisable()
    {
        battleToken.Unregister();
        battleWave.Unregister();
        battleSpell.Unregister();
        listeners.End();
    }
}
