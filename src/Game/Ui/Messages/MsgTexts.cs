namespace HammerHatch.Ui;

/// <summary>A question: one button does it, the other one leaves it.</summary>
public sealed class MsgConfirm : MsgBase
{
    public Label? textContent { get; init; }

    public override void Init(MsgArgs? args)
    {
        base.Init(args);
        if (textContent == null)
        {
            GLog.LogError("=== MsgConfirm: textContent 未绑定 ===");
            return;
        }
        string content = args?.content ?? "";
        if (textContent.Object.Get<UILocalizationHandler>() is { } localized) localized.SetDynamicText(content);
        else textContent.Text = content;
    }

    /// <summary>Means no.</summary>
    public override void OnEscape() => OnClose();
}

/// <summary>A piece of news.</summary>
public sealed class MsgGeneric : MsgBase
{
    public required Label textContent { get; init; }

    public override void Init(MsgArgs? args)
    {
        base.Init(args);
        textContent.Text = args?.content ?? "";
    }

    /// <summary>There is only one way out.</summary>
    public override void OnEscape() => OnConfirm();
}
