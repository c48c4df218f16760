/*
 * Checks that a combat's version number and cancellation token both expire once another combat
 * begins. The state is static, so it is reset before and after each test.
 */
using HammerHatch.Battle;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BattleCombatLifetimeTests : IDisposable
{
    public BattleCombatLifetimeTests() => BattleCombatLifetime.ResetRuntime();

    public void Dispose() => BattleCombatLifetime.ResetRuntime();

    [Fact]
    public void WorkOfOneCombatIsNeverCurrentInAnother()
    {
        BattleCombatLifetime.End();
        Assert.Equal(0, BattleCombatLifetime.Version);
        Assert.True(BattleCombatLifetime.Token.IsCancellationRequested);

        BattleCombatLifetime.Begin();
        int first = BattleCombatLifetime.Version;
        CancellationToken token = BattleCombatLifetime.Token;
        Assert.True(BattleCombatLifetime.IsCurrent(first));
        BattleCombatLifetime.Begin();
        Assert.True(token.IsCancellationRequested);
        Assert.False(BattleCombatLifetime.IsCurrent(first));
        BattleCombatLifetime.End();
        BattleCombatLifetime.End();
        // Two Begins and two Ends give 3, not 4, so the repeated End adds nothing. Once combat is
        // over, even the newest version is not current.
        Assert.Equal(3, BattleCombatLifetime.Version);
        Assert.False(BattleCombatLifetime.IsCurrent(BattleCombatLifetime.Version));
    }
}
