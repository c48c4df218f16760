/*
 * Builds a popup with three views stacked in one panel, of which Show leaves a single one active.
 * The answer buttons of the main view lead to the praise or the complaint view, and the button
 * there either closes the popup or hands over to SettingManager.OnSupport.
 */
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Home;

/// <summary>Asks how the game is liked: who is content may rate it, others may write to the makers.</summary>
public sealed class PopupRate : PopupBase
{
    public const string Address = "popup_rate";

    /// <summary>The question; shows first.</summary>
    public required SceneObject objMain { get; init; }

    public required SceneObject objRate { get; init; }

    public required SceneObject objFeedback { get; init; }

    public void OnOpen() => Show(objRate);

    public void OnThumbUp() => Show(objRate);

    public void OnThumbDown() => Show(objFeedback);

    public void OnRate() => OnClose();

    public void OnFeedback() => SettingManager.Instance.OnSupport();

    public static SceneObject Build()
    {
        PopupFrame frame = FrameKit.Popup(Address, null, 864, 470);
        frame.Body.Sit("pet_leaf_uncommon", 540, 717, 0.78f);
        // Brings the panel in front of the pet just added, which then looks out from behind it.
        frame.Panel.MoveToFront();
        SceneObject main = View("main", "rating:question"), rate = View("rate", "rating:praise"), feedback = View("feedback", "rating:complaint");
        // Created before the buttons, because their handlers are its methods.
        PopupRate popup = frame.Root.Add(new PopupRate { objMain = main, objRate = rate, objFeedback = feedback });
        // Two buttons fill the panel's 864 evenly: 56 margin, 364, a gap of 24, 364, 56 margin.
        main.Button("btn_bumpy", ButtonLook.Secondary, "rating:bumpy", 56, 290, 364, 128, popup.OnThumbDown);
        main.Button("btn_smooth", ButtonLook.Primary, "rating:smooth", 444, 290, 364, 128, popup.OnThumbUp);
        rate.Button("btn_rate", ButtonLook.Primary, "rating:tell", 192, 290, 480, 128, popup.OnRate);
        feedback.Button("btn_write", ButtonLook.Primary, "rating:write", 192, 290, 480, 128, popup.OnFeedback);
        // Show has not run yet, so the other two views are switched off here by hand.
        rate.Active = feedback.Active = false;
        return frame.Root;

        SceneObject View(string name, string text)
        {
            SceneObject view = frame.Panel.Layer(name);
            view.Paragraph("text", text, 72, 72, 720, 200, 42, align: TextAlign.Center, stand: TextStand.Middle);
            return view;
        }
    }

    private void Show(SceneObject view)
    {
        // Sets all three views, so it does not matter which was active before.
        foreach (SceneObject one in (SceneObject[])[objMain, objRate, objFeedback]) one.Active = one == view;
    }
}
