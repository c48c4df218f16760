/*
 * Runs the popup of a single tune, found by the name in its arguments. FindEntry looks the tune up
 * among the owned ones, on opening and after each change notice; if it is gone, the popup closes.
 * Refresh fills the parts from that entry, and the button methods only ask GrowSpellSystem, whose
 * notice leads back through OnChanged. After an upgrade PlayImproved raises isImproved for a
 * second, so that Refresh colours the numbers that changed.
 */
using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Spells;

/// <summary>Asks for the page of a tune.</summary>
public sealed class GrowSpellInfoArgs() : PopupArgs(GrowSpellViewInfo.Address)
{
    public string spellName = "";
}

/// <summary>What a tune does, and what can be done with it. It follows its tune through every change.</summary>
public sealed partial class GrowSpellViewInfo : PopupBase<GrowSpellInfoArgs>
{
    public const string Address = "popup_grow_spell";

    private const string ImproveSound = "sfx_ui_level_up";

    /// <summary>Its numbers have just grown.</summary>
    private bool isImproved;

    public required GrowSpellInfoParts Parts { get; init; }

    public GrowSpellEntry? Entry { get; private set; }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        // Numbers coloured by an earlier upgrade must not show when a tune is opened.
        isImproved = false;
        Listen<GrowSpellChangedArgs>(EventNameSpell.EVENT_GROW_SPELL_CHANGED, OnChanged);
        if (!FindEntry())
        {
            OnClose();
            return;
        }
        PlayEffect();
    }

    public override void Refresh()
    {
        // Needs both kinds of data; without either the popup keeps what it shows.
        if (Entry is not { BattleSpellData: { } tune, GrowSpellData: { } data } entry) return;
        Parts.Title.Say(tune.displayKey);
        // A breath of its rarity: the full colour cannot be read on the ribbon's red.
        Parts.Title.Color = UtilityColor.TryGetInstance(out UtilityColor? colors) ? Rgba.Lerp(KitColors.White, colors.GetRarityColor(tune.rarity), 0.4f) : KitColors.White;
        Parts.Picture.Color = ColorOf(tune);
        // Level 0 leaves the disc without a level text, as the label below it tells the level.
        Parts.Disc.ShowTune(tune, 0);
        Parts.Level.Say("dynamic:level_x", UILocalizationArgument.Raw(entry.Level.ToString(CultureInfo.InvariantCulture)));
        GrowSpellSlotView.ShowCopies(Parts.Bar, Parts.Copies, entry);
        // Right after an upgrade to level 4 the values of levels 4 and 3 are compared, and those
        // that differ turn green. Otherwise both names hold the same array, so nothing is
        // coloured.
        string[] values = TuneTexts.ValuesOf(data, tune, entry.Level), before = isImproved ? TuneTexts.ValuesOf(data, tune, entry.Level - 1) : values;
        Parts.Description.Say(tune.DescriptionKey, [.. values.Zip(before, static (now, old) => UILocalizationArgument.Raw(now == old ? now : UtilityTextFormat.ApplyTextColor(now, KitColors.Good)))]);

        Parts.Improve.Object.Active = !entry.IsMaxLevel;
        Parts.Improve.SetUsable(entry.CanUpgrade, "spell:no_upgrade_available");
        Parts.ImproveLock.Active = !entry.CanUpgrade;
        Parts.ImproveDot.Active = entry.CanUpgrade;
        Parts.Hum.Object.Active = !entry.IsEquipped;
        Parts.Stop.Object.Active = entry.IsEquipped;
        // Steps back to the secondary look while improving is possible, so that one button stands
        // out.
        Parts.Hum.SetLook(entry.CanUpgrade ? ButtonLook.Secondary : ButtonLook.Primary);
        Parts.PlaceButtons(isAlone: entry.IsMaxLevel);
    }

    public void OnButtonUpgrade()
    {
        // The green numbers compare Entry.Level with the level below, so Entry must hold the new
        // level by the time PlayImproved refreshes. OnChanged is what looks it up again.
        if (GrowSpellSystem.Instance.TryApplyUpgrade(Args.spellName, 1)) PlayImproved();
    }

    public void OnButtonEquip()
    {
        // Only full places are explained to the player; other results pass without a toast.
        if (GrowSpellSystem.Instance.TryEquipWithResult(Args.spellName) == GrowSpellEquipResult.SlotsFull) ToastManager.Say("spell:equip_slots_full");
    }

    public void OnButtonRemove() => GrowSpellSystem.Instance.TryUnequip(Args.spellName);

    private void OnChanged(GrowSpellChangedArgs args)
    {
        if (FindEntry()) Refresh();
        else OnClose();
    }

    private bool FindEntry()
    {
        // An entry without battle data has no name to match, so a hit on a given name also has the
        // BattleSpellData that PlayEffect takes for granted.
        Entry = GrowSpellSystem.TryGetInstance(out GrowSpellSystem? system) ? system.GetOwnedSpells().Find(entry => entry.BattleSpellData?.spellName == Args.spellName) : null;
        return Entry != null;
    }

    /// <summary>Shows once, small, what it looks like in battle.</summary>
    private void PlayEffect()
    {
        Parts.Stage.Play(Entry!.BattleSpellData!);
        TuneKit.Hum(Entry.BattleSpellData);
    }

    /// <summary>The disc turns like a coin, the level swells, and the numbers of the text are green for a moment.</summary>
    private void PlayImproved()
    {
        ShowImproved(true);
        // Drops the pending end of an earlier upgrade. With upgrades at 0 and 0.6 seconds the
        // green lasts until 1.6; the old call would have ended it at 1.
        Tween.KillAll(Parts);
        _ = Tween.Call(1, () => ShowImproved(false)).Unscaled().WithTarget(Parts);
        AudioManager.PlayEffect(ImproveSound);
        Tween.KillAll(Parts.Disc, complete: true);
        // The width follows a cosine over a full turn: 1, then 0 at a quarter, -1 at half, and 1
        // again at the end. Finishing an earlier turn first leaves the disc at its full width.
        _ = Tween.Value(Parts.Disc, 0, 1, 0.6f, static (disc, way) => disc.Transform.LocalScale = new Vector2(MathF.Cos(way * MathF.Tau), 1)).WithEase(Ease.OutCubic).Unscaled();
        // Finished before the colour is set, because completing the old swell may run its
        // callback, which turns the label back to Soft. It also keeps a new swell from starting at
        // a scale already enlarged.
        Tween.KillAll(Parts.Level.Transform, complete: true);
        Parts.Level.Color = KitColors.Good;
        _ = Parts.Level.Transform.TweenScale(1.3f, 0.5f).WithEase(Ease.OutQuad).WithLoops(2, LoopStyle.BackAndForth).Unscaled().OnComplete(() => Parts.Level.Color = KitColors.Soft);
    }

    private void ShowImproved(bool isNew)
    {
        isImproved = isNew;
        // The delayed call can come when the popup no longer exists.
        if (this.Exists()) Refresh();
    }
}
