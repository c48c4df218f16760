/*
 * Checks the ticking of a scrolled list by listening to the mixer's output. The tone, its audio
 * row and both managers are in place before the window enters the scene. The local function Ticks
 * then moves the content, runs two frames and searches the mixed sound for a loud sample.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Audio;
using HammerHatch.Game.Tests.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

public sealed class ScrollFeedbackTests : TestAssets
{
    [Fact]
    public void A_list_ticks_once_for_each_stretch_that_it_travels()
    {
        PutTone("sfx_tick", 0.5f, 900, seconds: 0.02f);
        var tick = new AudioData { Name = "sfx_tick" };
        new AudioDataCollection { allRows = [tick], sfxGroupList = [] }.InitializeRuntime();
        GameAssetManagerGeneric effects = Scenes.Create("assets").Add<GameAssetManagerGeneric>();
        Scenes.Create("audio").Add<AudioManager>();
        Complete(effects.Init());

        SceneObject window = SceneObject.Ui("window"), content = window.AddChild("content");
        (window.Rect.SizeDelta, content.Rect.SizeDelta) = (new(300, 400), new(300, 4000));
        window.Add(new ScrollView { Content = content.Rect }).VerticalPosition = 1;
        window.Add(new ScrollFeedbackHandler { sfxTick = tick, tickDistance = 50 });
        Scenes.Active.Add(window);
        Ticks(0);

        // The remainder carries over: 130 leaves 30 past the last stretch of 50, 15 makes 45, 10
        // makes 55 and ticks, and 20 more makes only 25.
        Assert.Equal("tick - tick -", string.Join(' ', new float[] { 130, 15, 10, 20 }.Select(way => Ticks(way) ? "tick" : "-")));

        bool Ticks(float way)
        {
            // The 40 sideways must not count as travel, or every step would tick.
            content.Rect.AnchoredPosition += new System.Numerics.Vector2(40, way);
            Frames(2, 0.05f);
            var heard = new float[(int)(0.1f * Mixer.Rate) * 2];
            Runtime.Mixer.Mix(heard);
            return heard.Any(sample => MathF.Abs(sample) > 0.05f);
        }
    }
}
