/*
 * Shows one pass on a card, with its gifts, remaining time and a button to buy or collect. AddTo
 * builds the card and wires the buttons; SetData then fills in the pass, and RefreshBtn sets what
 * depends on ownership. SetData must come before RefreshBtn, because ShowTime reads the pass
 * without a null check. Presses go to PrivilegeSystem, which gets a callback to Changed so that
 * the owner of the slot can refresh.
 */
using System.Globalization;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Shop;

/// <summary>A pass with its gifts: those that come at once, and those to collect.</summary>
public sealed class PrivilegeSlot : Component
{
    public const float Width = 1032, Height = 490;

    /// <summary>Below so many days hours and minutes count down.</summary>
    private const int FewDays = 2;

    /// <summary>
    /// Null until SetData is called; the price and purchase functions given to Sale hold the pass
    /// itself instead.
    /// </summary>
    private PrivilegeData? data;

    public required Label textName { get; init; }

    public required Image Icon { get; init; }

    public required Slot PurchaseReward { get; init; }

    /// <summary>A tick over the gift that has come.</summary>
    public required SceneObject objPurchaseRewardClaim { get; init; }

    public required Slot[] ClaimRewards { get; init; }

    /// <summary>How long the pass lasts.</summary>
    public required Label textDay { get; init; }

    public required TimeViewBase timeViewBase { get; init; }

    public required SaleButton Sale { get; init; }

    public required Button Collect { get; init; }

    /// <summary>Told after a purchase and a claim.</summary>
    public required Action<PrivilegeSlot> Changed { get; init; }

    /// <summary>
    /// Owned and not yet claimed. RefreshBtn uses it for the text, usability and claim mark of the
    /// button, so the three agree.
    /// </summary>
    public bool CanCollect => PrivilegeSystem.HasValidPrivilegeItem(data) && !PrivilegeSystem.IsClaimed(data);

    public void SetData(PrivilegeData pass)
    {
        data = pass;
        textName.Say(pass.displayName);
        Icon.ShowIcon(ItemUtility.GetItemIcon(pass.privilegeItemName));
        Show(PurchaseReward, pass.unlockReward);
        // Active is set either way, so a slot hidden for one pass returns for the next. With the
        // two slots from AddTo, a pass with one gift hides the second.
        for (int i = 0; i < ClaimRewards.Length; i++)
        {
            ClaimRewards[i].Object.Active = i < pass.claimReward.Count;
            if (i < pass.claimReward.Count) Show(ClaimRewards[i], pass.claimReward[i]);
        }
        // Price and purchase state go in as functions because both can change after this call: the
        // price may become known later, and a purchase may begin.
        Sale.Offer(() => PrivilegeSystem.GetLocalPrice(pass), () => IsPurchasing(pass));
    }

    /// <param name="isMain">Its button is what a player wants next.</param>
    public void RefreshBtn(bool isMain)
    {
        bool isOwned = PrivilegeSystem.HasValidPrivilegeItem(data);
        objPurchaseRewardClaim.Active = isOwned;
        // Buy and collect lie on the same spot of the card, so exactly one of them may be active.
        // An owned pass keeps its collect button after claiming, but unusable and with the text
        // for collected.
        Sale.Object.Active = !isOwned;
        Collect.Object.Active = isOwned;
        Collect.Object.At("text")!.Get<Label>()!.Say(CanCollect ? "privilege:collect" : "privilege:collected");
        Collect.SetLook(isMain ? ButtonLook.Primary : ButtonLook.Secondary);
        Collect.SetUsable(CanCollect);
        Collect.SetClaimable(CanCollect);
        ShowTime(isOwned);
    }

    private void ShowTime(bool isOwned)
    {
        // Time is counted only for an owned pass that ends. Otherwise textDay takes its place,
        // telling either that the pass is permanent or how long it lasts.
        bool isCounting = isOwned && !data!.isPermanent;
        timeViewBase.Object.Active = isCounting;
        textDay.Object.Active = !isCounting;
        textDay.Say(data!.isPermanent ? "privilege:forever" : "page/privilege/page_privilege_info");
        if (!isCounting) return;
        int days = ItemControl.GetRemainingExpiryDays(data.privilegeItemName);
        // With 5 days left the label gets a fixed "5" and the timer is switched off, so that it
        // does not write over the text. With 1 day left the timer below takes over.
        if (days >= FewDays)
        {
            timeViewBase.Enabled = false;
            string left = days.ToString(CultureInfo.InvariantCulture);
            timeViewBase.textTime!.Say("page/privilege/page_privilege_remaining", UILocalizationArgument.Raw(left));
            return;
        }
        // Must be switched on again, since an earlier refresh with more days left may have turned
        // it off. Under two days is at most 172800 seconds, which fits an int.
        timeViewBase.Enabled = true;
        timeViewBase.OnInit((int)ItemControl.GetRemainingExpirySeconds(data.privilegeItemName));
        timeViewBase.OnSetTimerTick();
    }

    /// <summary>
    /// Without a PrivilegeSystem instance no purchase can be running, so the answer is false.
    /// </summary>
    private static bool IsPurchasing(PrivilegeData pass) => PrivilegeSystem.TryGetInstance(out PrivilegeSystem? system) && system.IsPurchasing(pass);

    private void OnPurchase() => PrivilegeSystem.Instance.OnPurchase(data, () => Changed(this));

    private void OnCollect() => PrivilegeSystem.Instance.OnClaim(data, () => Changed(this));

    private static void Show(Slot slot, string reward)
    {
        (string item, int count) = UtilityReward.GetRewardString(reward);
        slot.Icon.ShowIcon(ItemUtility.GetItemIcon(item));
        slot.Count.Text = UtilityTextFormat.GetNumFormat(count);
    }

    /// <param name="ground">Colour behind the pass.</param>
    internal static PrivilegeSlot AddTo(SceneObject page, string name, float y, string ground, Action<PrivilegeSlot> changed)
    {
        // Declared first because the button handlers capture this variable. It is filled by the
        // return statement below, and the handlers read it only when pressed.
        PrivilegeSlot? slot = null;
        SceneObject card = page.Card(name, 24, y, Width, Height).Object;
        card.SunWindow("ground", 20, 20, 300, Height - 58, ground, (150, 170, 300), 0.7f, 30, onCard: true);
        Image icon = card.Icon("icon", "", 170, 180, 216);
        Label time = card.Countdown("time", 170, 354);
        Label day = card.Note("day", Words.Plain(), 170, 358, 280, 32, align: TextAlign.Center);

        Label title = card.Note("name", Words.Plain(), 356, 58, 640, 44);
        card.Note("at_once", "privilege:at_once", 356, 116, 200, 28, KitColors.Quiet);
        card.Note("to_collect", "privilege:to_collect", 572, 116, 400, 28, KitColors.Quiet);
        Slot once = card.Loot("once", "", 356, 144, 150);
        SceneObject tick = once.Object.Icon("tick", "icon_glyph_check", 75, 62, 96).Object;
        // Two gift slots, 162 apart: the first at x 572, the second at 734.
        Slot[] gifts = [.. Enumerable.Range(0, 2).Select(i => card.Loot("gift", "", 572 + i * 162, 144, 150))];
        // Takes the same position and size as the collect button below; RefreshBtn decides which
        // of them is seen.
        SaleButton sale = card.SaleButton("btn_buy", ButtonLook.Secondary, null, 572, 322, 436, 122, () => slot!.OnPurchase(), 46);
        Button collect = card.Button("btn_collect", ButtonLook.Primary, "privilege:collect", 572, 322, 436, 122, () => slot!.OnCollect(), 46);
        return slot = card.Add(new PrivilegeSlot
        {
            textName = title, Icon = icon, PurchaseReward = once, objPurchaseRewardClaim = tick, ClaimRewards = gifts, textDay = day,
            timeViewBase = time.Object.Parent!.Add(new TimeViewBase { textTime = time }), Sale = sale, Collect = collect, Changed = changed,
        });
    }
}
