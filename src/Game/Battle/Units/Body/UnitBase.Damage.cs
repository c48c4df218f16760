/*
 * Damage enters through ApplyBattleDamage; the short TakeDamage, TakeDirectDamage and the Deal
 * methods only build a request for it. The amount is scaled by the source, judged by the combat
 * formula if the request uses it, lowered by this unit's effects and flat reduction, rounded, and
 * partly handed to a redirect receiver before LoseHealth takes the rest. LoseHealth leaves the
 * details of the hit in shared fields around the health change, and HandleActorDamaged reads them
 * for effects, sound, events and damage numbers. What was really lost flows back for lifesteal and
 * the result.
 */
using HammerHatch.Gear;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

// What a hit does to it, and what its own hits are worth.
public partial class UnitBase
{
    /// <summary>Every hit of a battle enters here: the attacker's factors, luck and defence, effects, redirection, health, lifesteal.</summary>
    public BattleDamageApplyResult ApplyBattleDamage(BattleDamageRequest request)
    {
        // The negated comparison also turns away NaN, which a plain test for zero or less would
        // let through.
        if (!BattleCombatLifetime.IsActive || isDead || !(request.RawDamage > 0)) return BattleDamageApplyResult.None;
        // A source that no longer exists counts as none: the hit still lands, but without outgoing
        // factors, critical chance or lifesteal.
        UnitBase? source = request.Source.Exists() ? request.Source : null;
        // Of two heroes who would fell each other in the same frame the first hit decides, or nobody had won their duel.
        if (source is { Role: UnitRole.Hero } && Role == UnitRole.Hero && source.fallFrame == Time.Frame) return BattleDamageApplyResult.None;
        float multiplier = request.DamageMultiplier;
        if (request.AllowsOutgoingModifiers && source != null)
        {
            // The three factors multiply each other, while bonuses within one factor add up.
            // Attributes worth 1.2, an element worth 1.5 and effects worth 1.1 give 1.98 times the
            // request's own multiplier. A source that never had effects counts as 1.
            multiplier *= source.ResolveAttributeDamageMultiplier(request.Kind, request.Category)
                * UnitElementRules.ResolveDamageMultiplier(source.Element, Element)
                * (source.effectState?.ResolveOutgoingDamageMultiplier(this) ?? 1);
        }

        float damage = multiplier * request.RawDamage;
        bool isCritical = false;
        if (request.UsesCombatFormula)
        {
            // The resolver gets the raw damage and the multiplier separately, and its final damage
            // replaces the product above, so the multiplier must not be applied again afterwards.
            BattleCombatResult combat = BattleCombatResolver.Resolve(CombatContext(request, source, multiplier));
            isCritical = combat.IsCritical;
            if (!combat.IsHit)
            {
                PublishCombatStatusText(HUDDamageNumberKind.Miss, source);
                return new BattleDamageApplyResult(false, isCritical, 0, false);
            }
            damage = combat.FinalDamage;
        }
        if (!(damage > 0)) return new BattleDamageApplyResult(false, isCritical, 0, false);

        // Effects scale the damage before the flat reduction is taken off. With 100 damage, a 0.2
        // reduction and 10 flat, 70 remains; the other order would give 72.
        if (effectState != null) damage = effectState.ResolveIncomingDamage(damage);
        damage = ResolveIncomingDamage(damage);
        // Whatever survives the reductions costs at least one point: 0.3 becomes 1. Damage reduced
        // to exactly 0 stays 0, yet the result still reports a hit.
        if (damage > 0) damage = RoundHealth(MathF.Max(1, damage));

        // The receiver takes a share of the already reduced damage, and takes it through its own
        // ApplyBattleDamage. With 10 damage and a rate of 0.25, 2.5 rounds to 2, so 8 stays here.
        BattleDamageRedirectResult redirected = request.AllowsRedirect && effectState != null
            ? effectState.RedirectDamage(damage, source) : BattleDamageRedirectResult.None;
        float healthBefore = currentHealth;
        float own = MathF.Max(0, damage - redirected.ConsumedDamage);
        if (own > 0) LoseHealth(own, request, source, isCritical);
        // Counts health really lost here plus what the receiver lost, not the size of the blow, so
        // lifesteal and the caller don't profit from damage that took no health.
        float dealt = redirected.AppliedDamage + MathF.Max(0, healthBefore - currentHealth);

        // The source is checked for life again, because events raised during LoseHealth may have
        // killed it. Only hits that went through the combat formula steal life.
        if (request.UsesCombatFormula && dealt > 0 && source is { isDead: false, RuntimeData: not null, Lifesteal: > 0 })
            source.StealLife(BattleCombatFormula.CalculateLifesteal(dealt, source.Lifesteal, MathF.Max(0, source.maxHealth - source.currentHealth)));
        return new BattleDamageApplyResult(true, isCritical, dealt, healthBefore > 0 && isDead);
    }

    /// <summary>A normal attack of a source.</summary>
    public void TakeDamage(float rawDamage, UnitBase? source) => ApplyBattleDamage(new BattleDamageRequest(source, rawDamage));

    /// <summary>Damage that neither misses nor meets defence.</summary>
    public void TakeDirectDamage(float damage, UnitBase? source, BattleDamageCategory category = BattleDamageCategory.Auto) =>
        ApplyBattleDamage(new BattleDamageRequest(source, damage, BattleDamageKind.SkillDirect, category: category));

    /// <summary>Hits a target with a skill worth a part of its own damage.</summary>
    public BattleDamageApplyResult DealSkillAttack(UnitBase? target, float damageMultiplier, float accuracyModifier = 0) => target.Exists()
        ? target.ApplyBattleDamage(new BattleDamageRequest(this, Damage, BattleDamageKind.SkillAttack, damageMultiplier, accuracyModifier))
        : BattleDamageApplyResult.None;

    /// <summary>
    /// Sends a fixed amount with this unit as source, where DealSkillAttack scales the unit's own
    /// Damage. A missing target gives the empty result.
    /// </summary>
    public BattleDamageApplyResult DealDirectSkillDamage(UnitBase? target, float damage, BattleDamageCategory category = BattleDamageCategory.Auto) => target.Exists()
        ? target.ApplyBattleDamage(new BattleDamageRequest(this, damage, BattleDamageKind.SkillDirect, category: category))
        : BattleDamageApplyResult.None;

    /// <summary>What its attributes make of its own damage: 1 and all percentages that count for the hit.</summary>
    public float ResolveAttributeDamageMultiplier(BattleDamageKind kind, BattleDamageCategory category)
    {
        // Percentages add up before they multiply: 0.2 general and 0.3 skill damage make 1.5.
        // Positive counts a negative attribute as 0, so none of them can push the result below 1.
        float added = Positive(AttributeType.DamagePercent);
        if (kind is BattleDamageKind.SkillAttack or BattleDamageKind.SkillDirect) added += Positive(AttributeType.SkillDamage);
        if (Role == UnitRole.Pet) added += Positive(AttributeType.PetDamage);
        added += ResolveDamageCategory(category) switch
        {
            BattleDamageCategory.Melee => Positive(AttributeType.MeleeDamage),
            BattleDamageCategory.Throwing => Positive(AttributeType.ThrowingDamage),
            BattleDamageCategory.Staff => Positive(AttributeType.StaffDamage),
            _ => 0,
        };
        return MathF.Max(0, 1 + added);

        float Positive(AttributeType type) => MathF.Max(0, GetAttribute(type));
    }

    /// <summary>Finds what an automatic category means for this unit and its weapon.</summary>
    public BattleDamageCategory ResolveDamageCategory(BattleDamageCategory category)
    {
        if (category != BattleDamageCategory.Auto) return category;
        if (RuntimeData is { hasWeaponCategory: true } data)
        {
            // A known weapon category decides alone, and AttackType is not asked. One not listed
            // here gives None, which earns no category bonus.
            return data.weaponCategory switch
            {
                BattleWeaponCategory.Throwing => BattleDamageCategory.Throwing,
                BattleWeaponCategory.Staff => BattleDamageCategory.Staff,
                BattleWeaponCategory.Heavy or BattleWeaponCategory.LightBlade => BattleDamageCategory.Melee,
                _ => BattleDamageCategory.None,
            };
        }
        // Without a weapon category only melee units get a category; a ranged one gets None, not
        // Throwing.
        return AttackType == UnitAttackType.Melee ? BattleDamageCategory.Melee : BattleDamageCategory.None;
    }

    /// <summary>What a volley deals beside one plain shot; 1 for who does not shoot.</summary>
    public float ResolveAttackDamageMultiplier() => AttackType == UnitAttackType.Ranged ? RuntimeData?.bulletEmission?.TotalDamageMultiplier ?? 1 : 1;

    /// <summary>Seconds until a skill is ready again.</summary>
    public float ResolveSkillCooldown(float baseCooldownSeconds) => BattleCombatFormula.CalculateCooldown(baseCooldownSeconds, SkillCooldownReduction);

    /// <summary>Damage after the flat reduction.</summary>
    public float ResolveIncomingDamage(float damage) => MathF.Max(0, damage - incomingFlatDamageReduction);

    /// <summary>
    /// Without a source, dodge, critical rate and lifesteal go in as 0, while the defence of this
    /// unit still counts.
    /// </summary>
    private BattleCombatContext CombatContext(in BattleDamageRequest request, UnitBase? source, float multiplier) => source == null
        ? new BattleCombatContext(request.RawDamage, Defense, 0, 0, BattleCombatFormula.BaseCriticalDamageMultiplier, 0, currentHealth, 0,
            multiplier, request.AccuracyModifier)
        : new BattleCombatContext(request.RawDamage, Defense, DodgeRate, source.CritRate, source.CritDamageMultiplier, source.Lifesteal, currentHealth,
            MathF.Max(0, source.maxHealth - source.currentHealth), multiplier, request.AccuracyModifier);

    /// <summary>Heals whole points; what is left over waits for the next hit.</summary>
    private void StealLife(float amount)
    {
        // Steals of 0.6 and then 0.7 heal 0 and then 1, and 0.3 is carried over. Without the
        // remainder, small steals would be lost to rounding.
        stolenLife += amount;
        float whole = MathF.Floor(stolenLife);
        stolenLife -= whole;
        Heal(whole);
    }

    private void LoseHealth(float damage, in BattleDamageRequest request, UnitBase? source, bool isCritical)
    {
        // These fields must be set before TakeDamage, since the damage and death handlers read
        // them. The source is not reset below: HandleActorDied takes the killer from it.
        lastDamageSource = source;
        lastDamageWasCritical = isCritical;
        lastDamagePlaysHitDisplacement = request.PlayHitDisplacement;
        lastDamageKind = request.Kind;
        // Capped at the health that is left, so a hit of 20 on a unit with 7 reports 7 to the
        // listeners of OnBattleDamageReceived.
        pendingActualBattleDamage = MathF.Min(currentHealth, RoundHealth(MathF.Max(1, damage)));
        try { TakeDamage(damage, source?.RootTransform?.Position ?? GetCenterPosition(), source, isCritical, null); }
        finally
        {
            // Reset even if a handler throws, or a later health change that does not come through
            // LoseHealth would report this hit's amount and critical flag.
            pendingActualBattleDamage = 0;
            lastDamageWasCritical = false;
            lastDamagePlaysHitDisplacement = true;
        }
    }

    /// <summary>
    /// Handles every reported health change, healing included, which arrives as negative damage.
    /// Only positive damage brings flash, displacement, hit effects and OnBattleDamageReceived.
    /// </summary>
    private void HandleActorDamaged(ActorBase actor, float damage, float health)
    {
        SyncRuntimeHealth();
        bool isHit = damage > 0;
        // A listener may apply further damage, which changes these.
        UnitBase? source = lastDamageSource;
        bool wasCritical = lastDamageWasCritical;
        // With no pending amount the change did not come through LoseHealth, and the reported
        // damage stands in.
        float lost = pendingActualBattleDamage > 0 ? pendingActualBattleDamage : damage;
        if (isHit)
        {
            flashHandler?.PlayHitFlash();
            if (lastDamagePlaysHitDisplacement) PlayHitDisplacement(source);
            hitEffects.PlayHit(source, lastDamageKind, wasCritical);
            BattleAudio.PlayDamageFeedback(this, source, lastDamageKind, wasCritical);
        }
        OnUnitDamaged(damage, source);
        if (isHit)
        {
            OnBattleDamageReceived?.Invoke(this, lost, source);
            PublishDamageText(damage, health, source, wasCritical);
        }
        else PublishDamageText(damage, health, null, false);
    }

    private void PublishDamageText(float damage, float health, UnitBase? source, bool isCritical)
    {
        if (MathF.Abs(damage) < FloatTolerance) return;
        // The order decides: a critical hit that kills shows as lethal, though the event still
        // carries the critical flag.
        HUDDamageNumberKind kind = damage < 0 ? HUDDamageNumberKind.Heal
            : health <= 0 ? HUDDamageNumberKind.LethalDamage
            : isCritical ? HUDDamageNumberKind.CriticalDamage
            : HUDDamageNumberKind.Damage;
        UnitElementRelation relation = damage > 0 && source != null ? UnitElementRules.Resolve(source.Element, Element) : UnitElementRelation.Neutral;
        HUDDamageEventBus.Publish(new DamageAppliedEvent(RootTransform ?? Transform, source?.RootTransform, source?.GetCenterPosition(), MathF.Abs(damage),
            isCritical, isDeflect: false, kind, TextPosition, elementRelation: relation));
    }

    private void PublishCombatStatusText(HUDDamageNumberKind kind, UnitBase? source)
    {
        // Kinds that carry an amount go through PublishDamageText; anything but a miss or a block
        // is dropped here.
        if (kind is not (HUDDamageNumberKind.Miss or HUDDamageNumberKind.Block)) return;
        HUDDamageEventBus.PublishStatus(RootTransform ?? Transform, kind, TextPosition, source?.RootTransform, source?.GetCenterPosition());
    }

    private Vector3 TextPosition => (DamageTextPivot ?? HudRoot)?.Position ?? GetCenterPosition();

    /// <summary>
    /// Halves go to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
    /// </summary>
    private static float RoundHealth(float value) => MathF.Round(value, MidpointRounding.ToEven);
}
