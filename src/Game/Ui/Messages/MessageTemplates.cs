using HammerHatch.Engine.Text;

namespace HammerHatch.Ui;

/// <summary>The message boxes: a small panel in the middle, over a darker scrim than that of popups.</summary>
public static class MessageTemplates
{
    private const float Scrim = 0.7f, Width = 864, Height = 470;

    /// <summary>A question with two answers.</summary>
    public static SceneObject Confirm()
    {
        PopupFrame frame = Frame("msg_confirm", Height);
        var message = new MsgConfirm { textContent = Text(frame) };
        frame.FootButton("btn_close", ButtonLook.Secondary, "button:no", Foot.Left, message.OnClose);
        frame.FootButton("btn_confirm", ButtonLook.Primary, "button:yes", Foot.Right, message.OnConfirm);
        frame.Root.Add(message);
        return frame.Root;
    }

    /// <summary>A piece of news with one answer.</summary>
    public static SceneObject Generic() => News("msg_generic", "button:ok");

    /// <summary>The game runs already. Stands over an empty home, so it brings its own ground.</summary>
    public static SceneObject OpenAlready()
    {
        SceneObject root = News("msg_open_already", "button:close");
        root.Backdrop().Object.SiblingIndex = 0;
        return root;
    }

    /// <summary>A fresh start is needed: one button, and the egg waits for its hammer.</summary>
    public static SceneObject Restart()
    {
        PopupFrame frame = FrameKit.Popup("msg_restart", null, Width, Height, scrim: Scrim, cross: false);
        frame.Body.Spinner(540, 930 - Height / 2 - 84, 250);
        frame.Panel.MoveToFront();
        MsgRestart? message = null;
        Button again = frame.FootButton("btn_restart", ButtonLook.Primary, "button:restart", clicked: () => message!.OnRestart());
        message = frame.Root.Add(new MsgRestart { objBtnRestart = again.Object, txtContent = Text(frame) });
        return frame.Root;
    }

    /// <summary>The clock did not answer. Stands over an empty home, so it brings its own ground.</summary>
    public static SceneObject Timeout()
    {
        const float height = 490;
        PopupFrame frame = Frame("msg_timeout", height, "pet_water_rare", 0.86f);
        frame.Root.Backdrop().Object.SiblingIndex = 0;
        frame.Panel.Note("title", "message:timeout.title", Width / 2, 108, 760, 46, align: TextAlign.Center);
        frame.Panel.Paragraph("text", "message:timeout.text", 72, 152, 720, 140, 36, align: TextAlign.Center);
        var message = new MsgTimeout();
        frame.FootButton("btn_continue", ButtonLook.Secondary, "button:continue", Foot.Left, message.OnContinue);
        frame.FootButton("btn_reconnect", ButtonLook.Primary, "button:retry", Foot.Right, message.OnReconnect);
        frame.Root.Add(message);
        return frame.Root;
    }

    /// <summary>The loading cover: no words, no buttons.</summary>
    public static SceneObject Loading()
    {
        SceneObject root = FrameKit.Screen("msg_loading");
        Image veil = root.Scrim(Scrim);
        SceneObject body = root.Layer("body");
        body.Spinner(540, 930, 280);
        root.Moves(body, veil.Object);
        root.Add(new MsgLoading());
        return root;
    }

    private static SceneObject News(string name, Words answer)
    {
        PopupFrame frame = Frame(name, Height);
        var message = new MsgGeneric { textContent = Text(frame) };
        frame.FootButton("btn_confirm", ButtonLook.Primary, answer, clicked: message.OnConfirm);
        frame.Root.Add(message);
        return frame.Root;
    }

    private static PopupFrame Frame(string name, float height, string figure = "pet_leaf_uncommon", float scale = 0.78f)
    {
        PopupFrame frame = FrameKit.Popup(name, null, Width, height, scrim: Scrim, cross: false);
        frame.Body.Sit(figure, 540, 930 - height / 2 + 22, scale);
        frame.Panel.MoveToFront();
        return frame;
    }

    private static Label Text(PopupFrame frame) =>
        frame.Panel.Paragraph("text", Words.Plain(), 72, 72, 720, 200, 42, align: TextAlign.Center, stand: TextStand.Middle);
}
