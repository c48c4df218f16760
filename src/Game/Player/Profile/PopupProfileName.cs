/*
 * Asks for a name in a text field and hands it to the caller's onConfirm; saving it is the
 * caller's business. Each edit runs through OnInputValueChanged, which cleans the text with
 * ProfileNameUtility and keeps the caret in its place. The confirm button and Enter both lead to
 * OnConfirm, which either passes the valid name on and closes, or says what is wrong and leaves
 * the popup open. OnOpen resets the two flags and empties the field.
 */
using System.Globalization;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Player;

public sealed class PopupProfileNameArgs() : PopupArgs(ProfileSystem.POPUP_PROFILE_NAME)
{
    /// <summary>Called with the name in the form in which it is kept.</summary>
    public Action<string>? onConfirm;
}

/// <summary>Asks for a name. What cannot stand in one vanishes while it is typed, or is told when the player is done.</summary>
public sealed class PopupProfileName : PopupBase<PopupProfileNameArgs>
{
    /// <summary>
    /// The first lets one name go out per opening; the second keeps the handler from entering again
    /// while it writes the cleaned text back.
    /// </summary>
    private bool hasSubmitted, isApplyingInputNormalization;

    public TextField? inputField { get; init; }

    /// <summary>Reads along.</summary>
    public Transform? reader { get; init; }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        hasSubmitted = isApplyingInputNormalization = false;
        if (!inputField.Exists()) return;
        // Set without notice, so that emptying the field does not count as typing and the reader
        // does not nod.
        inputField.SetWithoutNotify("");
        inputField.CaretPosition = 0;
        inputField.Activate();
    }

    public void OnInputValueChanged()
    {
        if (isApplyingInputNormalization || !inputField.Exists()) return;
        string text = inputField.Text, cleaned = Clean(text);
        // The part before the caret is cleaned by itself, and its new length is where the caret
        // belongs. With "Al  Bo" and the caret at 4, the part "Al  " becomes "Al ", so the caret
        // goes to 3, still in front of the B. The clamp keeps the cut within the text.
        int caret = Clean(text[..Math.Clamp(inputField.CaretPosition, 0, text.Length)]).Length;
        Nod(3, 1);
        if (cleaned == text) return;
        isApplyingInputNormalization = true;
        try
        {
            inputField.SetWithoutNotify(cleaned);
            inputField.CaretPosition = Math.Min(caret, cleaned.Length);
        }
        finally { isApplyingInputNormalization = false; }
    }

    public void OnConfirm()
    {
        if (hasSubmitted) return;
        // Typing leaves one space at the end, and this takes it off: "Ann " goes out as "Ann". A
        // missing field is read as null and told as an empty name.
        if (ProfileNameUtility.TryNormalizeAndValidate(inputField.Exists() ? inputField.Text : null, out string name, out ProfileNameValidationResult result))
        {
            // Set before the callback and the closing, so that another confirm during either
            // returns at once.
            hasSubmitted = true;
            Nod(10, 2);
            Args.onConfirm?.Invoke(name);
            OnClose();
            return;
        }
        if (ToastManager.TryGetInstance(out ToastManager? toasts)) toasts.Show(Complaint(result));
        if (!inputField.Exists()) return;
        // Enter has ended the edit by now, so the field is made active again for the player to go
        // on typing.
        inputField.Activate();
        Shake(inputField.Rect);
    }

    public void OnCancel() => OnClose();

    private static string Clean(string text) => ProfileNameUtility.TruncateToMaxLength(ProfileNameUtility.NormalizeInput(text));

    /// <summary>
    /// Asked only after a failed validation, so the last arm stands for invalid characters.
    /// </summary>
    private static string Complaint(ProfileNameValidationResult result) => result switch
    {
        ProfileNameValidationResult.TooLong => LocalizationResolver.GetLocalization("profile:name_too_long",
            [ProfileNameUtility.MaxTextElementCount.ToString(CultureInfo.InvariantCulture)]),
        ProfileNameValidationResult.Empty => LocalizationResolver.GetLocalization("profile:name_required"),
        _ => LocalizationResolver.GetLocalization("profile:name_invalid_characters"),
    };

    /// <summary>Enter and Escape leave the field first; they mean the popup.</summary>
    private void OnEditEnded()
    {
        // An edit can also end without either key, for instance by a tap elsewhere; then the popup
        // just stays open.
        InputKeys keys = EngineRuntime.Current.Input.Keys;
        if (keys.HasFlag(InputKeys.Enter)) OnConfirm();
        else if (keys.HasFlag(InputKeys.Escape)) OnCancel();
    }

    private void Nod(float degrees, int times)
    {
        if (reader == null) return;
        Tween.KillAll(reader, complete: true);
        // Each nod needs two loops, there and back, so that the reader ends upright: one nod takes
        // 0.14 seconds, two take 0.28.
        reader.TweenRotation(-degrees, 0.07f).WithEase(Ease.InOutSine).WithLoops(times * 2, LoopStyle.BackAndForth).Unscaled();
    }

    private static void Shake(RectTransform field)
    {
        // Finished before the position is read, or a second shake would take a shifted place for
        // the resting one.
        Tween.KillAll(field, complete: true);
        field.TweenAnchoredX(field.AnchoredPosition.X + 8, 0.05f).WithEase(Ease.InOutSine).WithLoops(4, LoopStyle.BackAndForth).Unscaled();
    }

    public static SceneObject Build()
    {
        PopupFrame frame = FrameKit.Popup(ProfileSystem.POPUP_PROFILE_NAME, "profile:name_title", 864, 700);
        SceneObject panel = frame.Panel;
        panel.Icon("shadow", "ground_shadow", 432, 264, 18);
        Image odd = panel.Stand("odd", KitArt.Figure("odd"), 432, 262, 0.6f);
        panel.Note("line", "profile:name_line", 432, 320, 760, 30, KitColors.Quiet, TextAlign.Center);

        SceneObject box = panel.Plate("input", "text_field", 56, 366, 752, 116, 1.05f).Object;
        SceneObject window = box.Box("window", 36, 10, 680, 90);
        window.Add(new RectMask());
        Label text = window.Note("text", Words.Plain(), 4, 46, 668, 44);
        text.SmallestSize = 0;
        TextField input = box.Add(new TextField { Label = text, CaretColor = Rgba.Hex("E0701A") });
        PopupProfileName popup = frame.Root.Add(new PopupProfileName { inputField = input, reader = odd.Transform });
        // The popup exists by now, so the handlers can hold it directly. They ignore the text they
        // are given, as the popup reads the field itself.
        input.ValueChanged += _ => popup.OnInputValueChanged();
        input.EditEnded += _ => popup.OnEditEnded();

        frame.FootButton("btn_cancel", ButtonLook.Secondary, "profile:back", Foot.Left, popup.OnCancel);
        frame.FootButton("btn_confirm", ButtonLook.Primary, "profile:name_confirm", Foot.Right, popup.OnConfirm);
        return frame.Root;
    }
}
