using HammerHatch.Engine.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Shop;

/// <summary>Sells something: it shows the price, or the sign of waiting while nobody knows the price or the store thinks. Then it cannot be pressed.</summary>
public sealed class SaleButton : Component, IFrameUpdate
{
    /// <summary>Seconds until a price that is not known is asked for again.</summary>
    private const float AskAgain = 1;

    private Func<string>? askPrice;
    private Func<bool>? isSelling;
    private string price = "";
    private float untilAsked;

    public required Button Button { get; init; }

    public required PriceTag Price { get; init; }

    public required SceneObject Wait { get; init; }

    /// <param name="askPrice">"" while it is not known.</param>
    /// <param name="isSelling">Whether the store thinks about a purchase.</param>
    /// <param name="icon">Of what is paid with; none for money.</param>
    public void Offer(Func<string> askPrice, Func<bool> isSelling, AssetReference icon = default)
    {
        (this.askPrice, this.isSelling) = (askPrice, isSelling);
        if (icon.IsValid) Price.Icon.ShowIcon(icon);
        Ask();
        ShowState();
    }

    public void FrameUpdate()
    {
        if (askPrice == null) return;
        untilAsked -= Time.UnscaledDelta;
        if (price.Length == 0 && untilAsked <= 0) Ask();
        ShowState();
    }

    private void Ask()
    {
        untilAsked = AskAgain;
        price = askPrice!();
        Price.Number.Text = price;
    }

    private void ShowState()
    {
        bool isReady = price.Length > 0 && !isSelling!();
        Price.Object.Active = Button.Interactable = isReady;
        Wait.Active = !isReady;
    }
}

public static class SaleKit
{
    /// <summary>A button that sells; its word, if it has one, stands above the price.</summary>
    /// <param name="size">Height of the price's letters; 0 for what suits the button.</param>
    public static SaleButton SaleButton(this SceneObject parent, string name, ButtonLook look, Words? words,
        float x, float y, float width, float height, Action clicked, float size = 0)
    {
        Button button = parent.PriceButton(name, look, words, "", x, y, width, height, clicked, size);
        (float middle, float room) = words == null ? (0.42f, 0.7f) : (0.6f, 0.44f);
        SceneObject wait = button.Object.Spinner(width / 2, height * middle, height * room).Object;
        wait.Active = false;
        return button.Object.Add(new SaleButton { Button = button, Price = button.Object.Find<PriceTag>()!, Wait = wait });
    }

    /// <summary>Stands where the price was: a tick and a word, their middle at a place.</summary>
    public static SceneObject BoughtMark(this SceneObject parent, float x, float y, float width, float size)
    {
        SceneObject mark = parent.Box("bought", x - width / 2, y - size, width, size * 2);
        Image tick = mark.Icon("icon", "icon_glyph_check", 0, size * 0.9f, size * 1.8f);
        Label word = mark.Note("text", "shop:bought", width / 2, size, width, size, KitColors.Good, Engine.Text.TextAlign.Center);
        mark.Add(new IconWord { Icon = tick, Word = word, Gap = 12, Margin = 0 });
        return mark;
    }
}
