/*
 * Puts extra units into the running game's world and lets them, or the hero, hold out longer.
 * Fight enters the campaign's next battle and strengthens the hero once combat is active. Besiege
 * goes through Add, which loads what the units need, creates them one after another and starts
 * each. Strengthen scales only the attributes, so its callers set the current health afterwards.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Shot;

/// <summary>Fills the running game's battle world with more units than a player meets so early.</summary>
internal static class Crowd
{
    /// <summary>One of each common kind.</summary>
    public static readonly string[] Pets = ["unit_341_common_01_wind", "unit_311_common_01_leaf", "unit_331_common_01_fire"];

    private static readonly string[] Kinds = ["unit_001_common_01_leaf", "unit_002_common_01_water", "unit_003_common_01_fire", "unit_001_common_01_water"];

    /// <summary>
    /// Repeats the kinds in order: a count of 6 gives the four kinds and then the first two again.
    /// 0 gives an empty array, a negative count throws.
    /// </summary>
    public static string[] Wakelings(int count) => [.. Enumerable.Range(0, count).Select(i => Kinds[i % Kinds.Length])];

    /// <summary>Enters the campaign's next battle and waits for its first blow.</summary>
    public static void Fight(ShotGame game, float health = 60, float damage = 6)
    {
        CampaignSystem.Instance.OnStartCampaign();
        game.Until(() => BattleCombatLifetime.IsActive, "the battle begins");
        StrengthenHero(health, damage);
    }

    /// <summary>Lets the hero of a battle that runs hold out.</summary>
    public static void StrengthenHero(float health = 60, float damage = 6)
    {
        if (BattleUnitControl.PlayerUnit is not { } hero) throw new InvalidOperationException("There is no hero.");
        Strengthen(hero.RuntimeData!, health, damage);
        // Reads the attribute after the scaling above, so the two steps must keep this order.
        hero.InitHealth(hero.RuntimeData!.GetAttribute(AttributeType.Health), -1);
    }

    /// <summary>Sends more wakelings against the hero.</summary>
    public static void Besiege(ShotGame game, int count = 16, float health = 12)
    {
        // Needs a hero who already stands in the world, so call it after Fight.
        Vector3 middle = BattleUnitControl.PlayerUnit!.RootTransform!.Position with { Y = 0 };
        // A fixed seed puts the crowd in the same places on each run, which keeps pictures
        // comparable.
        var random = new Random(7);
        // X lies 4 to just under 7 beyond the hero and Y within 1.35 of the middle: two draws of
        // 0.5 give an offset of 5.5 and 0.
        Add(game, Wakelings(count), UnitCamp.Enemy, _ => middle + new Vector3(4 + random.NextSingle() * 3, random.NextSingle() * 2.7f - 1.35f, 0), health);
    }

    /// <summary>Brings units into the world; where a battle runs they take part.</summary>
    public static List<UnitBase> Add(ShotGame game, string[] names, UnitCamp camp, Func<int, Vector3> place, float health = 12)
    {
        // Bodies, bullets and death effects are gathered in one manifest and loaded together
        // before the first unit is created.
        var assets = new BattleAssetManifest();
        foreach (string name in names)
        {
            assets.AddPrefab(name, BattleAssetUsage.Unit, true, "crowd");
            if (AllUnit.dictData![name].bulletData is { } bullet) BattleAssetCollector.CollectBullet(assets, bullet, "crowd", 4);
            if (AllUnit.dictData[name].deathVFX is { } death) assets.AddPrefab(death.vfxKey, BattleAssetUsage.VFX, false, "crowd", 4);
        }
        Task<bool> loading = GameAssetManagerBattle.Instance.EnsureAssetsAsync(assets);
        game.Until(() => loading.IsCompleted, "the crowd is drawn");
        VFXManager.Instance.AddBattleAssets(GameAssetManagerBattle.Instance.CurrentManifest);
        var units = new List<UnitBase>();
        for (int i = 0; i < names.Length; i++)
        {
            UnitData row = AllUnit.dictData![names[i]];
            var data = new UnitRuntimeData
            {
                unitId = $"crowd_{camp}_{i}", prefabName = row.unitName, unitData = row, camp = camp, role = camp == UnitCamp.Ally ? UnitRole.Pet : UnitRole.Monster,
                spawnPosition = place(i),
            };
            // Polled like the loading above, so the units come into being strictly one after
            // another, in the order of the names.
            Task<UnitBase?> creation = BattleUnitControl.CreateUnit(data, null, null, null, null, false, own =>
            {
                // Scaling comes before the current health is read from the attribute, so the unit
                // starts with its full new health.
                Strengthen(own, health, 1);
                own.currentHealth = own.GetAttribute(AttributeType.Health);
            });
            game.Until(() => creation.IsCompleted, "the crowd stands");
            // The task is complete here, so this does not block; it rethrows an error of the
            // creation, and a null unit becomes an exception that names the culprit.
            UnitBase unit = creation.GetAwaiter().GetResult() ?? throw new InvalidOperationException($"'{names[i]}' cannot be created.");
            // In a fight the unit joins at once; elsewhere, as in the parade, it gets the start of
            // the preview.
            if (BattleCombatLifetime.IsActive) unit.OnBattleStart();
            else unit.OnPreviewStart();
            units.Add(unit);
        }
        return units;
    }

    private static void Strengthen(UnitRuntimeData data, float health, float damage)
    {
        data.attributes!.ScaleBase(AttributeType.Health, health);
        data.attributes.ScaleBase(AttributeType.Damage, damage);
    }
}
