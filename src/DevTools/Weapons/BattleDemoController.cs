/*
 * Runs the weapon demo. BeginAsync spawns an enemy, sees to the sounds, subscribes, binds the
 * slots, announces that all is ready and chooses the first weapon. Requests from the buttons come
 * through BattleDemoEvent and go on to the player or the enemy. A hit by the player is passed to
 * the enemy, whose death starts Respawn. Between two enemies the field still refers to the
 * destroyed one, hence the checks with Exists.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>Leads the weapon demo: hands out weapons, tells each of the two what the other does, and brings the enemy back.</summary>
public sealed class BattleDemoController : Component
{
    private const float RespawnSeconds = 2;

    private BattleGearData? selectedWeapon;
    private BattleDemoEnemy? enemy;

    public required BattleDemoPlayer player { get; init; }

    /// <summary>Each enemy is a new copy.</summary>
    public required Template enemyTemplate { get; init; }

    /// <summary>In the order of the table.</summary>
    public required IReadOnlyList<BattleGearData> weapons { get; init; }

    /// <summary>
    /// Matched with weapons by index, when binding and when marking the choice, so both lists need
    /// the same length.
    /// </summary>
    public required IReadOnlyList<UI_BattleDemoWeaponSlot> weaponSlots { get; init; }

    public required Label selectedWeaponName { get; init; }

    /// <summary>Shows where the two meet.</summary>
    public required Action<BattleDemoPlayer> ShowHit { get; init; }

    /// <summary>Gives the hero another weapon; not while he strikes.</summary>
    public void SelectWeapon(int index) => SelectWeaponAsync(index).Forget();

    protected override void OnStart() => BeginAsync().Forget();

    protected override void OnDestroy()
    {
        // Removing a handler that was never added does nothing, so this also works if the
        // component goes while BeginAsync is still waiting.
        player.AttackHit -= HandlePlayerAttackHit;
        player.AttackStateChanged -= BattleDemoEvent.NotifyPlayerAttackStateChanged;
        BattleDemoEvent.PlayerAttackRequested -= PlayPlayerAttack;
        BattleDemoEvent.EnemyAttackRequested -= PlayEnemyAttack;
    }

    private async Task BeginAsync()
    {
        SpawnEnemy();
        if (!GameAssetManagerGeneric.TryGetInstance(out _)) await Object.AddChild("BattleDemoAudioAssets").Add<GameAssetManagerGeneric>().Init();
        // OnDestroy may have run during the wait; subscribing after it would leave handlers on the
        // static events that nobody removes.
        if (!this.Exists()) return;
        player.AttackHit += HandlePlayerAttackHit;
        player.AttackStateChanged += BattleDemoEvent.NotifyPlayerAttackStateChanged;
        BattleDemoEvent.PlayerAttackRequested += PlayPlayerAttack;
        BattleDemoEvent.EnemyAttackRequested += PlayEnemyAttack;
        for (int i = 0; i < weapons.Count; i++) weaponSlots[i].Bind(this, i, weapons[i]);
        // Comes after the subscriptions and Bind, so that the buttons unlock only when somebody
        // answers them.
        BattleDemoEvent.NotifyInitialized();
        SelectWeapon(0);
    }

    private async Task SelectWeaponAsync(int index)
    {
        // Also ends the first choice quietly when there are no weapons at all.
        if (index < 0 || index >= weapons.Count || player.IsAttacking) return;
        BattleGearData weapon = weapons[index];
        Template? model = await GameAsset.GetPrefabAsync(weapon.weaponPrefabName, weapon.weaponPrefab);
        // The model is loaded by now, but the component may be gone or Equip may refuse. Then the
        // old choice, its name and its mark all stay.
        if (!this.Exists() || !player.Equip(weapon, model)) return;
        selectedWeapon = weapon;
        string name = LocalizationResolver.GetLocalization(weapon.displayKey);
        // Without a translation the weapon's name from the table is shown.
        selectedWeaponName.Tell(string.IsNullOrEmpty(name) ? weapon.battleGearName : name);
        for (int i = 0; i < weaponSlots.Count; i++) weaponSlots[i].SetSelected(weapons[i] == selectedWeapon);
    }

    private void PlayPlayerAttack() => player.PlayAttack();

    private void PlayEnemyAttack()
    {
        if (enemy.Exists()) enemy.PlayAttack();
    }

    private void HandlePlayerAttackHit()
    {
        if (!enemy.Exists()) return;
        ShowHit(player);
        enemy.ReceiveHit();
    }

    private void HandleEnemyDied() => StartRoutine(Respawn());

    private IEnumerator<RoutineWait> Respawn()
    {
        // Announced before the enemy is removed, so that both attack buttons are locked for the
        // whole pause.
        BattleDemoEvent.NotifyEnemyRespawnStateChanged(true);
        enemy!.Died -= HandleEnemyDied;
        enemy.Object.Destroy();
        yield return RoutineWait.ForSeconds(RespawnSeconds);
        SpawnEnemy();
        // Only after the new enemy stands there, since this unlocks the buttons.
        BattleDemoEvent.NotifyEnemyRespawnStateChanged(false);
    }

    private void SpawnEnemy()
    {
        // The template must carry a BattleDemoEnemy; without one the next line fails.
        enemy = enemyTemplate.Instantiate().Get<BattleDemoEnemy>()!;
        enemy.Died += HandleEnemyDied;
    }
}
