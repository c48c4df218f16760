namespace HammerHatch.Ui;

/// <summary>Asks for a fresh start of the game; the box goes with it.</summary>
public sealed class MsgRestart : MsgBase
{
    public required SceneObject objBtnRestart { get; set; }

    public required Label txtContent { get; init; }

    public override void Init(MsgArgs? args)
    {
        base.Init(args);
        txtContent.Text = args?.content ?? "";
        objBtnRestart.Active = true;
    }

    public void OnRestart()
    {
        // One restart is enough.
        objBtnRestart.Active = false;
        GameRestart.Restart();
    }
}

/// <summary>The time could not be had at the start: the player goes on without it, or tries again.</summary>
public sealed class MsgTimeout : MsgBase
{
    public void OnReconnect() => GameRestart.RestartApplication();

    public void OnContinue() => OnConfirm();
}
