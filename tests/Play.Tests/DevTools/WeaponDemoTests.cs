/*
 * Plays the weapon demo by clicks: two blows with a change of weapon between them, a fallen enemy,
 * its successor, and the way back to the main scene. The theory runs it with long and short
 * frames, and the blow must land on the same frame number in both.
 */
using HammerHatch.DevTools;
using HammerHatch.Play.Tests.Start;

namespace HammerHatch.Play.Tests.DevTools;

/// <summary>The weapon demo, used by hand.</summary>
public sealed class WeaponDemoTests
{
    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(1 / 30f)]
    public void TheSecondBlowFellsTheEnemyAndAnotherComes(float frame)
    {
        using PlayedGame game = new PlayedGame(
            static config => (config.productMode, config.debugTool) = (ProductMode.DevOffline, DebugTool.On), HammerHatch.Program.Additions.For).ToHome();
        // Drops earlier complaints, so the empty check at the end covers the demo alone.
        game.TakeComplaints();
        ToolScenes.EnterAsync("weapon_demo").Forget();
        // A hero with a weapon category marks the demo as ready to be played.
        game.Run(static () => Seek<BattleDemoPlayer>() is { } hero && hero.EquippedWeaponCategory != default);
        BattleDemoPlayer player = Seek<BattleDemoPlayer>()!;
        BattleDemoEnemy first = Seek<BattleDemoEnemy>()!;
        int frames = 0, hit = 0;
        player.AttackHit += () => hit = frames;

        Strike();
        Assert.Equal(10, hit);
        Assert.True(Usable("btn_enemy") && !Usable("btn_hero"));
        game.Hand.Click(Seek<UI_BattleDemoWeaponSlot>()!.Object);
        Assert.False(first.IsDead);
        game.Run(() => Usable("btn_hero"));

        Strike();
        Assert.True(first.IsDead);
        // Neither side can act until the next enemy has come.
        Assert.False(Usable("btn_enemy") || Usable("btn_hero"));
        game.Run(() => Usable("btn_hero"));
        Assert.False(Seek<BattleDemoEnemy>()!.IsDead);
        game.Hand.Click("btn_enemy");

        game.Through(() => game.Hand.Click("btn_close"));
        Assert.Equal("main", Scenes.Active.Name);
        Assert.Empty(game.TakeComplaints());

        void Strike()
        {
            // Steps single frames, so the AttackHit handler can note the number, counted from 1,
            // of the frame in which it fires.
            game.Hand.Click("btn_hero");
            for (frames = 1; frames <= 12; frames++) game.Frames(1, frame);
        }

        bool Usable(string button) => game.Hand.Find(button).Get<Button>()!.Interactable;
    }

    private static T? Seek<T>() where T : class => Scenes.Director.FindFirst<T>();
}
