/*
 * Lays out the shared widgets from top to bottom with sample values. Most are made by a helper of
 * the room and then filled through Init. The carousel is wired up last: the arrows move it, and
 * its index event keeps the dots in step.
 */
using HammerHatch.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>Widgets that several subjects fill: summoning, experience, costs, stars, a carousel with its dots.</summary>
internal sealed class SharedWidgetsPage : IGalleryPage
{
    public string Name => "shared widgets";

    public void Build(SceneObject room, GameContent content)
    {
        UISharedHubSummon hub = room.SummonHub("hub", new(48, 60, 748, 112), new(960, 84), dark: true,
            new SummonButton(1, Words.Plain("Find one"), new(24, 160, 524, 288)), new SummonButton(10, Words.Plain("Find ten"), new(556, 160, 1056, 288)));
        hub.Init(new UISharedHubSummonArgs
        {
            level = 16, experience = 9, requiredExperience = 23, ownedCost = 460, costIcon = KitArt.Sprite("icon_item_token_gacha"), options = [new(1, 100), new(10, 1000)],
        }, null, null);

        string[] states = ["running", "full", "max", "locked"];
        for (int i = 0; i < states.Length; i++)
        {
            // The bars stand for 8 of 11, 11 of 11, 11 of 11 with the last flag set, and a locked
            // one, which takes no numbers.
            UISharedBarXP bar = room.BarXP(states[i], 24 + i * 262, 340, 240);
            if (i == 3) bar.InitLocked();
            else bar.Init(i == 0 ? 8 : 11, 11, false, i == 2);
        }
        int[] stars = [3, 5, 7];
        for (int i = 0; i < stars.Length; i++) room.StarRow("stars", 200 + i * 340, 440).Init(stars[i]);
        // 50 coins cover the 20 needed and 5 gems do not, so both cases stand side by side.
        room.CostRow("costs", 320, 530, 600).Init([new() { iconName = "item_currency_coin", needed = 20, current = 50 }, new() { iconName = "item_currency_gem", needed = 20, current = 5 }]);
        Button price = room.PriceButton("price", ButtonLook.Secondary, Words.Plain("Improve"), "icon_item_currency_coin", 660, 480, 380, 112);
        price.CostLock().Init(false, 5, 20, true);

        UISharedCarousel carousel = room.Carousel("carousel", 0, 640, 1080, 440, 720);
        for (int i = 0; i < 4; i++)
        {
            SceneObject card = SceneObject.Ui("view");
            card.Rect.SizeDelta = new(700, 420);
            card.Card("card", 0, 0, 700, 420);
            card.Icon("picture", "pic_shop_chapter_parcel", 180, 210, 240);
            card.Note("title", Words.Plain($"Road Parcel {i + 1}"), 340, 80, 340, 40);
            carousel.itemRoot.Object.AddChild(card);
        }
        UISharedToggleNVG dots = room.PageDots("dots", 540, 1110);
        // Comes after the cards have been added, and before the dots, which take their number from
        // Count. Both start at index 1, because the event below only reports later changes.
        carousel.Init(1, 0);
        dots.Init(carousel.Count, 1);
        carousel.OnSelectedIndexChanged += dots.Refresh;
        room.Arrows(76, 1004, 850, by => carousel.SetIndex(carousel.CurrentIndex + by, false, true));
    }
}
