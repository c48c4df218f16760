namespace HammerHatch.Spells;

/// <summary>This part: what can be done. What is refused changes nothing and tells nobody.</summary>
public sealed partial class GrowSpellSystem
{
    public const int SummonX5Count = 5;

    /// <summary>Sheets of music for one tune.</summary>
    public static int SummonTokenCostPerSpell => TuneBalance.Current.priceOfOne;

    /// <summary>The same for five.</summary>
    public static int SummonX5TokenCost => TuneBalance.Current.priceOfFive;

    /// <summary>Draws tunes for their usual price.</summary>
    public bool TrySummon(int count, out List<GrowSpellData> summonedSpells)
    {
        summonedSpells = [];
        return count <= int.MaxValue / SummonTokenCostPerSpell && TrySummon(count, count * SummonTokenCostPerSpell, out summonedSpells);
    }

    /// <param name="summonedSpells">In the order of drawing, with copies.</param>
    public bool TrySummon(int count, int tokenCost, out List<GrowSpellData> summonedSpells)
    {
        summonedSpells = [];
        UserSpell record = Record;
        if (count <= 0 || tokenCost <= 0 || GrowSpellConfig.Current is not { } config || AllGrowSpell.dictData == null
            || !ItemSystem.TryGetInstance(out ItemSystem? items) || items.GetItemNum(ItemConstant.TOKEN_SPELL) < tokenCost) return false;
        GrowSpellSummonProgressSnapshot progress = GetSummonProgress();
        if (GrowSpellDraws.Draw(count, ref progress, Table.Values, config, GameRandom.Source) is not { } drawn) return false;
        bool isPaid = false;
        items.UseItem(ItemConstant.TOKEN_SPELL, tokenCost, () => isPaid = true);
        if (!isPaid) return false;

        foreach (GrowSpellData data in drawn) GrowSpellRules.Take(record, data);
        (record.summonLevel, record.summonExperience) = (progress.Level, progress.Experience);
        summonedSpells = drawn;
        NotifyChanged(GrowSpellChangeType.Summoned);
        return true;
    }

    /// <summary>Gives the player a tune; one that he knows becomes a copy.</summary>
    public bool TryGrantSpell(string? spellName, bool equipIfPossible)
    {
        UserSpell record = Record;
        if (!AllGrowSpell.TryGet(spellName, out GrowSpellData? data)) return false;
        if (record.Find(data.SpellName) != null) return TryAddExperience(data.SpellName, 1);
        GrowSpellRules.Take(record, data);
        if (equipIfPossible) GrowSpellRules.Equip(record, data.SpellName, PlaceCount);
        NotifyChanged(GrowSpellChangeType.Acquired, data.SpellName);
        return true;
    }

    /// <summary>Gives a tune copies.</summary>
    public bool TryAddExperience(string? spellName, int experience) =>
        Find(spellName, out UserSpellEntry? owned) is { } data && GrowSpellRules.AddExperience(owned!, data, experience) && Told(GrowSpellChangeType.ExperienceAdded, spellName);

    /// <summary>Raises a tune by so many levels, as far as its copies reach.</summary>
    public bool TryApplyUpgrade(string? spellName, int levelGain) =>
        levelGain > 0 && Find(spellName, out UserSpellEntry? owned) is { } data && GrowSpellRules.Upgrade(owned!, data, levelGain) > 0 && Told(GrowSpellChangeType.Upgraded, spellName);

    /// <summary>Raises all tunes as far as their copies reach.</summary>
    public bool TryUpgradeAll(out int upgradedLevelCount)
    {
        upgradedLevelCount = 0;
        foreach (UserSpellEntry owned in Record.ownedSpells)
            if (Table.TryGetValue(owned.spellName, out GrowSpellData? data)) upgradedLevelCount += GrowSpellRules.Upgrade(owned, data);
        return upgradedLevelCount > 0 && Told(GrowSpellChangeType.Upgraded);
    }

    /// <summary>Puts a tune on the first free line.</summary>
    public GrowSpellEquipResult TryEquipWithResult(string? spellName)
    {
        GrowSpellEquipResult result = GrowSpellRules.Equip(Record, spellName, PlaceCount);
        if (result == GrowSpellEquipResult.Success) NotifyChanged(GrowSpellChangeType.Equipped, spellName);
        return result;
    }

    public bool TryEquip(string? spellName) => TryEquipWithResult(spellName) == GrowSpellEquipResult.Success;

    /// <summary>Takes a tune off its line; those behind it move up.</summary>
    public bool TryUnequip(string? spellName) => spellName != null && Record.equippedSpellNames.Remove(spellName) && Told(GrowSpellChangeType.Unequipped, spellName);

    /// <summary>Lets him hum the best; false where he does already.</summary>
    public bool TryAutoEquip() => GrowSpellRules.EquipBest(Record, Table, PlaceCount) && Told(GrowSpellChangeType.Equipped);

    private static GrowSpellData? Find(string? spellName, out UserSpellEntry? owned)
    {
        owned = Record.Find(spellName);
        return owned != null && AllGrowSpell.TryGet(spellName, out GrowSpellData? data) ? data : null;
    }

    private static bool Told(GrowSpellChangeType changeType, string? spellName = null)
    {
        NotifyChanged(changeType, spellName);
        return true;
    }
}
