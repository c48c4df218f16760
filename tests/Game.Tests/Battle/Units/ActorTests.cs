/*
 * Checks how an ActorBase counts damage, healing and death, and how ActorSystem keeps its lists by
 * team. Make builds an actor with 10 health whose listeners write damage, heals and deaths into
 * heard and count hit visuals in hits; the tests then compare these records. xUnit creates a new
 * test object for each case, so the records start empty.
 */
using HammerHatch.Battle;
using HammerHatch.Game.Tests.Core;

namespace HammerHatch.Game.Tests.Battle;

public sealed class ActorTests : TestGame
{
    private readonly List<string> heard = [];
    private int hits;

    private sealed class Dummy : ActorBase
    {
        public Action? Hit;

        public override void OnHitVisual(float damage) => Hit?.Invoke();
    }

    private Dummy Make(float health = 10)
    {
        Dummy actor = Scenes.Create("dummy").Add(new Dummy { Hit = () => hits++ });
        actor.InitHealth(health, -1);
        actor.OnDamaged += (_, damage, left) => heard.Add(FormattableString.Invariant($"{damage} {left}"));
        actor.OnDied += _ => heard.Add("died");
        return actor;
    }

    /// <summary>
    /// The reduction is a share held between 0 and 1. Halving 3 and 5 gives 1.5 and 2.5, and both
    /// cost 2, because halves go to the even number. A raw 0.3 costs 1, yet 1 halved to 0.5 costs
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 0, "1 9")]
    [InlineData(3, 0.5f, "2 8")]
    [InlineData(5, 0.5f, "2 8")]
    [InlineData(1, 0.5f, "")]
    [InlineData(9, 7, "")]
    [InlineData(4, -1, "4 6")]
    [InlineData(10, 0, "10 0, died")]
    public void DamageCostsWholePoints(float damage, float reduction, string expected)
    {
        Make().TakeDamage(damage, reduction, default, null, false, null);
        Assert.Equal(expected, string.Join(", ", heard));
        // No hit visual comes when nothing was lost, nor with the killing blow.
        Assert.Equal(expected is "" or "10 0, died" ? 0 : 1, hits);
    }

    [Fact]
    public void AHealTellsItsWholeAmountAndNobodyRisesByIt()
    {
        Dummy actor = Make();
        actor.Heal(50);
        actor.Die();
        actor.DieImmediately();
        actor.Heal(5);
        actor.TakeDamage(5, default, null, false, null);
        // The heal is told as negative damage in full, though health stays at 10. The second
        // death, the late heal and the late blow tell nothing.
        Assert.Equal(["-50 10", "died"], heard);

        // Initialising again revives the dead actor; the maximum of 0.5 is raised to 1 and the
        // current 10 is cut to it.
        actor.InitHealth(0.5f, 10);
        Assert.Equal((1, 1, true), (actor.MaxHealth, actor.CurrentHealth, actor.IsAlive));
    }

    [Fact]
    public void AListenerCanSaveALife()
    {
        Dummy actor = Make();
        actor.OnDamaged += (_, damage, left) =>
        {
            // OnDamaged comes before death is decided. The heal raises it again with 1 left, so
            // the listener does not call itself endlessly.
            if (left <= 0) actor.Heal(1);
        };
        actor.TakeDamage(99, default, null, false, null);
        Assert.True(actor.IsAlive);
    }

    [Fact]
    public void AnActorStandsInTheListOfItsTeamOnly()
    {
        Dummy actor = Make();
        Assert.False(actor.RegisterActor());
        ActorSystem system = Scenes.Create("actors").Add<ActorSystem>();
        Assert.True(actor.RegisterActor());
        actor.team = TeamType.Red;
        // Registering after a change of team must leave the actor only in the list of the new one,
        // and a repeat must not enter it twice.
        actor.RegisterActor();
        actor.RegisterActor();
        Assert.Empty(system.GetActorsOfTeam(TeamType.Blue));
        Assert.Equal([actor], system.GetActorsOfTeam(TeamType.Red));

        var found = new List<ActorBase>();
        system.FillActorsAgainstTeam(TeamType.Blue, found);
        Assert.Equal([actor], found);
        actor.UnregisterActor();
        Assert.False(actor.isTargetable);
        Assert.Empty(system.GetActorsOfTeam(TeamType.Red));
    }
}
