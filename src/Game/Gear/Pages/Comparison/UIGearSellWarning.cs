namespace HammerHatch.Gear;

/// <summary>Asks before something better than what is worn is sold.</summary>
public sealed class UIGearSellWarning : Component
{
    private PopupGearComparison? popupGearComparison;

    public void OnButtonCancel() => popupGearComparison?.HideWrongSelectionWarning();

    public void OnButtonConfirm() => popupGearComparison?.OnButtonSell();

    protected override void OnCreate() => popupGearComparison = Object.FindAbove<PopupGearComparison>();
}

/// <summary>The button that sells all the same.</summary>
public sealed class SellConfirmButton : Component
{
    public const string SELL_KEY = "button:sell";

    public required Label text_sell { get; init; }

    protected override void OnEnable() => text_sell.Text = LocalizationResolver.GetLocalization(SELL_KEY) + " !";
}
