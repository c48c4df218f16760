/*
 * Ties battles into the game and holds no state of its own. Begin resets runtime state and sets
 * the hooks through which other code reaches battle code; Reset clears what battles leave in
 * static classes. AddTemplates and AddContent hand the shelf and the content on to the types that
 * fill them.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Gear;
using HammerHatch.Player;

namespace HammerHatch.Battle;

/// <summary>Battles, whoever launches them.</summary>
public sealed class BattleModule : GameModule
{
    public override void Begin()
    {
        BattleCombatLifetime.ResetRuntime();
        BattleConfig.ResetRuntime();
        UnitGlowConfig.ResetRuntime();
        CameraConfig.ResetRuntime();
        CampaignSchedule.ResetRuntimeState();
        HeroStage.Current = new AnvilStage();
        GearOffsetStore.Moved = GearSeats.Put;
        // Looks the hero up at each call instead of keeping one, so the strength is that of the
        // unit present then; null without a hero or once it no longer exists.
        PopupStatsLocalSnapshotBuilder.AskHero = static () => BattleUnitControl.PlayerUnit is { } hero && hero.Exists() ? new HeroStrength(hero.Damage, hero.MaxHealth, hero.Power) : null;
    }

    /// <summary>
    /// Static state outlives a battle, so a class that gathers some needs its own line here. The
    /// hooks set in Begin are not assigned again.
    /// </summary>
    public override void Reset()
    {
        BattleSystem.AbandonFlows();
        BattleUnitRegistry.ResetRuntime();
        BattlePetControl.ClearTracking();
        BattleUnitControl.ForgetPlayer();
        BattlefieldFlowControl.Clear();
        BattleData.Clear();
        CacheData.Init();
        BattleEntryService.Clear();
        BattleWaveControl.Clear();
        BattleSpawnerControl.Clear();
        BattleSpellSystem.Clear();
        BattleOpponentSpellSystem.Clear();
        BattlePlunderControl.Clear();
        BattleDropSystem.Clear();
        BattleDropControl.Clear();
        BattleSpeedUtility.Reset();
        BattleAudio.ResetRuntimeState();
        CampaignLevelSession.ResetRuntimeState();
    }

    public override void AddTemplates(TemplateShelf shelf)
    {
        BattleDropControl.AddTo(shelf);
        ModeBattleControl.AddTo(shelf);
        PopupBattlePause.AddTo(shelf);
        UIEnd.AddTo(shelf);
    }

    public override void AddContent(GameContent content)
    {
        content.Catalog.AddSource(new UnitTemplates());
        GearSeats.Read(content.Tables);
        TerrainTemplates.AddTo(content);
        BulletTemplates.AddTo(content);
        DecalTemplates.AddTo(content);
        BattlePropTemplates.AddTo(content);
    }
}
