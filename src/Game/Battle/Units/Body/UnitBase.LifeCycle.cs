using HammerHatch.Stats;

namespace HammerHatch.Battle;

// From its making to its destruction, and its step in every frame.
public partial class UnitBase
{
    /// <summary>Brings a copy of the template to life, or a living unit to a new state. Health is kept where the data holds any.</summary>
    /// <param name="runtimeData">What it is; null for a body without values.</param>
    /// <param name="rootTransform">The object that is moved; null for the unit's own.</param>
    /// <param name="visualRoot">The body inside it.</param>
    /// <param name="viewRoot">The copy of the template.</param>
    public void Init(UnitRuntimeData? runtimeData, Transform? rootTransform, Transform? visualRoot, Transform? viewRoot)
    {
        ResetBattleStun(false);
        // Leftover effects must take back what they changed on the old attributes, not on the new ones.
        effectState?.Clear();
        RuntimeData = runtimeData;
        RootTransform = rootTransform ?? Transform;
        VisualRoot = visualRoot;
        ViewRoot = viewRoot;
        visualRestLocalPosition = visualRoot?.LocalPosition ?? Vector3.Zero;

        AnchorHandler = Object.Get<UnitAnchorHandler>();
        if (AnchorHandler == null) GLog.LogError("=== UnitBase: 缺少 UnitAnchorHandler unit=" + Object.Name + " ===");
        else if (!AnchorHandler.TryValidate(out string error)) GLog.LogError($"=== UnitBase: 锚点配置无效 unit={Object.Name}, error={error} ===");

        glowHandler ??= Object.Get<UnitGlowHandler>();
        glowHandler?.Apply(runtimeData?.glowTier ?? UnitGlowTier.None, viewRoot);
        flashHandler ??= Object.Get<ActorFlashHandler>();
        LightUpWholeBody();

        ResetForRuntimeData();
        hasConfiguredBattleEntry = isBattleEntryActive = hasLoggedAttackCommitFallback = false;
        InitUnitHealth();
        BindActorEvents();
        RegisterUnitActor();
        ResolveMotor();
        ResolveDepthSorter();
        ResolveBattleBrain();
        audioHandler = Object.Get<UnitAudioHandler>();
        audioHandler?.Init(this);
        OnInit();
        CreateHealthBar();
    }

    /// <summary>Gives the living unit other values while the lobby shows it; false where it cannot take them.</summary>
    public bool TryRefreshPreviewRuntimeData(UnitRuntimeData? runtimeData)
    {
        if (runtimeData == null || RootTransform == null || ViewRoot == null || !IsActiveAndEnabled) return false;
        effectState?.Clear();
        RuntimeData = runtimeData;
        ResetBattleStun(false);
        ResetForRuntimeData();
        ClearPendingAnimationAttack();
        InitUnitHealth();
        if (motor.Exists()) motor.SetMoveSpeed(ResolveMoveSpeed());
        else ResolveMotor();
        battleBrain?.Stop();
        return true;
    }

    public void FrameUpdate()
    {
        StepBattle();
        StepTimedStates();
    }

    private void StepBattle()
    {
        if (isDead) return;
        battleBrain?.TickBattleEffects(Time.Delta);
        TryCommitExpiredAnimationAttack(false);
        if (isBattleEntryActive) TickBattleEntry();
        else if (!IsBattleControlActive) battleBrain?.Tick(Time.Delta);
    }

    /// <summary>Combat begins, or it joins one that runs.</summary>
    public virtual void OnBattleStart()
    {
        if (isDead) return;
        bool canMove = EnsureMotor();
        if (battleBrain == null) ResolveBattleBrain();
        // Who comes from outside begins to fight where his walk ends.
        if (hasConfiguredBattleEntry) return;
        battleBrain!.Start();
        if (!canMove) return;
        motor!.SetMoveSpeed(ResolveMoveSpeed());
        motor.ClearMoveOverride();
        motor.SetMoving(true);
    }

    /// <summary>The lobby shows the world: it walks on, without a thought of fighting.</summary>
    public virtual void OnPreviewStart()
    {
        if (isDead) return;
        bool canMove = EnsureMotor();
        battleBrain?.Stop();
        RemoveHealthBar();
        if (!canMove) return;
        motor!.SetMoveSpeed(ResolveMoveSpeed());
        motor.ClearMoveOverride();
        SetMoveDirection(PreviewDirection);
    }

    public virtual void OnPreviewEnd()
    {
        battleBrain?.Stop();
        motor?.Stop();
        isMoving = false;
        CreateHealthBar();
    }

    public virtual void OnBattleEnd()
    {
        CancelBattleEntry(true);
        ResetBattleStun(false);
        ResetBattleKnockback(false);
        ResetHitDisplacement();
        StandStill();
        if (!isDead) OnMoveStateChanged(false);
    }

    /// <summary>Its side has won.</summary>
    public virtual void PlayVictoryOutro()
    {
        if (isDead) return;
        StandStill();
        OnMoveStateChanged(false);
        RemoveHealthBar();
    }

    public void SetPreviewMovementPaused(bool paused)
    {
        if (isDead || !EnsureMotor()) return;
        motor!.SetMoveSpeed(ResolveMoveSpeed());
        SetMoveDirection(paused ? Vector2.Zero : PreviewDirection);
    }

    public void SetAlive(bool alive) => SetAlive(alive, null);

    /// <summary>Revives it, or lets a source kill it.</summary>
    public void SetAlive(bool alive, UnitBase? source)
    {
        if (alive) Revive();
        else if (!isDead)
        {
            lastDamageSource = source;
            Die();
        }
    }

    /// <summary>Gives a dead unit back with full health.</summary>
    public void Revive()
    {
        if (!isDead) return;
        deathDeactivationTime = double.PositiveInfinity;
        isTargetable = true;
        if (RootTransform is { } root) root.Object.Active = true;
        if (shadowRenderer.Exists()) shadowRenderer.Enabled = true;
        InitUnitHealth();
        RegisterUnitActor();
        battleBrain?.Reset();
        OnMoveStateChanged(false);
        CreateHealthBar();
    }

    /// <summary>Lets another brain drive it; null for a plain one.</summary>
    public void ReplaceBattleBrain(UnitBattleBrain? replacement)
    {
        battleBrain?.Stop();
        battleBrain = replacement ?? new UnitBattleBrain();
        battleBrain.Init(this);
    }

    public void BindMount(object? source)
    {
        if (source == null) return;
        bool wasMounted = IsMounted;
        mountSource = source;
        LightUpWholeBody();
        if (!wasMounted) OnMountStateChanged?.Invoke(this, true);
    }

    /// <summary>Only the bound mount can let it down.</summary>
    public void UnbindMount(object? source)
    {
        if (source == null || !ReferenceEquals(source, mountSource)) return;
        mountSource = null;
        LightUpWholeBody();
        OnMountStateChanged?.Invoke(this, false);
    }

    /// <summary>A hit lights up whoever it rides on too.</summary>
    private void LightUpWholeBody() => flashHandler?.InitHandler((VisualRoot ?? ViewRoot ?? Transform).Object);

    protected override void OnDestroy()
    {
        CancelBattleEntry(false);
        ResetBattleStun(false);
        ResetBattleKnockback(false);
        battleBrain?.Stop();
        effectState?.Clear();
        RemoveHealthBar();
        UnbindActorEvents();
        UnregisterUnitActor();
        BattleUnitRegistry.Unregister(this);
    }

    private void ResetForRuntimeData()
    {
        team = Camp == UnitCamp.Ally ? TeamType.Blue : TeamType.Red;
        incomingFlatDamageReduction = finalFlatDamageBonus = pendingActualBattleDamage = stolenLife = 0;
        lastDamageSource = null;
        lastDamageKind = BattleDamageKind.NormalAttack;
        isTargetable = true;
        effectState = new BattleUnitEffectState(this);
    }

    private void InitUnitHealth()
    {
        if (RuntimeData == null)
        {
            InitHealth(1, -1);
            return;
        }
        float maximum = GetAttribute(AttributeType.Health);
        if (!(maximum >= 1))
        {
            RuntimeData.attributes?.SetBase(AttributeType.Health, 1);
            maximum = 1;
        }
        InitHealth(maximum, RuntimeData.currentHealth > 0 ? RuntimeData.currentHealth : maximum);
        SyncRuntimeHealth();
    }

    private void BindActorEvents()
    {
        UnbindActorEvents();
        OnDamaged += HandleActorDamaged;
        OnDied += HandleActorDied;
    }

    private void UnbindActorEvents()
    {
        OnDamaged -= HandleActorDamaged;
        OnDied -= HandleActorDied;
    }

    private void RegisterUnitActor()
    {
        if (!isActorRegistered) isActorRegistered = RegisterActor();
    }

    private void UnregisterUnitActor()
    {
        if (isActorRegistered && UnregisterActor()) isActorRegistered = false;
    }

    private void ResolveBattleBrain()
    {
        battleBrain ??= new UnitBattleBrain();
        battleBrain.Init(this);
    }

    private void ResolveDepthSorter() =>
        Object.GetOrAdd<BattleUnitDepthSorter>().Init(RootTransform, VisualRoot ?? ViewRoot);

    /// <summary>Ends what it was about to do, and its way.</summary>
    private void StandStill()
    {
        ClearPendingAnimationAttack();
        battleBrain?.Stop();
        motor?.Stop();
        isMoving = false;
    }

    private void CreateHealthBar()
    {
        if (HUDManager.TryGetInstance(out HUDManager? hud) && hud.TryGetHUDComponent(out HUDUnitHealthBarManager? bars))
            bars.CreateUnitHealthBar(this, HealthBarPivot ?? HudRoot);
    }

    private void RemoveHealthBar()
    {
        if (HUDManager.TryGetInstance(out HUDManager? hud) && hud.TryGetHUDComponent(out HUDUnitHealthBarManager? bars))
            bars.RemoveUnitHealthBar(this);
    }
}
