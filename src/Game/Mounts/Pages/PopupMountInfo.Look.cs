/*
 * Lays out the window about one mount and fills it from a snapshot. Build creates everything once,
 * at the size for two rows of values. Show then writes the texts, lets ShowRider choose the
 * figure, and has ShowValues count the tiles, since that count decides the panel's height and
 * where ShowButtons puts the buttons. Meanwhile LandPasses moves the scenery each frame for as
 * long as a rider's mount is set. The values are marked against the ridden mount, if there is one.
 */
using System.Globalization;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.World;
using HammerHatch.Gear;
using HammerHatch.Guide;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Mounts;

public sealed partial class PopupMountInfo
{
    private const string Land = "kite_cliffs";
    /// <summary>
    /// Height and ButtonTop are meant for two rows of values; Show takes one RowHeight off both
    /// when a single row is enough. The hero and the lone mount share FootY, so they stand on the
    /// same ground.
    /// </summary>
    private const float Height = 1200, RowHeight = 106, ButtonTop = 1020, ButtonHeight = 128, FootY = 448, RiderSight = 1.45f;

    /// <summary>World units a second at which the land goes by.</summary>
    private const float TrotSpeed = 1.6f;

    public required RectTransform Panel { get; init; }

    public required Label textName { get; init; }

    public required Label textLevel { get; init; }

    /// <summary>Says on the ribbon's end that it cannot become better.</summary>
    public required SceneObject objHeaderMax { get; init; }

    public required UISharedBarXP Parts { get; init; }

    public required Image PartIcon { get; init; }

    /// <summary>Stars that it asks for.</summary>
    public required Label textUnlockStar { get; init; }

    /// <summary>What it adds to everybody, then what it gives its rider.</summary>
    public required ValueTile[] Values { get; init; }

    public required Button buttonUpgrade { get; init; }

    public required Button buttonSeat { get; init; }

    public required Button buttonUnlock { get; init; }

    public required SceneObject objUnlockLock { get; init; }

    /// <summary>
    /// Without a ridden mount the two shared bonuses carry no mark, and each affix shown counts as
    /// gained.
    /// </summary>
    private void Show(MountInfoSnapshot mount, MountInfoSnapshot? ridden)
    {
        textName.Text = LocalizationResolver.GetLocalization(mount.displayKey);
        string level = mount.isMaxLevel ? LocalizationResolver.GetLocalization("dynamic:level_max") : LocalizationResolver.GetLocalization("dynamic:level_x", [Math.Max(1, mount.level).ToString(CultureInfo.InvariantCulture)]);
        // Trailing blanks of the translated text are cut so that one space stands before the
        // slash. Both numbers are at least 1, whatever the snapshot holds.
        textLevel.Text = level.TrimEnd() + " / " + Math.Max(1, mount.maxLevel).ToString(CultureInfo.InvariantCulture);
        objHeaderMax.Active = mount.isOwned && mount.isMaxLevel;
        ShowRider(mount);
        // A second row of values has its room only where there is one.
        float missing = ShowValues(mount, ridden) > 2 ? 0 : RowHeight;
        // The middle stays at 540, 930 while the height changes: two rows give a top of 930 - 600
        // = 330, one row gives 930 - 547 = 383.
        Panel.Place(540 - (float)PopupSize.Medium / 2, 930 - (Height - missing) / 2, (float)PopupSize.Medium, Height - missing);

        // These two exclude each other, as one needs an owned mount and the other an unowned one.
        // Both are false for an owned mount at its highest level and for one that can be invited
        // now; then neither bar nor stars show.
        bool canGrow = mount.isOwned && !mount.isMaxLevel, asksForStars = !mount.isOwned && !mount.isStarUnlocked;
        Parts.Object.Active = PartIcon.Object.Active = canGrow;
        if (canGrow) Parts.OnRefresh(mount.experience, mount.requiredExperience, mount.canUpgrade, isMaxLevel: false);
        // The button says it.
        Parts.SetStateObjects(showUpgradeReady: false, showMax: false);
        PartIcon.ShowIcon(mount.mountData.shardItem?.icon ?? default);
        textUnlockStar.Object.Parent!.Active = asksForStars;
        textUnlockStar.Text = MountTexts.Stars(mount.unlockStar);
        ShowButtons(mount, canGrow, ButtonTop - missing);
        objUnlockLock.Active = asksForStars;
    }

    /// <summary>Places never change; the yellow one is what a player wants next.</summary>
    private void ShowButtons(MountInfoSnapshot mount, bool canGrow, float top)
    {
        buttonUpgrade.Object.Active = canGrow;
        buttonUpgrade.SetUsable(mount.canUpgrade);
        // Exactly one of the two buttons is yellow: improving for the ridden mount, riding for
        // another one.
        buttonUpgrade.SetLook(mount.isEquipped ? ButtonLook.Primary : ButtonLook.Secondary);
        buttonUpgrade.SetClaimable(mount.canUpgrade);
        buttonSeat.Object.Active = mount.isOwned;
        buttonSeat.Object.At("text")!.Get<Label>()!.Say(mount.isEquipped ? "mount:get_off" : "mount:ride");
        buttonSeat.SetLook(mount.isEquipped ? ButtonLook.Secondary : ButtonLook.Primary);
        buttonUpgrade.Rect.Place(50, top, 406, ButtonHeight);
        // Beside the improve button it takes the right half; alone it is wider and centred. Both
        // layouts have their middle at 468: (50 + 886) / 2 and 228 + 480 / 2.
        if (canGrow) buttonSeat.Rect.Place(480, top, 406, ButtonHeight);
        else buttonSeat.Rect.Place(228, top, 480, ButtonHeight);
        buttonUnlock.Rect.Place(228, top, 480, ButtonHeight);
        buttonUnlock.Object.Active = !mount.isOwned;
        buttonUnlock.SetLook(mount.isStarUnlocked ? ButtonLook.Primary : ButtonLook.Disabled);
    }

    /// <returns>How many there are.</returns>
    private int ShowValues(MountInfoSnapshot mount, MountInfoSnapshot? ridden)
    {
        // A smaller bonus than the ridden mount's gets no mark, and neither does the ridden mount
        // itself, as its difference is 0.
        Values[0].Show(LocalForm.ValueAndName(MountTexts.Bonus(mount.damageBonusRate), LocalizationResolver.GetLocalization("attribute:damage")), MountTexts.CompareBonus(mount.damageBonusRate, ridden?.damageBonusRate));
        Values[1].Show(LocalForm.ValueAndName(MountTexts.Bonus(mount.healthBonusRate), LocalizationResolver.GetLocalization("attribute:health")), MountTexts.CompareBonus(mount.healthBonusRate, ridden?.healthBonusRate));
        int shown = 2;
        foreach (UserAttributeValue? entry in mount.attributes)
        {
            // Four tiles less the two bonuses leave room for two affixes; further ones are dropped
            // in list order. TryResolve must come before the last test, which reads the attribute
            // that it hands out.
            if (shown == Values.Length || entry == null || !entry.TryResolve(out AttributeData? attribute, out float value) || !AttributeUtility.IsGearAffix(attribute!.attributeType)) continue;
            ValueTile tile = Values[shown++];
            tile.Object.Active = true;
            tile.Icon.ShowAttribute(attribute);
            tile.Show(LocalForm.ValueAndName(AttributeUtility.FormatValue(attribute, value), AttributeUtility.GetLocalizedDisplayName(attribute)), MountTexts.CompareAffix(attribute.attributeType, value, ridden?.attributes));
        }
        // Tiles are reused from one mount to the next, so those without a value must be hidden or
        // they would keep the old one.
        for (int i = shown; i < Values.Length; i++) Values[i].Object.Active = false;
        return shown;
    }

    internal static SceneObject Build()
    {
        // The callbacks below capture this variable before it is set. They may run only after the
        // last statement of Build has assigned it.
        PopupMountInfo? popup = null;
        PopupFrame frame = FrameKit.Popup(MountSystem.PopupMountInfo, Words.Plain(), PopupSize.Medium, Height);
        SceneObject panel = frame.Panel;
        SceneObject max = frame.Title!.Object.Parent!.Pill("max", "dynamic:level_max", 0, 0, 120, 50).Object.Parent!;
        // On the ribbon's end, wherever that is.
        max.Rect.AnchorMin = max.Rect.AnchorMax = Vector2.One;
        max.Rect.AnchoredPosition = new Vector2(-30, -20);
        (LandView land, SceneObject scene) = panel.MovingLandWindow("window", Land, 50, 74, WindowWidth, 500);
        (land.GroundTop, land.Zoom) = (260, 0.8f);
        (string Prop, float X, float Height)[] wayside = [("windsock", 70, 216), ("gull", 760, 130), ("reel", 1090, 140)];
        // Subtracting half the height puts the foot of each thing at 342: the windsock, 216 high,
        // has its middle at 234. The reel starts at 1090, outside the window of 836, and comes in
        // later.
        land.Object.Add(new LandPasses { Land = land, IsRidden = () => popup!.shownMountId.Length > 0, Wayside = [.. wayside.Select(thing => scene.Icon(thing.Prop, $"land/{Land}/prop_{thing.Prop}", thing.X, 342 - thing.Height / 2, thing.Height).Rect)] });
        UIShowcaseSlot rider = scene.Showcase("rider", 418, FootY, 640, RiderSight);
        FigurePlace alone = scene.FigurePlace("mount", 418, FootY, 560, 400, 0.62f);
        // A point without size, 170 above the feet, from which the effect spreads. It stays off
        // until PlayImproved needs it.
        SceneObject sparkles = scene.Box("sparkles", 418, FootY - 170, 0, 0);
        sparkles.Add(new EffectHolder { Address = "vfx_ui_level_up" });
        sparkles.Active = false;

        Label level = panel.Note("level", Words.Plain(), 468, 618, 800, 38, align: TextAlign.Center);
        UISharedBarXP parts = panel.BarXP("xp", 110, 656, 716, 52);
        Image part = panel.Icon("part", "icon_item_shard_mount", 112, 680, 92);
        // Lies over the place of the bar, which works because Show never turns both on.
        SceneObject stars = panel.Box("stars", 318, 640, 300, 84);
        stars.Icon("icon", "icon_item_point_tamer_badge", 108, 42, 84);
        Label count = stars.Note("text", Words.Plain(), 160, 44, 130, 46);
        string[] icons = ["icon_attribute_damage", "icon_attribute_health", "", ""];
        // Two columns 426 apart and rows 106 apart: index 3 lands at 476, 846. The last two have
        // no icon yet, as ShowValues sets it with the affix.
        ValueTile[] values = [.. icons.Select((icon, i) => panel.ValueTile("value_" + i, icon, 50 + i % 2 * 426, 740 + i / 2 * RowHeight, 410, 90))];

        Button improve = panel.Button("btn_upgrade", ButtonLook.Secondary, "button:improve", 50, ButtonTop, 406, ButtonHeight, () => popup!.OnButtonUpgrade());
        Button seatButton = panel.Button("btn_mount", ButtonLook.Primary, "mount:ride", 480, ButtonTop, 406, ButtonHeight, () => popup!.OnButtonSeat());
        seatButton.Object.Add(new TutorialButtonTarget { buttonId = MountTutorialSemanticIds.Equip });
        Button invite = panel.Button("btn_unlock", ButtonLook.Primary, "mount:invite", 228, ButtonTop, 480, ButtonHeight, () => popup!.OnButtonUnlock());
        invite.Object.Add(new TutorialButtonTarget { buttonId = MountTutorialSemanticIds.Unlock });
        // As a child of the invite button the lock disappears with it.
        SceneObject closed = invite.Object.Lock(450, 18, 64).Object;
        // The rider's position as laid out is kept as seat, to which later movements return.
        return (popup = frame.Root.Add(new PopupMountInfo
        {
            Panel = panel.Rect, textName = frame.Title!, textLevel = level, objHeaderMax = max, Parts = parts, PartIcon = part, textUnlockStar = count, Values = values, buttonUpgrade = improve, buttonSeat = seatButton,
            buttonUnlock = invite, objUnlockLock = closed, Rider = rider, Alone = alone, Sparkles = sparkles, seat = rider.Rect.AnchoredPosition,
        })).Object;
    }

    /// <summary>Lets the land go by, as if one rode through it, with the things that stand at the wayside.</summary>
    private sealed class LandPasses : Component, IFrameUpdate
    {
        /// <summary>How far outside the window a thing leaves and comes back, and the way between the two.</summary>
        private const float Beyond = 160, Round = WindowWidth + 2 * Beyond;

        public required LandView Land { get; init; }

        public required RectTransform[] Wayside { get; init; }

        /// <summary>A mount without a rider stands.</summary>
        public required Func<bool> IsRidden { get; init; }

        /// <summary>
        /// Runs on unscaled time, so the land also moves while game time is slowed or stopped.
        /// </summary>
        public void FrameUpdate()
        {
            if (!IsRidden()) return;
            // TrotSpeed is also what Seat gives to the hero's trot, so change it there and here
            // together through the constant. One second makes 1.6 * 100 / 1.45, about 110 units.
            float way = TrotSpeed * 100 / RiderSight * Time.UnscaledDelta;
            // Shift is divided by the zoom, unlike the way of the wayside things: 110 becomes
            // about 138 at 0.8.
            Land.Shift += way / Land.Zoom;
            foreach (RectTransform thing in Wayside)
            {
                Vector2 place = thing.AnchoredPosition - new Vector2(way, 0);
                // Adding the full round keeps the overshoot, and with it the distances between
                // things: -161 becomes 995, outside the right edge at 836.
                thing.AnchoredPosition = place.X < -Beyond ? place + new Vector2(Round, 0) : place;
            }
        }
    }
}
