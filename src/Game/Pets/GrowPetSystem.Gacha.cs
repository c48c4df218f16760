/*
 * Turns gacha tokens into eggs and raises the gacha level that the draws depend on. PetGachaRules
 * picks an egg for the present level, and the paying TryGachaEgg then checks, takes the tokens,
 * adds the eggs and stores the progress, in that order. The roll methods only choose, so they can
 * be called without changing the record.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Stats;

namespace HammerHatch.Pets;

// The search for eggs: tokens become eggs, and the search learns to find better ones.
public sealed partial class GrowPetSystem
{
    public static int GachaTokenCostPerDraw => NestBalance.Current.eggPrice;

    public bool TryGetGachaProgressSnapshot([NotNullWhen(true)] out PetGachaProgressSnapshot? snapshot)
    {
        UserPet record = Record;
        // Adding 0 experience runs the stored values through the same formula as a draw, so both
        // yield the same kind of snapshot.
        snapshot = GrowPetFormula.TryCalculateGachaProgress(record.gachaLevel, record.gachaExperience, 0, out GachaProgressResult result, GrowPetConfig.Current)
            ? CreateGachaProgressSnapshot(result) : null;
        return snapshot != null;
    }

    public static PetGachaProgressSnapshot CreateGachaProgressSnapshot(GachaProgressResult result) => new()
    {
        level = result.level, experience = result.experience, requiredExperience = result.requiredExperience, progress01 = result.progress01, isMaxLevel = result.isMaxLevel,
    };

    /// <inheritdoc cref="PetGachaRules.Describe"/>
    public bool TryGetGachaDropTable(UnitElement element, [NotNullWhen(true)] out PetGachaDropTableSnapshot? snapshot)
    {
        snapshot = PetGachaRules.Describe(Tables, element, Record.gachaLevel);
        return snapshot != null;
    }

    /// <summary>Draws an egg of an element; nothing is paid, nobody gets it.</summary>
    public bool TryRollGachaEgg(UnitElement element, [NotNullWhen(true)] out EggData? eggData)
    {
        eggData = PetGachaRules.Roll(Tables, element, Record.gachaLevel, GameRandom.Source);
        return eggData != null;
    }

    /// <summary>Draws an element and an egg of it; nothing is paid, nobody gets it.</summary>
    public bool TryRollGachaEgg(out UnitElement element, [NotNullWhen(true)] out EggData? eggData)
    {
        eggData = PetGachaRules.Roll(Tables, Record.gachaLevel, GameRandom.Source);
        // When no egg could be drawn the element is None.
        element = eggData?.element ?? UnitElement.None;
        return eggData != null;
    }

    public bool CanGachaAnyEgg() => PetGachaRules.CanRoll(Tables, Record.gachaLevel);

    public bool CanGachaWithOwnedToken() => IsFeatureUnlocked() && ItemControl.CountOwned(ItemConstant.TOKEN_GACHA) >= GachaTokenCostPerDraw && CanGachaAnyEgg();

    /// <summary>One paid draw. What comes is decided before anything is paid.</summary>
    public bool TryGachaEgg(out UnitElement drawnElement, [NotNullWhen(true)] out EggData? drawnEgg, [NotNullWhen(true)] out PetGachaProgressSnapshot? snapshot)
    {
        snapshot = null;
        // The egg is drawn at the level before this draw; experience gained now counts from the
        // next one. If paying fails, the drawn egg is cleared below, so the caller never sees what
        // it would have been.
        if (TryRollGachaEgg(out drawnElement, out drawnEgg) && TryGachaEgg(drawnEgg.EggId, 1, out snapshot)) return true;
        drawnElement = UnitElement.None;
        drawnEgg = null;
        return false;
    }

    /// <summary>Pays for so many draws and adds as many eggs of one kind: all or nothing.</summary>
    public bool TryGachaEgg(string? eggId, int count, [NotNullWhen(true)] out PetGachaProgressSnapshot? snapshot)
    {
        snapshot = null;
        UserPet record = Record;
        if (count < 1 || GrowPetConfig.Current is not { } config || Tables.FindEgg(eggId) is not { CanHatch: true } egg) return false;
        // Written as a subtraction because the sum itself could overflow: with int.MaxValue - 2 in
        // the stack, a count of 3 is refused. Without a stack the comparison with null is false
        // and the draw goes on.
        if (record.FindEgg(egg.EggId)?.count > int.MaxValue - count)
        {
            PetWarnings.Say(EggRules.OverflowOf(egg));
            return false;
        }
        // Widened to long before multiplying, so a large count cannot wrap round to a small or
        // negative price.
        long price = (long)count * GachaTokenCostPerDraw, gained = (long)count * config.gachaExperiencePerDraw;
        // The payment comes last, after both amounts are known to fit an int and the progress is
        // worked out; a failure before it costs nothing.
        if (price > int.MaxValue || gained is < 1 or > int.MaxValue
            || !GrowPetFormula.TryCalculateGachaProgress(record.gachaLevel, record.gachaExperience, (int)gained, out GachaProgressResult progress, config)
            || !ItemControl.TryPay(ItemConstant.TOKEN_GACHA, (int)price)) return false;
        if (!TryAddEggWithoutNotification(egg.EggId, count, out UserPetEgg? stack))
        {
            // The tokens are already gone here, so the full price is given back to keep the draw
            // all or nothing.
            ItemControl.GainItem(ItemConstant.TOKEN_GACHA, (int)price);
            return false;
        }
        // Kept before the next line overwrites it, because the event reports both levels.
        int oldLevel = record.gachaLevel;
        (record.gachaLevel, record.gachaExperience) = (progress.level, progress.experience);
        snapshot = CreateGachaProgressSnapshot(progress);
        EventManager.TriggerEvent(EventNamePet.EVENT_PET_GACHA_PROGRESS_CHANGED,
            new PetGachaProgressChangedArgs { drawnElement = egg.element, oldLevel = oldLevel, newLevel = progress.level, experience = progress.experience });
        // Told only now, so listeners to the egg event already find the new gacha level in the
        // record.
        NotifyEggCollectionChanged(stack);
        return true;
    }
}
