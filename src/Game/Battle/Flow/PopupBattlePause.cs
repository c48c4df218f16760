using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Text;
using HammerHatch.Player;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>
/// Asks, while a battle stands still, whether to go on or to go home. Every way to close it goes on, so that the game never stays
/// frozen; only its own button leaves.
/// </summary>
public sealed class PopupBattlePause : PopupBase
{
    public const string Address = "popup_battle_pause";

    public static void AddTo(TemplateShelf shelf) => shelf.Add(Address, Build);

    public static void Open()
    {
        var pause = new PauseArgs();
        pause.callback = () =>
        {
            // The fight does not go on for those who leave: it could still be won behind the curtain.
            if (pause.IsLeaving && BattleSystem.TryGetInstance(out BattleSystem? battle)) battle.OnBattleManualQuit();
            else BattleSpeedUtility.Resume();
        };
        PopupControl.OpenInternal(pause);
    }

    /// <summary>The fight's music goes on in the next room.</summary>
    protected override void OnEnable()
    {
        if (AudioManager.TryGetInstance(out AudioManager? audio)) audio.DoMuffleBGM();
    }

    protected override void OnDisable()
    {
        if (AudioManager.TryGetInstance(out AudioManager? audio)) audio.DoCrystalBGM();
    }

    public void OnLeave()
    {
        if (Request is PauseArgs pause) pause.IsLeaving = true;
        OnClose();
    }

    private static SceneObject Build()
    {
        PopupFrame frame = FrameKit.Popup(Address, null, 864, 580, middle: 970, scrim: 0.66f);
        frame.Close!.Object.Active = false;
        PuppetView hero = frame.Body.Sit(HeroLook.OfPlayer, 540, 716, 0.72f);
        hero.Mood = "happy";
        hero.Object.Get<Animator>()!.FirstState = "Ride";
        frame.Panel.MoveToFront();
        frame.Body.Icon("mug", "fx_spell_0002", 690, 640, 130);
        frame.Panel.Note("title", "popup_battle_pause:title", 432, 112, 700, 50, align: TextAlign.Center);
        frame.Panel.Note("text", "popup_battle_pause:text", 432, 172, 740, 32, KitColors.Quiet, TextAlign.Center);
        PopupBattlePause popup = frame.Root.Add(new PopupBattlePause { defaultDisplayLayer = PopupDisplayLayer.AboveHeader });
        frame.Panel.Button("btn_continue", ButtonLook.Primary, "popup_battle_pause:continue", 56, 226, 752, 148, popup.OnClose, icon: "icon_glyph_play");
        frame.Panel.Button("btn_leave", ButtonLook.Danger, "popup_battle_pause:leave", 192, 402, 480, 120, popup.OnLeave);
        return frame.Root;
    }

    private sealed class PauseArgs() : PopupArgs(Address)
    {
        public bool IsLeaving { get; set; }
    }
}
