/*
 * Fills the stats popup from one snapshot, which is either the one in the arguments or, without a
 * target, the player's own, built on opening. OnOpen takes the snapshot, sets up the figures and
 * lets damage and health count up. Refresh writes the name, places, affixes and panel height from
 * the same snapshot, so it can be repeated without reading the game systems for new values or
 * starting the count again.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Tweens;
using HammerHatch.Names;
using HammerHatch.Pets;
using HammerHatch.Spells;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Player;

/// <summary>Everything that makes somebody strong, on one sheet. There is nothing to do but be proud.</summary>
public sealed partial class PopupStats : PopupBase<PopupStatsArgs>
{
    private const float CountSeconds = 0.4f;

    /// <summary>
    /// Set in OnOpen and read by Refresh and ShowFamily. It starts as an empty sheet and is never
    /// null.
    /// </summary>
    private PopupStatsSnapshot snapshot = new();

    public required AvatarViewHubNamePower Profile { get; init; }

    public required Label Damage { get; init; }

    public required Label Health { get; init; }

    public required GrowPetSlotView[] Pets { get; init; }

    public required GrowSpellEquipSlotView[] Spells { get; init; }

    public required SceneObject NoSpells { get; init; }

    public required ListView<PopupStatsAffixItem, ValueTile> Affixes { get; init; }

    /// <summary>The hero and the pets that fight.</summary>
    public required PuppetView[] Family { get; init; }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        // Args is read only after the base class has been given the arguments.
        snapshot = Args.target ?? PopupStatsLocalSnapshotBuilder.Build();
        ShowFamily();
        Count(Damage, snapshot.damage);
        Count(Health, snapshot.health);
    }

    /// <summary>The same snapshot again in another language.</summary>
    public override void Refresh()
    {
        string name = AgentNameGeneratorDefault.WithSpaces(snapshot.displayName);
        // Only the player has chosen a frame.
        if (Args.target == null) PlayerBadge.ShowPlayer(Profile.avatarViewSlot, ProfileSystem.CreateUIArgs());
        Profile.SetData(name, LocalizationControl.GetActiveLanguageCode(), snapshot.totalPower, snapshot.avatarDynamic, snapshot.gender);
        for (int i = 0; i < Pets.Length; i++)
        {
            // A list shorter than the row is filled up with default items, which are unlocked and
            // have no icon: with one pet in the list, the other two places are open and empty, not
            // closed.
            PopupStatsLoadoutItem item = i < snapshot.pets.Count ? snapshot.pets[i] : new PopupStatsLoadoutItem();
            Pets[i].SetDisplayData(item.icon, item.rarity, item.level, item.isUnlocked);
        }
        // One unlocked place with a spell is enough to show the whole row. Otherwise the note
        // takes its place.
        bool hasSpells = snapshot.spells.Exists(static item => item is { isUnlocked: true, spellData: not null });
        NoSpells.Active = !hasSpells;
        for (int i = 0; i < Spells.Length; i++)
        {
            PopupStatsLoadoutItem item = i < snapshot.spells.Count ? snapshot.spells[i] : new PopupStatsLoadoutItem();
            Spells[i].Object.Active = hasSpells;
            Spells[i].SetDisplayData(item.spellData, item.level, item.isUnlocked);
        }
        Affixes.Fill(snapshot.affixes);
        // Two affixes share a row, rounded up: five need three rows.
        FitPanel((snapshot.affixes.Count + 1) / 2);
    }

    private static void ShowAffix(ValueTile tile, PopupStatsAffixItem affix)
    {
        tile.Icon.ShowIcon(affix.attributeData.icon);
        tile.Show(LocalForm.ValueAndName(AttributeUtility.FormatValue(affix.attributeData, affix.value), AttributeUtility.GetLocalizedDisplayName(affix.attributeData)));
    }

    /// <summary>
    /// The label shows zero at once and then climbs, fast at first and slower towards the end: 1000
    /// stands at about 875 after half the time.
    /// </summary>
    private static void Count(Label label, float value)
    {
        label.Text = UtilityNumberFormatter.FormatAbility(0);
        _ = Tween.Value(label, 0, value, CountSeconds, static (label, value) => label.Text = UtilityNumberFormatter.FormatAbility(value)).WithEase(Ease.OutCubic).Unscaled();
    }

    private void ShowFamily()
    {
        // Index 0 is the hero and index i is pet i - 1. An empty or closed place has no drawing
        // name, so it gives null and its puppet is hidden below.
        PuppetFigure?[] figures = [snapshot.hero, .. snapshot.pets.Select(static pet => pet.figure.Length > 0 ? GamePuppets.Library.Find(pet.figure) : null)];
        for (int i = 0; i < Family.Length; i++)
        {
            PuppetFigure? figure = i < figures.Length ? figures[i] : null;
            Family[i].Object.Active = figure != null;
            Family[i].Figure = figure;
            // The hero is left out here. A figure that was found also proves that pets[i - 1]
            // exists and has a name to look up.
            if (i > 0 && figure != null) Family[i].Object.Get<Animator>()!.Controller = GamePuppets.Library.ControllerOf(snapshot.pets[i - 1].figure);
            Family[i].Mood = "happy";
        }
    }
}
