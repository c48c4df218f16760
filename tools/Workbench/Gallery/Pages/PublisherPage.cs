/*
 * Shows four screens of the publisher's SDK, two by two: a waiting overlay, a hint, a simulated
 * advertisement and a simulated purchase. Build makes a card with a full-size screen shrunk inside
 * it, and Fill puts in the content that belongs to the card's name. The windows' buttons do
 * nothing.
 */
using HammerHatch.Assets;
using HammerHatch.Sdk;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>What the publisher's SDK lays over the game, and the windows of the stand-in for its native part.</summary>
internal sealed class PublisherPage : IGalleryPage
{
    private const float Small = 0.48f;

    public string Name => "publisher";

    public void Build(SceneObject room, GameContent content)
    {
        string[] names = ["overlay", "hint", "advertisement", "purchase"];
        for (int i = 0; i < names.Length; i++)
        {
            // Card 3, the purchase, stands at x = 550 and y = 860.
            SceneObject card = room.Box(names[i], 20 + i % 2 * 530, i / 2 * 860, 510, 840);
            card.Add(new Image { Color = KitColors.Deep });
            // At 0.48 the screen still measures about 518 x 922, more than the card's 510 x 840,
            // so the mask cuts off the rim.
            card.Add(new RectMask());
            // The offsets centre it: (510 - 1080) / 2 = -285 and (840 - 1920) / 2 = -540.
            SceneObject screen = card.Box("screen", -285, -540, 1080, 1920); // middle on middle: it shrinks about its own
            screen.Rect.LocalScale = new Vector2(Small);
            Fill(names[i], screen);
        }
    }

    private static void Fill(string name, SceneObject screen)
    {
        // The purchase is the default case, so a name added to the list in Build needs a case
        // here, or it shows the purchase window.
        switch (name)
        {
            case "overlay":
                screen.Scrim(0.35f);
                screen.Spinner(540, 960, 260);
                break;
            case "hint":
                SceneObject row = KVHinit.Row();
                // The row is filled before it is hung on the screen, and it must have a label at
                // ToastText.
                row.At(KVDText.ToastText)!.Get<Label>()!.Text = "The SDK says so";
                screen.AddChild(row);
                break;
            case "advertisement": screen.AddChild(SimulatorWindow.Build("Simulated advertisement (rewarded)", "v_rewardedGrow", 5, ("Complete", Nothing), ("Cancel", Nothing), ("Fail", Nothing))); break;
            default: screen.AddChild(SimulatorWindow.Build("Simulated purchase: no money moves", "hammerhatch_0099", 0, ("Complete", Nothing), ("Cancel", Nothing), ("Fail", Nothing))); break;
        }

        static void Nothing() { }
    }
}
