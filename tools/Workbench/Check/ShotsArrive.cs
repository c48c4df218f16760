/*
 * Checks projectiles and decals by three questions: do the rows that units fall back on exist,
 * does a shot live long enough for the farthest weapon, and does each look lead to a drawing. Rows
 * of bullets and decals name a template, and the template names an SVG file, so both steps are
 * looked up separately.
 */
using System.Globalization;
using HammerHatch.Battle;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Gear;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Check;

/// <summary>Every projectile can be seen and lives long enough to arrive, and so do the marks that it leaves.</summary>
public sealed class ShotsArrive : IContentCheck
{
    /// <summary>Seconds that a shot may take beside its way: to gather itself, to bend.</summary>
    private const float Delay = 1;

    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        DataSet tables = CheckedGame.Of(content).Tables;
        if (tables.Find<BulletData>(BulletControl.DefaultBulletName) == null || tables.Find<BulletTemplateData>(BulletControl.DefaultPrefabName) == null)
            yield return new DataProblem("tables/weapons/bullets.json", 0, $"units without a projectile need '{BulletControl.DefaultBulletName}' and the look '{BulletControl.DefaultPrefabName}'");

        // The longest range of all weapons counts for every projectile, whichever weapon fires it.
        // Without weapons DefaultIfEmpty gives 0, where Max alone would throw.
        float farthest = tables.Rows<BattleGearData>().Select(weapon => weapon.weaponRangedAttackRange).DefaultIfEmpty().Max();
        foreach (BulletData row in tables.Rows<BulletData>())
        {
            if (tables.Find<BulletTemplateData>(row.prefab.ToString()) == null) yield return row.Problem($"names the look '{row.prefab}', which does not exist");
            // With a range of 12 and a speed of 8 a shot needs 1 + 12 / 8 = 2.5 s, so a life of 2
            // is reported.
            float needed = Delay + farthest / row.moveSpeed;
            // A life of 0 sets no limit here. The comparison is negated so that NaN, which 0 / 0
            // gives for no range and no speed, is reported too.
            if (row.lifeTime > 0 && !(row.lifeTime >= needed))
                yield return row.Problem(string.Create(CultureInfo.InvariantCulture, $"disappears before it arrives: it needs {needed:0.0} s, or a life of 0"));
        }
        foreach (DecalData row in tables.Rows<DecalData>())
            if (tables.Find<DecalTemplateData>(row.prefab.ToString()) == null) yield return row.Problem($"names the look '{row.prefab}', which does not exist");

        // Both folders make one set of titles, so a look may take its drawing from either.
        HashSet<string> drawings = [.. content.Files("art/fx", ".svg").Concat(content.Files("art/tune", ".svg")).Select(file => file.Title)];
        foreach ((DataAsset row, string drawing) in tables.Rows<BulletTemplateData>().Select(row => ((DataAsset)row, row.drawing))
            .Concat(tables.Rows<DecalTemplateData>().Select(row => ((DataAsset)row, row.drawing))))
            if (!drawings.Contains(drawing)) yield return row.Problem($"names the drawing '{drawing}', which does not exist");
    }
}
