using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Shop;

public abstract partial class PopupPromoBase
{
    private const float Width = (float)PopupSize.Medium, BareHeight = 930, LineStep = 96, WindowTop = 84, WindowHeight = 500;

    private Vector2 thingPlace;

    public required PromoParts Parts { get; init; }

    private void Show(PromoSpecificDisplayData? display, PromoData series)
    {
        Parts.imgRewardIcon.ShowIcon(display == null ? default : series.displayIcon.IsValid ? series.displayIcon : display.icon);
        Parts.textMainAttribute.Text = display?.mainAttribute ?? "";
        string[] texts = display == null ? [] : [.. new[] { display.affix1, display.affix2 }.Where(static text => !string.IsNullOrWhiteSpace(text))];
        float height = BareHeight + texts.Length * LineStep, top = WindowTop + WindowHeight + (series.isPermanent ? 68 : 90);
        Parts.Panel.Place(540 - Width / 2, 930 - height / 2, Width, height);
        Parts.textMainAttribute.Rect.Place(56, top - 34, Width - 112, 68);
        for (int i = 0; i < Parts.Lines.Length; i++)
            Parts.Lines[i].Show(i < texts.Length ? texts[i] : "", display?.rarity ?? Rarity.Common, top + 44 + i * LineStep);
        Parts.Sale.Rect.Place((Width - 480) / 2, height - 180, 480, 128);
    }

    /// <param name="land">Before what it stands.</param>
    /// <param name="light">Colour of the rays.</param>
    /// <param name="life">How the thing moves while it waits.</param>
    /// <param name="create">Makes the popup of a kind from its parts.</param>
    private protected static SceneObject Build(string address, string land, string light, Func<PromoLife> life, Func<PromoParts, PopupPromoBase> create)
    {
        PopupPromoBase? popup = null;
        PopupFrame frame = FrameKit.Popup(address, Words.Plain(), PopupSize.Medium, BareHeight);
        SceneObject panel = frame.Panel, window = panel.LandWindow("window", land, 56, WindowTop, 824, WindowHeight, 330, 0.8f, 160);
        foreach (Image ray in window.Rays(412, 250, 640, 1, 14).FindAll<Image>()) ray.Color = Rgba.Hex(light).WithAlpha(0.6f);
        window.Glow(412, 250, 260, Rgba.White.WithAlpha(0.7f));
        // Over the window's edge, so that it can jump out.
        SceneObject thing = panel.Box("thing", 268, WindowTop + 62, 400, 400), body = thing.Layer("body");
        // It rocks about its foot.
        body.Rect.Pivot = new Vector2(0.5f, 0.1f);
        body.Rect.Stretch();
        Image picture = body.Icon("picture", "", 200, 200, 400);
        body.Add(life());
        foreach ((float x, float y, float size) in ((float, float, float)[])[(30, 60, 54), (372, 24, 66), (390, 250, 44)])
            thing.Icon("spark", "fx_spark", x, y, size).Object.Add(new Twinkle { Delay = x / 400 });

        Label time = panel.Countdown("time", Width / 2, WindowTop + WindowHeight);
        TimeViewBase countdown = time.Object.Parent!.Add(new TimeViewBase { textTime = time });
        Label main = panel.Note("main", Words.Plain(), Width / 2, 0, Width - 112, 46, align: TextAlign.Center);
        PromoLine[] lines = [PromoLine.AddTo(panel), PromoLine.AddTo(panel)];
        SaleButton sale = panel.SaleButton("btn_buy", ButtonLook.Primary, null, (Width - 480) / 2, BareHeight - 180, 480, 128,
            () => popup!.OnButtonPurchase(), 52);
        return frame.Root.Add(popup = create(new PromoParts(panel.Rect, frame.Title!, sale, countdown, thing, picture, main, lines))).Object;
    }
}

/// <summary>What the popups of all kinds are made of.</summary>
/// <param name="timeRemaining">Hidden for offers that stay.</param>
/// <param name="Thing">Holds the picture.</param>
/// <param name="Lines">What comes with it: affixes or tricks.</param>
public sealed record PromoParts(RectTransform Panel, Label textName, SaleButton Sale, TimeViewBase timeRemaining, SceneObject Thing,
    Image imgRewardIcon, Label textMainAttribute, PromoLine[] Lines);

/// <summary>An affix or a trick of a thing on offer, behind a pip in the colour of its rarity.</summary>
public sealed class PromoLine : Component
{
    private static readonly Rgba Ground = Rgba.Hex("F6E2BE");

    public required Image Pip { get; init; }

    public required Label Text { get; init; }

    public void Show(string text, Rarity rarity, float y)
    {
        Object.Active = text.Length > 0;
        Text.Text = text;
        Pip.Sprite = KitArt.Sprite("rarity_pip", rarity.ToString().ToLowerInvariant());
        Rect.Place(146, y, 644, 80);
    }

    internal static PromoLine AddTo(SceneObject panel)
    {
        SceneObject line = panel.Tile("line", 146, 0, 644, 80, Ground).Object;
        Image pip = line.Icon("pip", "rarity_pip", 44, 40, 44, "common");
        return line.Add(new PromoLine { Pip = pip, Text = line.Note("text", Words.Plain(), 86, 41, 530, 34) });
    }
}

/// <summary>Lets a thing on offer move a little while it waits: it lifts, and rocks about its foot.</summary>
internal sealed class PromoLife : Component, IFrameUpdate
{
    private float time;
    private Vector2 place;

    /// <summary>Pixels.</summary>
    public float Lift { get; init; }

    /// <summary>Degrees to each side.</summary>
    public float Rock { get; init; }

    /// <summary>Seconds from one move to the next.</summary>
    public float Round { get; init; } = 2;

    public void FrameUpdate()
    {
        time = (time + Time.UnscaledDelta) % Round;
        float wave = MathF.Sin(time / Round * MathF.Tau);
        Rect.AnchoredPosition = place + new Vector2(0, Lift * MathF.Max(0, wave));
        Transform.LocalRotation = Rock * wave;
    }

    protected override void OnCreate() => place = Rect.AnchoredPosition;
}
