namespace HammerHatch.Battle;

public enum TeamType
{
    Blue = 0,
    Red = 1,
}

/// <summary>The box around an actor's body, in its local units. Nothing collides with it: it tells sizes only.</summary>
public sealed class ActorCollider : Component
{
    public Vector2 size = Vector2.One;

    /// <summary>Width and height in the world.</summary>
    public Vector2 WorldSize => Vector2.Abs(size * Transform.LossyScale);
}

/// <summary>Anything that can be hit: a side, health in whole points, and one death.</summary>
public abstract class ActorBase : Component
{
    /// <summary>How high above its place the middle of somebody on foot is.</summary>
    public const float CenterHeight = 0.5f;

    /// <summary>The side it stands on.</summary>
    public TeamType team;

    protected float currentHealth;
    protected float maxHealth;
    private ActorCollider? actorCollider;

    /// <summary>Every damage and every heal: actor, amount (negative for a heal), health left.</summary>
    public event Action<ActorBase, float, float>? OnDamaged;

    /// <summary>Once for each death.</summary>
    public event Action<ActorBase>? OnDied;

    public bool isDead { get; set; }

    public bool IsAlive => !isDead;

    public float MaxHealth => maxHealth;

    public float CurrentHealth => currentHealth;

    /// <summary>Whether searches may pick it.</summary>
    public bool isTargetable { get; set; } = true;

    private ActorCollider? Collider => actorCollider.Exists() ? actorCollider : actorCollider = Object.Get<ActorCollider>();

    /// <summary>Brings it to life. A current health below 0 or above the maximum means full health.</summary>
    public virtual void InitHealth(float maxHealth, float currentHealth)
    {
        this.maxHealth = MathF.Max(maxHealth, 1);
        this.currentHealth = currentHealth > this.maxHealth || currentHealth < 0 ? this.maxHealth : currentHealth;
        isDead = false;
    }

    public virtual void TakeDamage(float damage, Vector3 attackerPos, ActorBase? attackCaster, bool isCrit, Vector2? hitVisualDirection) =>
        TakeDamage(damage, 0, attackerPos, attackCaster, isCrit, hitVisualDirection);

    /// <summary>Costs whole points: at least 1 before the reduction, halves to even after it.</summary>
    public virtual void TakeDamage(
        float damage, float damageReductionRate, Vector3 attackerPos, ActorBase? attackCaster, bool isCrit, Vector2? hitVisualDirection)
    {
        if (isDead) return;
        ApplyDamage(MathF.Round(MathF.Max(damage, 1) * (1 - Math.Clamp(damageReductionRate, 0, 1)), MidpointRounding.ToEven));
    }

    /// <summary>Gives health back, never beyond the maximum. Listeners hear the whole amount, also where less was missing.</summary>
    public virtual void Heal(float amount)
    {
        if (!(amount > 0) || isDead) return;
        currentHealth = MathF.Min(currentHealth + amount, maxHealth);
        OnDamaged?.Invoke(this, -amount, currentHealth);
    }

    public virtual void Die() => DieOnce();

    public virtual void DieImmediately() => DieOnce();

    /// <summary>Where signs above the head stand, from its place.</summary>
    public virtual Vector3 GetHUDWorldOffset(float extraOffset) => new(0, extraOffset, 0);

    public virtual Vector3 GetCenterPosition() => Transform.Position + new Vector3(0, CenterHeight, 0);

    public virtual float GetBoundsHalfWidth() => Collider is { } box ? box.WorldSize.X / 2 : 0;

    public virtual float GetBoundsHeight() => Collider is { } box ? box.WorldSize.Y : 1;

    /// <summary>Called for each damage that it survives.</summary>
    public virtual void OnHitVisual(float damage)
    {
    }

    /// <summary>Joins the registry; false where the scene has none.</summary>
    public bool RegisterActor()
    {
        if (!ActorSystem.TryGetInstance(out ActorSystem? system)) return false;
        system.Register(this);
        return true;
    }

    /// <summary>Leaves the registry and stops being a target; false where the scene has no registry.</summary>
    public bool UnregisterActor()
    {
        isTargetable = false;
        if (!ActorSystem.TryGetInstance(out ActorSystem? system)) return false;
        system.Unregister(this);
        return true;
    }

    protected void ApplyDamage(float actualDamage)
    {
        if (!(actualDamage > 0)) return;
        currentHealth = MathF.Max(0, currentHealth - actualDamage);
        OnDamaged?.Invoke(this, actualDamage, currentHealth);
        // A listener may have changed the health.
        if (currentHealth > 0) OnHitVisual(actualDamage);
        else Die();
    }

    private void DieOnce()
    {
        if (isDead) return;
        isDead = true;
        OnDied?.Invoke(this);
    }
}
