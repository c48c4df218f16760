/*
 * Checks how the wave bar turns a wave event into marks and a line. Three nodes and a slider are
 * wired by hand, one event is raised, and after 20 frames the marks are read back as a string
 * beside the slider's value. With three marks there are two gaps, so clearing wave 0 puts the line
 * at 0.5. Indices out of range are held at the ends: 7 counts as the last wave, -1 as the first.
 */
using HammerHatch.Battle;
using HammerHatch.Game.Tests.Core;

namespace HammerHatch.Game.Tests.Battle;

public class WaveBarTests : TestGame
{
    /// <summary>Marks as they are seen: "o" to come, "!" fought, "x" over.</summary>
    [Theory]
    [InlineData(BattleWaveState.Active, 0, "!oo", 0)]
    [InlineData(BattleWaveState.Cleared, 0, "x!o", 0.5f)]
    [InlineData(BattleWaveState.Preparing, 7, "xx!", 1)]
    [InlineData(BattleWaveState.Active, -1, "!oo", 0)]
    [InlineData(BattleWaveState.Cleared, 2, "xxx", 1)]
    [InlineData(BattleWaveState.Finished, 2, "xxx", 1)]
    public void MarksAndLineFollowTheWaves(BattleWaveState state, int wave, string marks, float progress)
    {
        SceneObject root = Scenes.Create("wave");
        BattleWaveProgressNode[] nodes =
        [
            .. Enumerable.Range(0, 3).Select(_ => root.AddChild("node")).Select(node => node.Add(new BattleWaveProgressNode
            {
                activeState = node.AddChild("on"), completedState = node.AddChild("done"), next = new Image(), on = new Image(), danger = node.AddChild("danger"),
            })),
        ];
        var slider = new Slider();
        var line = root.AddChild("line").Add(new BattleWaveProgress { slider = slider, nodes = nodes });
        var bar = root.Add(new BattleWave { textLevel = new Label(), progress = line });
        // The bar has to be registered before the event is raised, as the event is its one source
        // for the wave here.
        bar.Register();

        EventManager.TriggerEvent(EventNameBattle.EVENT_BATTLE_WAVE_CHANGED, new BattleWaveArgs { state = state, currentWaveIndex = wave, totalWave = 3 });
        Frames(20);

        Assert.Equal(marks, string.Concat(nodes.Select(node => node.completedState.Active ? 'x' : node.activeState.Active ? '!' : 'o')));
        Assert.Equal(progress, slider.Value);
    }
}
