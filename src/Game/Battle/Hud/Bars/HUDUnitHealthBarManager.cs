using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle;

/// <summary>One health bar for each actor: the hero's always, everybody else's from the first wound on.</summary>
public sealed class HUDUnitHealthBarManager : Component, IHUDComponent
{
    private const float FadeInSeconds = 0.2f;

    private readonly Dictionary<ActorBase, HUDUnitHealthBar> healthBars = [];
    private HUDManager? hudManager;

    /// <summary>Parent of the bars where there is no <see cref="HUDManager"/>.</summary>
    public Canvas? hudCanvas { get; init; }

    /// <summary>A bar: <see cref="HUDUnitHealthBar"/>.</summary>
    public Template? hudUnitHealthBarPrefab { get; init; }

    public void Init() => hudManager = Object.Get<HUDManager>();

    public void CleanUp()
    {
        foreach ((ActorBase actor, HUDUnitHealthBar bar) in healthBars)
        {
            if (actor.Exists()) StopListening(actor);
            if (bar.Exists()) bar.Object.Destroy();
        }
        healthBars.Clear();
    }

    /// <summary>Gives an actor a bar, or brings the one that it has up to date.</summary>
    /// <param name="followTransform">The point on which it sits; null for a place above the actor.</param>
    public HUDUnitHealthBar? CreateUnitHealthBar(ActorBase? actor, Transform? followTransform)
    {
        if (!actor.Exists() || hudUnitHealthBarPrefab == null) return null;
        if (!healthBars.TryGetValue(actor, out HUDUnitHealthBar? bar) || !bar.Exists())
        {
            bar = MakeBar();
            if (bar == null) return null;
            healthBars[actor] = bar;
            StopListening(actor);
            actor.OnDamaged += OnActorDamaged;
            actor.OnDied += RemoveUnitHealthBar;
        }
        bar.Init(actor, followTransform);
        bar.UpdateHealth(actor.CurrentHealth, actor.MaxHealth);
        if (actor is not UnitObjectPlayer && actor.MaxHealth > 0 && actor.CurrentHealth >= actor.MaxHealth) bar.Hide(0);
        else bar.Show(0);
        return bar;
    }

    public void RemoveUnitHealthBar(ActorBase? actor)
    {
        if (actor == null || !healthBars.Remove(actor, out HUDUnitHealthBar? bar)) return;
        StopListening(actor);
        if (bar.Exists()) bar.Object.Destroy();
    }

    private void OnActorDamaged(ActorBase actor, float damage, float health)
    {
        if (!healthBars.TryGetValue(actor, out HUDUnitHealthBar? bar) || !bar.Exists()) return;
        bar.UpdateHealth(actor.CurrentHealth, actor.MaxHealth);
        if (damage > 0 && actor is not UnitObjectPlayer) bar.Show(FadeInSeconds);
    }

    private void StopListening(ActorBase actor)
    {
        actor.OnDamaged -= OnActorDamaged;
        actor.OnDied -= RemoveUnitHealthBar;
    }

    private HUDUnitHealthBar? MakeBar() => hudManager.Exists()
        ? hudManager.PopHUDElement<HUDUnitHealthBar>(Vector2.Zero, hudUnitHealthBarPrefab, usePool: false)
        : hudUnitHealthBarPrefab!.Instantiate(hudCanvas.Exists() ? hudCanvas.Object : Object).Get<HUDUnitHealthBar>();
}
