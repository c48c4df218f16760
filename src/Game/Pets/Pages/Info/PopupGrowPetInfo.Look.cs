/*
 * Builds the popup's scene and changes its looks. ShowPet writes a pet's texts, icons and tricks
 * and shortens the parchment by the cards that stay empty; RefreshFormation then places the two
 * buttons, and PlayFed plays the feeding. The height taken away is kept in a field that the
 * buttons' positions are counted from, so ShowPet has to run before RefreshFormation. Build only
 * gives starting values for what these methods set later.
 */
using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

public sealed partial class PopupGrowPetInfo
{
    /// <summary>
    /// The two buttons and the gap between them fill the row exactly: 380 + 24 + 532 = 936. Change
    /// one of these and another has to follow.
    /// </summary>
    private const float Side = 48, Width = 936, FeetX = 250, FeetY = 456, FormationWidth = 380, FeedWidth = 532, Gap = 24, GrowthWidth = 208;

    /// <summary>Of the popup with all three tricks, from its upper edge to its buttons, and from one trick to the next.</summary>
    private const float Height = 1560, ButtonTop = 1380, TrickStep = 186;

    /// <summary>What the popup is lower without the tricks that a pet does not know.</summary>
    private float missing;

    /// <summary>The parchment; lower for pets that know less.</summary>
    public required RectTransform Panel { get; init; }

    public required Label textName { get; init; }

    public required Label textLevel { get; init; }

    public required PetShowcase Showcase { get; init; }

    public required Image Element { get; init; }

    public required Image Gender { get; init; }

    public required Image RarityPip { get; init; }

    public required Image LockIcon { get; init; }

    public required CountingNumber Power { get; init; }

    public required CountingNumber Damage { get; init; }

    public required CountingNumber Health { get; init; }

    public required CountingNumber AttackSpeed { get; init; }

    public required PetBaseAttributeRadarView Radar { get; init; }

    public required Label textRadarDamage { get; init; }

    public required Label textRadarHealth { get; init; }

    public required Label textRadarAttackSpeed { get; init; }

    /// <summary>The active trick first.</summary>
    public required PetTrickCard[] Tricks { get; init; }

    /// <summary>
    /// RefreshFormation moves it, renames it and hides it when it has nothing to offer.
    /// </summary>
    public required Button Formation { get; init; }

    public required Button Feed { get; init; }

    public required PriceTag FeedPrice { get; init; }

    /// <summary>A biscuit on its way from the button to the pet.</summary>
    public required Image Biscuit { get; init; }

    public required SceneObject Sparkles { get; init; }

    private void ShowPet(GrowPetInfoSnapshot pet)
    {
        textName.Text = LocalizationResolver.GetLocalization(pet.displayNameKey);
        textLevel.Say("dynamic:level_x", UILocalizationArgument.Raw(pet.level.ToString(CultureInfo.InvariantCulture)));
        Showcase.Show(pet.entry);
        Element.Sprite = KitArt.Sprite(PetKit.IconOf(pet.element));
        // The next line picks the male sign for everything that is not female, so an unknown
        // gender has to be switched off here.
        Gender.Enabled = pet.gender != PetGender.Unknown;
        Gender.Sprite = KitArt.Sprite(pet.gender == PetGender.Female ? "icon_glyph_female" : "icon_glyph_male");
        RarityPip.Sprite = KitArt.Sprite("rarity_pip", EggCategoryUtility.GetRarityId(pet.rarity));
        // One rate serves both damage and health.
        string growth = GrowthOf(pet);
        textRadarDamage.Say("pet:growth.attack", UILocalizationArgument.Raw(growth));
        textRadarHealth.Say("pet:growth.health", UILocalizationArgument.Raw(growth));
        // No level makes it quicker.
        textRadarAttackSpeed.Say("pet:growth.attack_speed");
        Tricks[0].Show(pet.activeSkill);
        // Passive tricks start at the second card, hence i - 1. Past the end of the list
        // ElementAtOrDefault gives null, which hides the card.
        for (int i = 1; i < Tricks.Length; i++) Tricks[i].Show(pet.passiveSkills.ElementAtOrDefault(i - 1));
        // With three cards and one passive trick, one card is left over: (3 - 1 - 1) * 186 = 186.
        // The lower bound of 0 keeps a pet with more passive tricks than cards from stretching the
        // popup.
        missing = Math.Max(0, Tricks.Length - 1 - pet.passiveSkills.Count) * TrickStep;
        // The middle stays at 540, 930 whatever the height, so a shorter parchment loses as much
        // above as below: its upper edge is at 150 in full height and at 243 with 186 less.
        Panel.Place(540 - (float)PopupSize.Large / 2, 930 - (Height - missing) / 2, (float)PopupSize.Large, Height - missing);
    }

    /// <summary>
    /// An open lock is dimmed and not hidden, because the icon is the face of the button that
    /// closes it.
    /// </summary>
    private void ShowLock(bool isLocked) => LockIcon.Color = KitColors.White.WithAlpha(isLocked ? 1 : 0.4f);

    /// <summary>
    /// Yellow, at the right, is what a player wants next: a free place in the fight before food. Where all places are taken, only food is left.
    /// </summary>
    private void RefreshFormation(GrowPetSystem system)
    {
        // The two are never both true, which leaves three cases: it fights, it could fight, or
        // neither.
        bool isFighting = system.IsPetEquipped(currentInstanceId), canFight = !isFighting && system.CanEquipPet(currentInstanceId);
        // With neither, there is nothing to press here and the button goes.
        Formation.Object.Active = isFighting || canFight;
        Formation.Object.At("text")!.Get<Label>()!.Say(isFighting ? "pet:rest" : "pet:fight");
        Formation.SetLook(canFight ? ButtonLook.Primary : ButtonLook.Secondary);
        Feed.SetLook(canFight ? ButtonLook.Secondary : ButtonLook.Primary);
        // Food comes first at 48 when the pet can fight, second at 452 (48 + 380 + 24) when it is
        // fighting, and alone in the middle at 250 (48 + 404 / 2) when the other button is hidden.
        float feedLeft = canFight ? Side : isFighting ? Side + FormationWidth + Gap : Side + (Width - FeedWidth) / 2;
        // The row moves up with the parchment's lower edge: with 186 missing it is at 1194 instead
        // of 1380.
        Feed.Rect.Place(feedLeft, ButtonTop - missing, FeedWidth, 128);
        // Right of the food at 604 (48 + 532 + 24) when it can fight, otherwise at the left edge.
        Formation.Rect.Place(canFight ? Side + FeedWidth + Gap : Side, ButtonTop - missing, FormationWidth, 128);
    }

    /// <summary>A biscuit flies into its mouth, it is glad, and it sparkles.</summary>
    private void PlayFed()
    {
        AudioManager.PlayEffect("sfx_pet_feed", AudioSFXChannel.UI);
        Sparkles.Active = true;
        Sparkles.RestartParticles();
        Showcase.Cheer();
        RectTransform pet = Showcase.Rect, biscuit = Biscuit.Rect;
        // A hop still under way is brought to its end first. Feeding in quick succession would
        // otherwise read a height in mid-air as the ground, and the pet would climb with each
        // biscuit.
        Tween.KillAll(pet, complete: true);
        float ground = pet.AnchoredPosition.Y;
        // The sequence carries the pet as its target, so that the KillAll above finds it at the
        // next feeding.
        Tween.Sequence().WithTarget(pet).Unscaled().Append(pet.TweenAnchoredY(ground + 46, 0.12f).WithEase(Ease.OutQuad)).Append(pet.TweenAnchoredY(ground, 0.12f).WithEase(Ease.InQuad));

        // This one need not be completed, since its place, scale and visibility are all set anew
        // below.
        Tween.KillAll(biscuit);
        // Read from the button at each feeding, because RefreshFormation moves it.
        biscuit.AnchoredPosition = Feed.Rect.AnchoredPosition;
        biscuit.LocalScale = Vector2.One;
        Biscuit.Object.Active = true;
        // Ends at 298, -396. The window begins 70 below the panel's edge and the mouth is taken as
        // 130 above the feet; the sign turns because layout counts downwards and anchored
        // positions upwards.
        biscuit.TweenAnchored(new Vector2(Side + FeetX, -(70 + FeetY - 130)), 0.3f).WithEase(Ease.OutQuad).Unscaled();
        // Lasts as long as the flight, so the biscuit is gone when it arrives.
        biscuit.TweenScale(0.4f, 0.3f).WithEase(Ease.InQuad).Unscaled().OnComplete(() => Biscuit.Object.Active = false);
    }

    internal static SceneObject Build()
    {
        // The click handlers below capture this variable, not its value. It is filled only by the
        // return statement, so none of them may run before Build is through.
        PopupGrowPetInfo? popup = null;
        PopupFrame frame = FrameKit.Popup(GrowPetSystem.PopupGrowPetInfoName, Words.Plain(), PopupSize.Large, Height);
        SceneObject panel = frame.Panel;

        SceneObject scene = panel.LandWindow("window", PetKit.Land, Side, 70, 500, 560, 280, 0.8f);
        scene.Prop(PetKit.Land, "sunflower", 66, 360, 210);
        scene.Prop(PetKit.Land, "egg", 440, 366, 150);
        scene.Icon("sun", "sunburst", FeetX, 300, 640).Color = KitColors.White.WithAlpha(0.55f);
        scene.Icon("stand", "pet_stand", FeetX, FeetY + 14, 136);
        UIShowcaseSlot window = scene.Showcase("pet", FeetX, FeetY, 620);
        PetShowcase showcase = window.Object.Add(new PetShowcase { Slot = window, Room = new(440, 370), MostScale = 1.3f, Owner = nameof(PopupGrowPetInfo) });
        SceneObject sparkles = scene.Box("sparkles", FeetX, FeetY - 150, 0, 0);
        sparkles.Add(new EffectHolder { Address = "vfx_ui_level_up" });
        // Off until PlayFed switches it on, so that opening the popup does not sparkle.
        sparkles.Active = false;
        Image element = panel.Icon("element", "icon_element_leaf", Side + 52, 124, 78), gender = panel.Icon("gender", "icon_glyph_male", Side + 52, 212, 64);
        Button keep = panel.RoundButton("btn_lock", "icon_glyph_lock", Side + 436, 134, 104, () => popup!.OnButtonToggleLock(), 0.58f);
        Label level = panel.Pill("level", Words.Plain(), Side + 250, 584, 292, 64, "rarity_pip");
        // The pill hands back its label; the icon is found beside it, under the same parent.
        Image pip = level.Object.Parent!.At("icon")!.Get<Image>()!;

        // The chart and the triangle drawn behind it share this middle and side. Both cover 595 to
        // 945 across and 222 to 572 down, which keeps the radar's axes on the picture.
        const float middle = Side + 722, side = 350, left = middle - side / 2;
        Label power = panel.BigNumber("power", "icon_feature_lobby", middle, 136, 380, 62);
        panel.Icon("triangle", "radar_triangle", middle, 222 + side / 2, side);
        SceneObject chart = panel.Box("radar", left, 222, side, side);
        chart.Add(new Image { CatchesTouches = false });
        PetBaseAttributeRadarView radar = chart.Add(new PetBaseAttributeRadarView());
        Label Growth(string name, float x, float y) => panel.Note(name, Words.Plain(), x, y, GrowthWidth, 30, KitColors.Quiet, Engine.Text.TextAlign.Center);

        CountingNumber Value(string name, int index, Func<double, string> format)
        {
            // The name also picks the icon. Tiles are 300 wide and 318 apart, so three of them end
            // at 636 + 300 = 936, the full width.
            ValueTile tile = panel.ValueTile(name, "icon_attribute_" + name, Side + index * 318, 660, 300, 92, 40);
            return tile.Object.Add(new CountingNumber { Label = tile.Text, Format = format });
        }

        Button formation = panel.Button("btn_formation", ButtonLook.Secondary, "pet:rest", Side, ButtonTop, FormationWidth, 128, () => popup!.OnButtonFormation());
        formation.Object.Add(new TutorialButtonTarget { buttonId = "btn_pet_equip" });
        Button feed = panel.PriceButton("btn_feed", ButtonLook.Primary, "pet:feed", "icon_item_mat_pet_food", Side + FormationWidth + Gap, ButtonTop, FeedWidth, 128);
        // The click goes to the repeater and not straight to the popup. Its step passes on the
        // answer of OnButtonUpgrade, whether one more level can be had.
        feed.Clicked += feed.Object.Add(new HoldRepeater { Step = () => popup!.OnButtonUpgrade() }).OnClick;
        Image biscuit = panel.Icon("biscuit", "icon_item_mat_pet_food", 0, 0, 96);
        biscuit.Object.Active = false;

        return (popup = frame.Root.Add(new PopupGrowPetInfo
        {
            Panel = panel.Rect, textName = frame.Title!, textLevel = level, Showcase = showcase, Element = element, Gender = gender, RarityPip = pip, LockIcon = keep.Object.At("icon")!.Get<Image>()!,
            Power = power.Object.Add(new CountingNumber { Label = power, Format = UtilityNumberFormatter.FormatAbility }),
            Damage = Value("damage", 0, static value => "+" + LocalForm.Whole(value)),
            Health = Value("health", 1, static value => "+" + LocalForm.Whole(value)),
            AttackSpeed = Value("attack_speed", 2, LocalForm.PerSecond),
            Radar = radar, textRadarDamage = Growth("growth_damage", middle, 210), textRadarHealth = Growth("growth_health", Side + 508 + GrowthWidth / 2, 588), textRadarAttackSpeed = Growth("growth_speed", Side + Width - GrowthWidth / 2, 588),
            Tricks = [.. Enumerable.Range(0, 3).Select(i => PetTrickCard.Build(panel, "trick_" + i, Side, 780 + i * TrickStep, Width, i == 0))],
            Formation = formation, Feed = feed, FeedPrice = feed.Object.Find<PriceTag>()!, Biscuit = biscuit, Sparkles = sparkles,
        })).Object;
    }
}
