namespace HammerHatch.Spells;

/// <summary>A tune that the player has learned. Saved under these names.</summary>
public sealed class UserSpellEntry
{
    public string spellName { get; set; } = "";

    /// <summary>From 1.</summary>
    public int level { get; set; } = 1;

    /// <summary>Copies towards the next level.</summary>
    public int experience { get; set; }
}

/// <summary>The player's tunes. Saved under these names, in this order.</summary>
public sealed class UserSpell
{
    /// <summary>Which of the gifts for every hero he has had.</summary>
    public int starterVersion { get; set; }

    /// <summary>Level of drawing.</summary>
    public int summonLevel { get; set; } = 1;

    /// <summary>Draws within the level.</summary>
    public int summonExperience { get; set; }

    /// <summary>In the order in which they were learned.</summary>
    public List<UserSpellEntry> ownedSpells { get; set; } = [];

    /// <summary>What he hums; the first stands on the first line.</summary>
    public List<string> equippedSpellNames { get; set; } = [];

    public UserSpellEntry? Find(string? spellName)
    {
        foreach (UserSpellEntry owned in ownedSpells)
            if (owned.spellName == spellName) return owned;
        return null;
    }

    /// <summary>Brings a damaged record into order. Of what stands there twice the later one stays.</summary>
    public void EnsureValid()
    {
        starterVersion = Math.Max(0, starterVersion);
        summonLevel = Math.Clamp(summonLevel, 1, GrowSpellConfig.SummonMaxLevel);
        summonExperience = Math.Max(0, summonExperience);
        ownedSpells ??= [];
        equippedSpellNames ??= [];

        HashSet<string> owned = new(StringComparer.Ordinal), equipped = new(StringComparer.Ordinal);
        for (int i = ownedSpells.Count - 1; i >= 0; i--)
        {
            UserSpellEntry? spell = ownedSpells[i];
            if (string.IsNullOrWhiteSpace(spell?.spellName) || !owned.Add(spell.spellName))
            {
                ownedSpells.RemoveAt(i);
                continue;
            }
            spell.level = Math.Max(1, spell.level);
            spell.experience = Math.Max(0, spell.experience);
        }
        for (int i = equippedSpellNames.Count - 1; i >= 0; i--)
            if (string.IsNullOrWhiteSpace(equippedSpellNames[i]) || !owned.Contains(equippedSpellNames[i]) || !equipped.Add(equippedSpellNames[i])) equippedSpellNames.RemoveAt(i);
        Cut(BattleSpellRules.MaxEquippedCount);
    }

    /// <summary>Lets him hum no more than so many; the last ones go.</summary>
    public bool Cut(int places)
    {
        if (equippedSpellNames.Count <= places) return false;
        equippedSpellNames.RemoveRange(places, equippedSpellNames.Count - places);
        return true;
    }
}
