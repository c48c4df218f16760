/*
 * Puts the hero and one randomly chosen equipped pet on the result page. The page awaits
 * ShowHeroAsync and then ShowPetAsync with the number of its request, and both ask IsCurrent after
 * loading, so that an older result places nothing more. What fails is caught and logged here, and
 * the page goes on without the picture. showcasePlayerObject keeps the hero's figure for
 * CheerForLevel, which may come later, while the experience bar fills.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Gear;
using HammerHatch.Pets;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>This part: the hero in what he wears, and one of his pets.</summary>
public sealed partial class UIEnd
{
    private const string HeroAddress = "player";

    private Template? heroTemplate;
    private UnitObjectPlayer? showcasePlayerObject;

    public required UIShowcaseSlot showcaseSlot { get; init; }

    public required UIShowcaseSlot petShowcaseSlot { get; init; }

    /// <summary>The result is worth more than its pictures: what goes wrong here is told in the log, and the page goes on.</summary>
    /// <param name="holdsGift">His hands are full: he has put his weapon away, and does not jump.</param>
    private async Task ShowHeroAsync(bool isVictory, bool holdsGift, int request)
    {
        // Cleared before the first wait, so that a cheer cannot reach the figure of an earlier
        // result.
        showcasePlayerObject = null;
        try
        {
            stage.PlaceHero(EquippedPets().Length > 0, isVictory);
            // Kept for later results. If none was found the field stays null, and the next result
            // asks again.
            heroTemplate ??= await GameAsset.GetPrefabAsync(HeroAddress);
            if (!IsCurrent(request)) return;
            if (heroTemplate == null)
            {
                GLog.LogError("=== UIEnd: player prefab not found - player ===");
                return;
            }
            if (showcaseSlot.ShowAndGetObject(heroTemplate) is not { } hero)
            {
                GLog.LogError("=== UIEnd: player showcase object creation failed ===");
                return;
            }
            await DressAsync(hero);
            // Dressing takes time as well; by now the result may be outdated or the figure gone.
            if (!IsCurrent(request) || !hero.Exists()) return;
            showcasePlayerObject = hero.Get<UnitObjectPlayer>();
            if (showcasePlayerObject == null) GLog.LogError("=== UIEnd: showcase player is missing UnitObjectPlayer ===");
            showcasePlayerObject?.PlayShowcaseIdle();
            if (holdsGift)
            {
                hero.Find<HeroFigure>()?.Hold(null);
                if (hero.Find<PuppetRenderer>() is { } body) body.Mood = "happy";
                return;
            }
            if (isVictory) showcasePlayerObject?.PlayShowcaseWin();
            else showcasePlayerObject?.PlayShowcaseLose();
        }
        catch (Exception exception) { GLog.LogError("=== UIEnd: player showcase failed ===\n" + exception); }
    }

    /// <summary>
    /// Has its own catch, so that a failure with the gear still leaves a hero who stands there and
    /// plays his part. Without a GearSystem he stays as his prefab has him.
    /// </summary>
    private static async Task DressAsync(SceneObject hero)
    {
        if (!GearSystem.TryGetInstance(out GearSystem? gear)) return;
        // Without a mount: he gets off to cheer or to sit down.
        try { await BattleUnitControl.ApplyPlayerGearVisualsAsync(hero.Transform, gear.BuildBattleGearRuntimeSnapshot()); }
        catch (Exception exception) { GLog.LogError("=== UIEnd: player gear showcase failed ===\n" + exception); }
    }

    private async Task ShowPetAsync(int request)
    {
        try
        {
            UnitData[] pets = EquippedPets();
            if (pets.Length == 0)
            {
                HidePet();
                return;
            }
            // Next gives 0 to Length - 1, so with three pets 0, 1 or 2. The empty case has left
            // above, so the index always fits.
            string name = pets[GameRandom.Source.Next(pets.Length)].unitName;
            Template? template = await GameAsset.GetPrefabAsync(name);
            if (!IsCurrent(request)) return;
            // HidePet may have switched the slot off for an earlier result, so it is switched on
            // before the pet goes in; where none can be made it is hidden again.
            petShowcaseSlot.Object.Active = true;
            if (template == null || petShowcaseSlot.ShowAndGetObject(template) is not { } pet)
            {
                HidePet();
                GLog.LogError(template == null ? "=== UIEnd: pet prefab not found - " + name + " ===" : "=== UIEnd: pet showcase object creation failed ===");
                return;
            }
            if (pet.Get<UnitRoleScaleHandler>() is { } scale) pet.Transform.LocalScale *= scale.PetScale;
            // A pet that lacks one of these stays visible, but its animation is not set up.
            if (pet.Get<UnitBase>() is not { } unit || pet.Get<UnitAnimationHandler>() is not { } animation) return;
            animation.Init(unit);
            animation.SetMoving(false);
            animation.Refresh(0);
        }
        catch (Exception exception)
        {
            HidePet();
            GLog.LogError("=== UIEnd: pet showcase failed ===\n" + exception);
        }
    }

    /// <summary>
    /// Empty places in the loadout give null, which OfType drops: three entries with one empty make
    /// two pets. Without a GrowPetSystem the array is empty, never null.
    /// </summary>
    private static UnitData[] EquippedPets() => !GrowPetSystem.TryGetInstance(out GrowPetSystem? system) ? []
        : [.. system.BuildBattleLoadoutSnapshot().Entries.Select(static entry => entry?.PetData?.unitData).OfType<UnitData>()];

    /// <summary>Who was beaten has learned something too, but does not feel like jumping.</summary>
    private void CheerForLevel(bool isVictory)
    {
        AudioManager.PlayEffect("sfx_ui_level_up");
        // The figure is null where the hero could not be shown; then only the sound is heard.
        if (isVictory && showcasePlayerObject.Exists()) showcasePlayerObject.PlayShowcaseHappy();
    }

    private void HidePet()
    {
        // May be called from a catch after a wait, when the slot could already be gone.
        if (petShowcaseSlot.Exists()) petShowcaseSlot.Object.Active = false;
    }

    private void ForgetFigures()
    {
        showcasePlayerObject = null;
        petShowcaseSlot.Clear();
    }
}
