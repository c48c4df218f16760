using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Gear;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Check;

/// <summary>Whatever the anvil rolls exists and is worth wearing: each rarity has every type, no weapon beats the others, and each piece can be shown.</summary>
public sealed class GearIsForgeable : IContentCheck
{
    private const string File = "tables/gear/gear.json";

    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        DataSet tables = CheckedGame.Of(content).Tables;
        List<BattleGearData> rows = [.. tables.Rows<BattleGearData>()];
        if (!BattleGearDataCollection.TryValidateLoadoutRarityCoverage(rows, out string error)) yield return new DataProblem(File, 0, error);
        if (!BattleGearDataCollection.TryValidateWeaponPowerBaseline(rows, out error)) yield return new DataProblem(File, 0, error);

        foreach (BattleGearData row in rows)
        {
            // The second test runs only if the first passes, so error holds the message of
            // whichever failed.
            if (!row.TryValidateRarities(out error) || !row.TryValidateWeaponCombat(out error)) yield return row.Problem(error);
            if (!row.TryGetMainAttribute(out _)) yield return row.Problem("has no main attribute of its type");
            if (!row.icon.IsValid) yield return row.Problem("has no icon");
            // Exactly one AttackSpeed attribute counts, and only if its value equals its
            // ResolvedAttackInterval. A weapon with none, with two, or with a value that resolving
            // would change is reported.
            if (row.IsWeapon && row.FixedAttributes.Count(value => value.attributeData?.attributeType == AttributeType.AttackSpeed && value.value == value.ResolvedAttackInterval) != 1)
                yield return row.Problem("needs one tempo of 1, 1.5 or 2.5 seconds");
        }
        foreach (BattleGearType type in GearSystem.SupportedForgeGearTypes)
        {
            string name = GearSystem.GetStarterForgeGearName(type);
            // The starter must be there under its name, be of the type it stands for and allow
            // Common; one message covers all three.
            if (tables.Find<BattleGearData>(name) is not { } row || row.gearType != type || !row.SupportsRarity(Rarity.Common))
                yield return new DataProblem(File, 0, $"'{name}', which everybody forges first, is missing or no Common {type}");
        }
    }
}
