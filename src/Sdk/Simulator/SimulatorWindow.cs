/*
 * Shows a question with a row of answer buttons and runs the action of the one pressed. Ask puts
 * the window that Build makes among the SDK's overlays; FrameUpdate then counts down and holds
 * back the first button until the time is up.
 */
using System.Globalization;
using HammerHatch.Engine.Text;
using HammerHatch.Sdk.Korvo;
using HammerHatch.Ui;

namespace HammerHatch.Sdk;

/// <summary>A plain window of the stand-in: a question, a countdown, up to three answers.</summary>
public sealed class SimulatorWindow : Component, IFrameUpdate
{
    private const float Width = 860, Height = 560, Edge = 40, ButtonHeight = 116;

    private readonly List<Button> buttons = [];
    private Label? countdown;
    private double due;

    /// <param name="seconds">The first answer can only be given after so long.</param>
    public static void Ask(string title, string text, float seconds, params (string Label, Action Chosen)[] answers)
    {
        // Without the SDK object no window appears and none of the actions runs.
        if (!KorvoSDK.Instance.Exists()) return;
        KorvoSDK.Instance.Overlays.Windows.AddChild(Build(title, text, seconds, answers));
    }

    /// <inheritdoc cref="Ask"/>
    public static SceneObject Build(string title, string text, float seconds, params (string Label, Action Chosen)[] answers)
    {
        SceneObject root = FrameKit.Screen("simulator_window");
        root.Scrim();
        SceneObject panel = root.Plate("panel", "panel", 540 - Width / 2, 960 - Height / 2, Width, Height).Object;
        panel.Note("title", Words.Plain(title), Width / 2, 90, Width - 2 * Edge, 42, align: TextAlign.Center);
        panel.Note("text", Words.Plain(text), Width / 2, 180, Width - 2 * Edge, 32, align: TextAlign.Center);
        var window = new SimulatorWindow { countdown = panel.Note("countdown", Words.Plain(), Width / 2, 280, Width - 2 * Edge, 56, align: TextAlign.Center), due = Time.UnscaledNow + seconds };
        // The buttons share what the gaps leave: two get (860 - 120) / 2 = 370 each. At least one
        // answer is needed, as FrameUpdate reads the first button.
        float width = (Width - Edge * (answers.Length + 1)) / answers.Length;
        for (int i = 0; i < answers.Length; i++)
        {
            (string label, Action chosen) = answers[i];
            window.buttons.Add(panel.Button("btn_" + label, i == 0 ? ButtonLook.Primary : ButtonLook.Secondary, Words.Plain(label), Edge + i * (width + Edge), Height - Edge - ButtonHeight, width, ButtonHeight, () =>
            {
                // The window goes first, since the action may run game code that opens something
                // else.
                root.Destroy();
                chosen();
            }, 36));
        }
        root.Add(window);
        return root;
    }

    public void FrameUpdate()
    {
        double left = Math.Max(0, due - Time.UnscaledNow);
        // Only the first button waits; the others, such as Cancel, can be pressed from the start.
        buttons[0].Interactable = left <= 0;
        // Rounded up, so 4.2 seconds show as 5 and the text vanishes just when the button is
        // freed.
        countdown!.Text = left > 0 ? Math.Ceiling(left).ToString(CultureInfo.InvariantCulture) : "";
    }
}
