/*
 * Builds one stall of the stable and fills it from a catalog entry. Build lays the pieces out once
 * and hands them to the component; SetData can then run again for another entry, because it
 * switches marks off as well as on. Ownership, the star gate and the equipped flag decide between
 * the looks: locked, open to invitation, owned or ridden. ExpectParts keeps the target for flying
 * parts in step with the mount's shard item.
 */
using System.Globalization;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Mounts;

/// <summary>A stall with its mount, whether it lives there already or not.</summary>
public sealed class MountViewSlot : Component
{
    public const float Width = 484, Height = 300;

    public required Image Frame { get; init; }

    public required FigurePlace Mount { get; init; }

    public required Label Name { get; init; }

    public required Label textLevel { get; init; }

    public required UISharedBarXP Parts { get; init; }

    /// <summary>Lets parts that were found fly into the bar.</summary>
    public required UIDynamicTargetHandler PartsTarget { get; init; }

    /// <summary>Dark, with a lock and the stars that it asks for.</summary>
    public required SceneObject objLock { get; init; }

    public required Label textLockStar { get; init; }

    /// <summary>It can be invited.</summary>
    public required SceneObject objUnlock { get; init; }

    public required SceneObject objRiding { get; init; }

    public required SceneObject objRedDot { get; init; }

    public required TutorialButtonTarget Target { get; init; }

    public void SetData(MountCatalogEntry entry)
    {
        BattleMountData data = entry.mountData;
        // Owning a mount overrides the star gate, so an owned one is never locked. userMount is
        // null for an unowned mount, hence isMax tests isOwned before it reads the level.
        bool isOwned = entry.userMount != null, isLocked = !isOwned && !entry.isStarUnlocked, isMax = isOwned && data.IsMaxLevel(entry.userMount!.level);
        // Without a record the level is resolved from 1, so the lines below have a number in
        // either case.
        int level = data.ResolveLevel(entry.userMount?.level ?? 1);
        Frame.Sprite = KitArt.Sprite("frame_rarity", ItemKit.SetOf(data.rarity));
        // Whoever is ridden stamps; strangers keep still.
        Mount.Show(data.battlePrefab.Address ?? "", state: entry.isEquipped ? "walk" : "idle");
        // Speed 0 freezes a locked mount in its pose; the ridden one walks at 0.6 of the normal
        // pace.
        Mount.Animator.Speed = isLocked ? 0 : entry.isEquipped ? 0.6f : 1;
        Name.Text = LocalizationResolver.GetLocalization(data.displayKey);
        // The parent is the pill around the label; hiding the text alone would leave an empty
        // plate.
        textLevel.Object.Parent!.Active = isOwned;
        textLevel.Text = isMax ? LocalizationResolver.GetLocalization("dynamic:level_max") : LocalizationResolver.GetLocalization("dynamic:lv_x", [level.ToString(CultureInfo.InvariantCulture)]);
        textLevel.Color = isMax ? KitColors.Gold : KitColors.White;
        // At the highest level nothing is left to fill, so the bar goes, and the next requirement
        // is asked for only while it shows.
        Parts.Object.Active = isOwned && !isMax;
        if (Parts.Object.Active) Parts.OnRefresh(entry.fragmentCount, MountProgressionFormula.GetRequiredExperience(data, level), canUpgrade: false, isMaxLevel: false);
        // The stall has a mark of its own.
        Parts.SetStateObjects(showUpgradeReady: false, showMax: false);
        ExpectParts(data.shardItem?.itemName);
        objLock.Active = isLocked;
        textLockStar.Text = MountTexts.Stars(data.unlockStar);
        // Together with isLocked this leaves three cases: an owned mount shows neither lock nor
        // invitation, an unowned one shows exactly one of them.
        objUnlock.Active = !isOwned && entry.isStarUnlocked;
        objRiding.Active = entry.isEquipped;
        objRedDot.Active = MountSystem.CanProgressMount(entry);
    }

    public void SetTutorialTarget(string buttonId) => Target.SetButtonId(buttonId);

    internal static MountViewSlot Build(SceneObject parent)
    {
        Image frame = parent.Plate("stall", "frame_rarity", 0, 0, Width, Height, 1, "common");
        SceneObject root = frame.Object, chosen = root.Chosen(8, 1.1f, name: "riding"), view = root.Box("view", 18, 16, Width - 36, Height - 40);
        // Clips what is larger than the view: the sunburst measures 620, the view only 448 by 260.
        view.Add(new RectMask());
        view.Icon("sun", "sunburst", Width / 2 - 18, 154, 620).Color = KitColors.White.WithAlpha(0.35f);
        FigurePlace mount = view.FigurePlace("mount", Width / 2 - 18, 212, 330, 200, 0.5f);
        SceneObject locked = root.Layer("lock");
        locked.Plate("shade", "tile", 14, 12, Width - 28, Height - 30, 0.6f).Color = KitColors.Deep.WithAlpha(0.55f);
        // The shade covers the stall but must not take its touches; the invitation plate below is
        // set the same way, as it is a sign and not a button.
        locked.At("shade")!.Get<Image>()!.CatchesTouches = false;
        locked.Lock(Width / 2 - 46, 134, 92);
        locked.Icon("star", "icon_item_point_tamer_badge", Width / 2 + 40, 134, 78);
        Label stars = locked.Title("text_star", Words.Plain(), Width / 2 + 80, 136, 110, 44, line: KitColors.Deep, align: Engine.Text.TextAlign.Left);
        Label name = root.Title("name", Words.Plain(), Width / 2, Height - 32, Width - 60, 30, line: KitColors.Deep);
        Label level = root.Pill("level", Words.Plain(), 84, 47, 128, 54);
        UISharedBarXP parts = root.BarXP("xp", 252, 24, 210, 44);
        SceneObject invite = root.Plate("unlock", "button_secondary", Width / 2 - 110, 116, 220, 76, 0).Object;
        invite.Get<Image>()!.CatchesTouches = false;
        invite.Title("text", "mount:invite", 110, 32, 190, 34, line: KitColors.LineSecondary);
        chosen.Tick(50, 112, 66);
        // The target starts under the name "mount_parts" and keeps it until SetData meets a mount
        // with a shard item.
        return root.Add(new MountViewSlot
        {
            Frame = frame, Mount = mount, Name = name, textLevel = level, Parts = parts, PartsTarget = parts.Object.Add(new UIDynamicTargetHandler { data = new UIDynamicTargetData { targetName = "mount_parts" } }),
            objLock = locked, textLockStar = stars, objUnlock = invite, objRiding = chosen, objRedDot = root.RedDot(Width - 16, 16, 46).Object, Target = root.Add(new TutorialButtonTarget()),
        });
    }

    private void ExpectParts(string? item)
    {
        // Without a shard item the former target stays. The same name again changes nothing, which
        // spares a new registration at each refresh.
        if (item == null || PartsTarget.data?.targetName == item) return;
        PartsTarget.data = new UIDynamicTargetData { targetName = item, targetType = UIDynamicTargetType.Item };
        // A handler that is already active is registered here, so that the new target counts at
        // once; an inactive one only receives its data.
        if (PartsTarget.IsActiveAndEnabled) PartsTarget.RegisterTarget();
    }
}
