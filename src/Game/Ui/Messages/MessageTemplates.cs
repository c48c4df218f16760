using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Ui;
using HammerHatch.Ui.Kit;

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
        frame.Panel.Button("btn_close", ButtonLook.Secondary, "button:no", 56, Height - 180, 364, 128, message.OnClose);
        frame.Panel.Button("btn_confirm", ButtonLook.Primary, "button:yes", 444, Height - 180, 364, 128, message.OnConfirm);
        frame.Root.Add(message);
        return frame.Root;
    }

    /// <summary>A piece of news with one answer.</summary>
    public static SceneObject Generic()
    {
        PopupFrame frame = Frame("msg_generic", Height);
        var message = new MsgGeneric { textContent = Text(frame) };
        frame.Panel.Button("btn_confirm", ButtonLook.Primary, "button:ok", 192, Height - 180, 480, 128, message.OnConfirm);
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

    private static PopupFrame Frame(string name, float height, string figure = "pet_leaf_uncommon", float scale = 0.78f)
    {
        PopupFrame frame = FrameKit.Popup(name, null, Width, height, scrim: Scrim);
        frame.Body.Sit(figure, 540, 930 - height / 2 + 22, scale);
        frame.Panel.MoveToFront();
        return frame;
    }

    private static Label Text(PopupFrame frame) =>
        frame.Panel.Paragraph("text", Words.Plain(), 72, 72, 720, 200, 42, align: TextAlign.Center, stand: TextStand.Middle);
}
