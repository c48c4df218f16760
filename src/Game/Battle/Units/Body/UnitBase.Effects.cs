using HammerHatch.Stats;

namespace HammerHatch.Battle;

// What changes its values for a while.
public partial class UnitBase
{
    /// <summary>Its temporary effects.</summary>
    public BattleUnitEffectState Effects => effectState ??= new BattleUnitEffectState(this);

    /// <inheritdoc cref="BattleUnitEffectState.AddAttributePercent"/>
    public BattleEffectHandle AddBattleAttributePercentModifier(AttributeType type, float value) => Effects.AddAttributePercent(type, value);

    /// <inheritdoc cref="BattleUnitEffectState.AddIncomingDamageReduction"/>
    public BattleEffectHandle AddBattleDamageReduction(float value) => Effects.AddIncomingDamageReduction(value);

    /// <inheritdoc cref="BattleUnitEffectState.AddIncomingDamageModifier"/>
    public BattleEffectHandle AddBattleIncomingDamageModifier(float value) => Effects.AddIncomingDamageModifier(value);

    /// <inheritdoc cref="BattleUnitEffectState.AddOutgoingDamageBonus"/>
    public BattleEffectHandle AddBattleOutgoingDamageBonus(float value, Func<UnitBase, bool>? predicate = null) => Effects.AddOutgoingDamageBonus(value, predicate);

    /// <inheritdoc cref="BattleUnitEffectState.AddDamageRedirect"/>
    public BattleEffectHandle AddBattleDamageRedirect(UnitBase? receiver, float rate, int priority) => Effects.AddDamageRedirect(receiver, rate, priority);

    /// <summary>Changes what is taken off every damage; never below 0.</summary>
    public void ModifyIncomingFlatDamageReduction(float delta) => incomingFlatDamageReduction = MathF.Max(0, incomingFlatDamageReduction + delta);

    /// <summary>Changes what is added to its damage; never below 0.</summary>
    public bool ModifyRuntimeFinalFlatDamage(float delta)
    {
        if (RuntimeData?.attributes == null) return false;
        finalFlatDamageBonus = MathF.Max(0, finalFlatDamageBonus + delta);
        return true;
    }

    public bool ModifyRuntimeAttribute(AttributeType type, float value, AttributeModifierOp op)
    {
        if (RuntimeData?.attributes is not { } attributes) return false;
        attributes.Modify(type, value, op);
        if (type == AttributeType.MoveSpeed && motor != null) motor.SetMoveSpeed(ResolveMoveSpeed());
        return true;
    }

    /// <summary>Raises an attribute by a share of its base. Health keeps its proportion, without an event.</summary>
    public bool ModifyRuntimeAttributePercent(AttributeType type, float delta)
    {
        if (RuntimeData?.attributes is not { } attributes) return false;
        float ratio = maxHealth > 0 ? Math.Clamp(currentHealth / maxHealth, 0, 1) : 0;
        ModifyRuntimeAttribute(type, delta, AttributeModifierOp.AddPercent);
        if (type == AttributeType.Health)
        {
            maxHealth = MathF.Max(1, attributes.Get(AttributeType.Health));
            currentHealth = Math.Clamp(ratio * maxHealth, 0, maxHealth);
            SyncRuntimeHealth();
        }
        return true;
    }

    /// <summary>Lets the data know the present health, so that a new initialisation keeps it.</summary>
    public void SyncRuntimeHealth()
    {
        if (RuntimeData != null) RuntimeData.currentHealth = currentHealth;
    }
}
