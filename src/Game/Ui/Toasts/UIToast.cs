using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>
/// The layer of short notices. There is no queue: a new text takes the place of the old one, a notice with its own view that of the
/// last such one. Both kinds may show together.
/// </summary>
public sealed class UIToast : Component
{
    private const string NoticeSFX = "sfx_ui_shared_notice";

    private readonly Listeners listeners = new();
    private SceneObject? textToast;

    public Template? textToastPrefab { get; init; }

    public SceneObject? textToastContainer { get; init; }

    public SceneObject? customToastContainer { get; init; }

    public void OnShow(UIToastArgs args)
    {
        AudioManager.PlayEffect(NoticeSFX, AudioSFXChannel.UI, 0.8f);
        if (args is UIToastCustomArgs custom) ShowCustom(custom);
        else ShowText(args.content);
    }

    public void ShowText(string content)
    {
        if (textToastPrefab == null || textToastContainer == null) return;
        if (!textToast.Exists()) textToast = textToastPrefab.Instantiate(textToastContainer);
        textToast.Active = true;
        textToast.Get<ToastTextView>()!.Init(content);
    }

    public void ShowCustom(UIToastCustomArgs args)
    {
        if (customToastContainer == null || args.prefab == null) return;
        ClearCustom();
        SceneObject made = args.prefab.Instantiate(customToastContainer);
        (made.Get<ToastCustomView>() ?? throw new InvalidOperationException($"'{args.prefab.Address}' is no notice.")).Init(args);
    }

    protected override void OnStart()
    {
        listeners.Add<UIToastArgs>(EventNameToast.EVENT_TOAST_SHOW, OnShow);
        listeners.Add<UIBaseArgs>(EventNameToast.EVENT_TOAST_CLEAR, _ => ClearCustom());
    }

    protected override void OnDestroy() => listeners.End();

    private void ClearCustom() => customToastContainer?.ClearChildren();
}

/// <summary>Base of notices with a view of their own; each reads its own kind of arguments.</summary>
public abstract class ToastCustomView : Component
{
    public abstract void Init(UIToastCustomArgs args);
}

/// <summary>A notice of one line.</summary>
public sealed class ToastTextView : Component
{
    /// <summary>Room beside the text, both ends together.</summary>
    private const float Padding = 130;

    public required Label text { get; init; }

    /// <summary>As wide as the text needs.</summary>
    public required RectTransform plate { get; init; }

    /// <summary>Its state "OnShow" brings the notice and takes it away again.</summary>
    public required Animator animator { get; init; }

    /// <summary>Shows a text from the beginning, whatever showed before.</summary>
    public void Init(string content)
    {
        text.Text = content;
        plate.SetSize(new(MathF.Min(text.PreferredWidth + Padding, Screen.Width - 40), plate.Size.Y));
        animator.SetTrigger("OnShow");
    }

    /// <summary>Called by the motion at its end.</summary>
    public void OnHidden() => Object.Active = false;
}
