/*
 * Shows the stable page: a price button that draws mount parts, a grid of all mounts and the sums
 * that they add. Build makes the controls once and hands them to the page, and Open lets the
 * player in only when mounts are unlocked. OnShow subscribes to item, collection and equip events;
 * after that each event redraws either the part it touches or the whole page through Refresh. The
 * numbers come from MountSystem at each redraw, and the page itself keeps just two flags and the
 * recommended entry.
 */
using HammerHatch.Assets;
using System.Globalization;
using HammerHatch.Engine.Text;
using HammerHatch.Guide;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Mounts;

/// <summary>The stable: things that would rather carry you, and the search for their parts.</summary>
public sealed class UIMount : Page
{
    /// <summary>
    /// Also names the scene root, which Build calls "ui_mount".
    /// </summary>
    public const string PageName = "mount";

    private const string HeaderMountName = "header_mount";

    /// <summary>
    /// isRecruiting shuts out a second summon while one runs. isOpening is set by OnShow and
    /// cleared by the first RefreshStalls after it, so that one Fill can tell opening from a later
    /// redraw.
    /// </summary>
    private bool isRecruiting, isOpening;

    /// <summary>At what a guide points.</summary>
    private MountCatalogEntry? recommended;

    public required ListView<MountCatalogEntry, MountViewSlot> Stalls { get; init; }

    public required Button SummonButton { get; init; }

    public required PriceTag SummonCost { get; init; }

    public required Label textGlobalDamage { get; init; }

    public required Label textGlobalHealth { get; init; }

    public required Label textTotalStar { get; init; }

    public override PageLook Look { get; } = new(HeaderMountName);

    /// <summary>Opens the stable, or says what opens it.</summary>
    public static void Open()
    {
        if (CampaignMountUnlockRules.IsMountUnlocked) UIScreen.Open(PageName);
        else CampaignMountUnlockRules.ShowMountLockedToast();
    }

    /// <summary>Sends for parts, and shows what has come.</summary>
    public void OnButtonSummon()
    {
        // Leaves before the flag is set, so a refused tap has nothing to undo.
        if (isRecruiting || !MountSystem.TryGetInstance(out MountSystem? system)) return;
        isRecruiting = true;
        // The finally clears the flag on the early return and on an exception too; otherwise the
        // button would stay dead on this page.
        try
        {
            if (!system.TryRecruitFragments(out MountRecruitResult? found)) return;
            AudioManager.PlayEffect("sfx_ui_summon", AudioSFXChannel.UI);
            // Brings price, stalls and sums up to date before the rewards are shown.
            Refresh();
            // Once they have been looked at, the parts fly into the bars of their mounts.
            RewardSystem.Instance.ShowGrantedRewards(found.Grant);
        }
        finally { isRecruiting = false; }
    }

    protected override void OnShow()
    {
        isOpening = true;
        Listen<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, args =>
        {
            // A change of tokens touches just the price, and one of parts just the stalls; other
            // items redraw nothing.
            if (args?.itemName == ItemConstant.TOKEN_MOUNT) RefreshTokens();
            else if (MountSystem.IsConfiguredShardItem(args?.itemName)) RefreshStalls();
        });
        Listen<MountCollectionChangedArgs>(EventNameMount.EVENT_MOUNT_COLLECTION_CHANGED, _ => Refresh());
        Listen<MountEquippedChangedArgs>(EventNameMount.EVENT_MOUNT_EQUIPPED_CHANGED, _ => Refresh());
    }

    protected override void Refresh()
    {
        RefreshTokens();
        RefreshStalls();
        MountSystem.TryGetInstance(out MountSystem? system);
        // Without a mount system the bonus falls back to its default and the stars to 0.
        MountGlobalAttributeBonus bonus = system?.GetGlobalAttributeBonus() ?? default;
        textGlobalDamage.Text = MountTexts.Bonus(bonus.damageRate);
        textGlobalHealth.Text = MountTexts.Bonus(bonus.healthRate);
        textTotalStar.Text = MountTexts.Stars(system?.GetTotalStarCount() ?? 0);
        // A missing system gives null, which is not equal to true, so the button is off then as
        // well.
        SummonButton.SetUsable(system?.HasUseForParts() == true, "dynamic:level_max");
    }

    /// <summary>
    /// The flag says whether the player can pay: at a cost of 10, 10 tokens are enough and 9 are
    /// not.
    /// </summary>
    private void RefreshTokens() =>
        SummonCost.Show(MountSystem.RecruitTokenCost.ToString(CultureInfo.InvariantCulture), ItemControl.CountOwned(ItemConstant.TOKEN_MOUNT) >= MountSystem.RecruitTokenCost);

    private void RefreshStalls()
    {
        List<MountCatalogEntry> mounts = MountSystem.TryGetInstance(out MountSystem? system) ? system.GetMountCatalog() : [];
        // Must come before Fill, because ShowStall compares entries with it. An index outside the
        // list, as with no mounts, gives null and so no recommendation.
        recommended = mounts.ElementAtOrDefault(MountTutorialSemanticIds.FindRecommendedIndex(mounts));
        Stalls.Fill(mounts, isOpening);
        isOpening = false;
    }

    private void ShowStall(MountViewSlot stall, MountCatalogEntry entry)
    {
        stall.SetData(entry);
        // Writes the other stalls too, so that one shown again for another mount does not keep the
        // guide's mark.
        stall.SetTutorialTarget(entry == recommended ? MountTutorialSemanticIds.RecommendedMount : "");
    }

    internal static SceneObject Build()
    {
        // The callbacks below capture this variable, not its value. It stays null until the page
        // is added near the end, so none of them may run before that.
        UIMount? page = null;
        SceneObject root = FrameKit.FullPage("ui_" + PageName);
        root.Ribbon("gear:stable", 540, 112);
        SceneObject all = root.Plate("all", "plate_dark", 24, 244, 1032, 132).Object;
        // Puts an icon and its text side by side, the text 46 to the right: an icon at 72 has its
        // text at 118.
        Label Sum(string icon, float x, float size, Engine.Drawing.Rgba? color = null)
        {
            all.Icon("icon", icon, x, 60, 76);
            return all.Title("text", Words.Plain(), x + 46, 62, 180, size, color, align: TextAlign.Left);
        }
        Label damage = Sum("icon_attribute_damage", 72, 42), health = Sum("icon_attribute_health", 332, 42), stars = Sum("icon_item_point_tamer_badge", 616, 44, KitColors.Gold);

        root.Card("card", 24, 392, 1032, 1336);
        // The card ends at 392 + 1336 = 1728, and so would the list at 402 + 1326; it stops
        // CardFoot earlier, just where the shade begins.
        ListView<MountCatalogEntry, MountViewSlot> stalls = root.ListView<MountCatalogEntry, MountViewSlot>("stalls", 24, 402, 1032, 1326 - ListKit.CardFoot, new ListGrid(2, MountViewSlot.Width, MountViewSlot.Height, 16, 16, new(24, 16, 0, 40)),
            MountViewSlot.Build, (stall, entry) => page!.ShowStall(stall, entry), static entry => MountSystem.Instance.OpenMountInfo(entry.mountData.battleMountName));
        root.ListShade(32, 1728 - ListKit.CardFoot, 1016, 78);

        root.BackBar(() => page!.CloseUI());
        Button send = root.PriceButton("btn_summon", ButtonLook.Primary, "mount:send", "icon_item_token_mount", 212, 1772, 844, 120, () => page!.OnButtonSummon());
        send.Object.RedDot("red_dot_mount_recruit", 828, 10, 46);
        // Comes last because the required members need finished controls. The price tag is looked
        // up inside the summon button.
        page = root.Add(new UIMount { Stalls = stalls, SummonButton = send, SummonCost = send.Object.Find<PriceTag>()!, textGlobalDamage = damage, textGlobalHealth = health, textTotalStar = stars });
        return root;
    }
}
