using HammerHatch.Pets;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// The tricks of one pet at work: those that are always there, those that follow from blows and deaths, and the one that it uses
/// whenever it is ready and there is a use for it. This file holds their time; the others what each of them does.
/// </summary>
public sealed partial class BattlePetSkillRuntime
{
    private readonly PetSkillShow show = new();
    private UnitBase? pet, owner;
    private BattlePetSkillLoadoutSnapshot loadout = BattlePetSkillLoadoutSnapshot.Empty;
    private Func<UnitBase?>? getCurrentTarget;
    private Func<float>? getTargetSearchRange;
    private int slotPriority;

    /// <summary>Seconds until the trick is ready. They pass between waves too, but not while it is being used.</summary>
    private float cooldownRemaining;
    private bool isStarted, isWaveActive;

    /// <param name="petUnit">Whose tricks they are.</param>
    /// <param name="ownerUnit">His hero.</param>
    /// <param name="skills">Null for none.</param>
    /// <param name="battleSlotPriority">Of several pets who stand in for the hero the one with the lowest takes the blow.</param>
    /// <param name="currentTarget">Whom the pet fights.</param>
    /// <param name="targetSearchRange">How far it looks for somebody else.</param>
    public void Setup(UnitBase? petUnit, UnitBase? ownerUnit, BattlePetSkillLoadoutSnapshot? skills, int battleSlotPriority,
        Func<UnitBase?>? currentTarget, Func<float>? targetSearchRange)
    {
        Stop();
        (pet, owner, loadout) = (petUnit, ownerUnit, skills ?? BattlePetSkillLoadoutSnapshot.Empty);
        (slotPriority, getCurrentTarget, getTargetSearchRange) = (Math.Max(0, battleSlotPriority), currentTarget, targetSearchRange);
        warnings.Clear();
        show.Setup(petUnit);
    }

    /// <summary>The battle begins. The trick is ready one cooldown later.</summary>
    public void Start()
    {
        Stop();
        if (!IsAlive(pet) || !IsAlive(owner)) return;
        warnings.Clear();
        isStarted = true;
        pet.OnBattleNormalAttack += HandleNormalAttack;
        pet.OnBattleUnitKilled += HandlePetKilledUnit;
        pet.OnBattleUnitDied += HandlePetDied;
        ApplyPassiveSkills();
        cooldownRemaining = ResolveCooldown(loadout.ActiveSkill);
        if (loadout.ActiveSkill is { } skill) HasTimes(skill);
    }

    /// <summary>There is somebody to fight.</summary>
    public void BeginWaveCombat() => isWaveActive = isStarted;

    public void EndWaveCombat()
    {
        isWaveActive = false;
        CancelActiveCast();
    }

    /// <summary>Ends everything that its tricks changed.</summary>
    public void Stop()
    {
        isStarted = isWaveActive = false;
        cooldownRemaining = 0;
        CancelActiveCast();
        show.Stop();
        if (pet != null)
        {
            pet.OnBattleNormalAttack -= HandleNormalAttack;
            pet.OnBattleUnitKilled -= HandlePetKilledUnit;
            pet.OnBattleUnitDied -= HandlePetDied;
        }
        for (int i = passiveStacks.Count - 1; i >= 0; i--) End(passiveStacks[i].Handles);
        passiveStacks.Clear();
        End(passiveHandles);
    }

    public void Tick(float deltaTime)
    {
        if (!(deltaTime > 0) || !isStarted) return;
        if (!IsAlive(pet) || !IsAlive(owner))
        {
            Stop();
            return;
        }
        TickStacks(deltaTime);
        if (isCasting) TickActiveCast(deltaTime);
        else cooldownRemaining = MathF.Max(0, cooldownRemaining - deltaTime);
        if (isWaveActive && !isCasting && cooldownRemaining <= 0 && CanCastActiveSkill(loadout.ActiveSkill)) CastActiveSkill(loadout.ActiveSkill!);
        show.Follow();
    }

    private float ResolveCooldown(BattlePetSkillSnapshot? skill) => skill?.CooldownMode switch
    {
        PetSkillTimeMode.None => 0,
        PetSkillTimeMode.Seconds => pet!.ResolveSkillCooldown(MathF.Max(0, skill.CooldownSeconds)),
        _ => float.MaxValue,
    };

    /// <summary>Whom the pet fights, or else who stands nearest to it.</summary>
    private UnitBase? ResolveCurrentTarget()
    {
        if (pet == null) return null;
        if (getCurrentTarget?.Invoke() is { } target && pet.IsValidBattleTarget(target)) return target;
        return BattleUnitRegistry.FindNearestOpponent(pet, MathF.Max(0.1f, getTargetSearchRange?.Invoke() ?? pet.ResolveBattleTargetSearchRange()));
    }

    /// <summary>The one unit that an effect is for; null where it is for many, or for nobody who is there.</summary>
    private UnitBase? ResolveSingleTarget(PetSkillTarget target) => target switch
    {
        PetSkillTarget.Self => pet,
        PetSkillTarget.Owner => owner,
        PetSkillTarget.CurrentTarget => ResolveCurrentTarget(),
        _ => null,
    };

    private static AttributeType? AttributeOf(PetSkillStat stat) => stat switch
    {
        PetSkillStat.Damage => AttributeType.Damage,
        PetSkillStat.AttackSpeed => AttributeType.AttackSpeed,
        PetSkillStat.Dodge => AttributeType.Dodge,
        PetSkillStat.MaxHealth => AttributeType.Health,
        _ => null,
    };

    private static bool IsAlive([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] UnitBase? unit) => unit.Exists() && !unit.isDead;

    /// <summary>The last first. Ending one may end others of the same list.</summary>
    private static void End(List<BattleEffectHandle> handles)
    {
        while (handles.Count > 0)
        {
            BattleEffectHandle last = handles[^1];
            handles.RemoveAt(handles.Count - 1);
            last.Dispose();
        }
    }
}
