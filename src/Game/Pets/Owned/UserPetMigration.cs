namespace HammerHatch.Pets;

// What older versions of the game wrote.
public partial class UserPet
{
    /// <summary>Takes over the search's progress from its old names, where it is further. Whether there was any.</summary>
    public bool MigrateRenamedGachaProgress()
    {
        if (legacyCaptureLevel < 1 && legacyCaptureExperience < 1) return false;
        TakeOverProgress(legacyCaptureLevel, legacyCaptureExperience);
        legacyCaptureLevel = legacyCaptureExperience = 0;
        return true;
    }

    /// <summary>Brings the record to the present version. Whether it was an older one.</summary>
    public bool MigrateData()
    {
        if (dataVersion >= CurrentDataVersion) return false;
        if (dataVersion < 1)
        {
            foreach (UserPetInstance? pet in petInstances ?? [])
            {
                if (pet == null) continue;
                pet.level = Math.Max(1, legacyTameLevel);
                pet.experience = Math.Max(0, legacyTameExperience);
            }
            legacyTameLevel = legacyTameExperience = 0;
        }
        gachaLevel = Math.Max(1, gachaLevel);
        gachaExperience = Math.Max(0, gachaExperience);
        foreach (UserPetLegacyIslandProgress? island in legacyIslandProgress ?? [])
            if (island != null) TakeOverProgress(island.level, island.experience);
        legacyIslandProgress = null;
        dataVersion = CurrentDataVersion;
        return true;
    }

    private void TakeOverProgress(int level, int experience)
    {
        (int, int) other = (Math.Max(1, level), Math.Max(0, experience));
        if (other.CompareTo((gachaLevel, gachaExperience)) > 0) (gachaLevel, gachaExperience) = other;
    }
}
