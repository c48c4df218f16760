namespace HammerHatch.Core;

/// <summary>Reads rarities from saves of the time when there were six: what is now Uncommon came in between later.</summary>
public static class RaritySaveMigration
{
    public const int CurrentSchemaVersion = 1;

    public static bool RequiresMigration(int schemaVersion) => schemaVersion < CurrentSchemaVersion;

    public static int MigrateFromLegacySixTier(int value) => value is >= 2 and <= 6 ? value + 1 : value;
}
