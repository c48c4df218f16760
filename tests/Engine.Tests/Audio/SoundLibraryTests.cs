/*
 * Checks SoundLibrary from recipe files to audible clips. Most tests load the game's own content,
 * while the one for faulty recipes writes its own into a temporary folder. SamplesOf unpacks a
 * take into floats, and LoudnessOf splits those by channel and measures them. LoadAsync gives a
 * clip that is already rendered; FindSound gives one at once that may become ready only later,
 * which the last test follows through a running mixer.
 */
using HammerHatch.Engine.Audio;
using HammerHatch.Engine.Audio.Synth;
using HammerHatch.Engine.Content;

namespace HammerHatch.Engine.Tests.Audio;

public class SoundLibraryTests
{
    private static readonly string Content = ContentFolder.Find().Root;

    /// <summary>Left and right in turn.</summary>
    private static float[] SamplesOf(AudioTake take)
    {
        // Two samples per frame; multiplying by Unit turns the stored whole numbers back into
        // levels.
        short[] samples = new short[take.Frames * 2];
        take.Read(0, samples, loop: false);
        return [.. samples.Select(sample => sample * take.Unit)];
    }

    private static float LoudnessOf(AudioClip clip, AudioTake take)
    {
        // Even places hold the left channel and odd places the right one.
        float[] all = SamplesOf(take), left = [.. all.Where((_, i) => i % 2 == 0)], right = [.. all.Where((_, i) => i % 2 == 1)];
        return Loudness.Measure(left, right, clip.Loops);
    }

    /// <summary>Loud sounds are bent a little by their ceiling, so they may fall short of what their role asks for.</summary>
    [Theory]
    [InlineData("sfx_ui_shared_btn_generic", -22, 1)]
    [InlineData("sfxgroup_gear_forge_strike", -16, 4)]
    [InlineData("amb_lobby_meadow", -35, 1)]
    public async Task A_recipe_renders_as_loud_as_its_role_asks(string address, float lufs, int takes)
    {
        // A new library keeps no clips yet, so the recipe is really rendered here.
        var clip = await new SoundLibrary(Content).LoadAsync(address);
        Assert.NotNull(clip);
        Assert.Equal(takes, clip.Takes.Count);
        Assert.All(clip.Takes, take => Assert.InRange(LoudnessOf(clip, take), lufs - 1.5f, lufs + 1.5f));
        // Takes of one sound must differ from each other. The sum of the first 2000 magnitudes
        // serves as a fingerprint: four takes need four different sums.
        Assert.Equal(takes, clip.Takes.Select(take => SamplesOf(take).Take(2000).Sum(Math.Abs)).Distinct().Count());
    }

    [Fact]
    [Trait("Category", "Slow")]
    public async Task Every_sound_and_piece_of_the_game_can_be_heard()
    {
        var library = new SoundLibrary(Content);
        string[] addresses = [.. library.Addresses];
        Assert.Contains("bgm_lobby", addresses);
        // Faults are gathered rather than asserted one by one, so that a single run names them
        // all.
        var faults = new List<string>();
        // ToArray starts all the loads before the first is awaited; without it each would start
        // only when the one before had been checked.
        foreach (var load in addresses.Select(async address => (address, clip: await library.LoadAsync(address))).ToArray())
        {
            var (address, clip) = await load;
            foreach (AudioTake take in clip!.Takes)
            {
                float loudness = LoudnessOf(clip, take);
                if (!SamplesOf(take).All(sample => Math.Abs(sample) <= .96f)) faults.Add($"{address} has samples beyond the ceiling");
                // Written as a negated range so that a loudness that is not a number counts as a
                // fault too.
                if (!(loudness is > -50 and < -5)) faults.Add($"{address} has {loudness} LUFS");
            }
        }
        Assert.Empty(faults);
    }

    [Fact]
    public async Task An_unknown_address_gives_none_and_a_faulty_recipe_names_its_place()
    {
        string folder = Directory.CreateTempSubdirectory("sounds").FullName;
        try
        {
            Directory.CreateDirectory(Path.Combine(folder, "sounds"));
            Directory.CreateDirectory(Path.Combine(folder, "music"));
            File.WriteAllText(Path.Combine(folder, "sounds", "typo.json"), "{ \"role\": \"ui\",\n \"layers\": [ { \"osk\": \"wood\" } ] }");
            File.WriteAllText(Path.Combine(folder, "sounds", "empty.json"), "{ \"role\": \"ui\" }");
            // Each part is said to be like the other, so following them would never end; the
            // library has to notice this and throw.
            File.WriteAllText(Path.Combine(folder, "music", "circle.json"),
                "{ \"parts\": { \"A\": { \"like\": \"B\" }, \"B\": { \"like\": \"A\" } }, \"song\": \"A\" }");
            var library = new SoundLibrary(folder);

            Assert.Null(await library.LoadAsync("nobody"));
            // Taken as a path from the sounds folder, this would lead to typo.json, which exists
            // and is faulty. The answer must be null, not the exception of that recipe.
            Assert.Null(await library.LoadAsync("../sounds/typo"));
            var typo = await Assert.ThrowsAsync<FormatException>(() => library.LoadAsync("typo"));
            Assert.Matches("^typo: line 2: .*osk", typo.Message);
            Assert.StartsWith("empty: ", (await Assert.ThrowsAsync<FormatException>(() => library.LoadAsync("empty"))).Message, StringComparison.Ordinal);
            Assert.StartsWith("circle: ", (await Assert.ThrowsAsync<FormatException>(() => library.LoadAsync("circle"))).Message, StringComparison.Ordinal);
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }

    [Fact]
    public async Task Clips_are_kept_until_dropped()
    {
        var library = new SoundLibrary(Content);
        var clip = await library.LoadAsync("sfx_ui_shared_tick");
        // A clip that is kept comes with a task that is already complete, so nobody waits for it
        // twice.
        Assert.True(library.LoadAsync("sfx_ui_shared_tick").IsCompletedSuccessfully);
        Assert.Same(clip, await library.LoadAsync("sfx_ui_shared_tick"));
        library.Drop("sfx_ui_shared_tick");
        var again = await library.LoadAsync("sfx_ui_shared_tick");
        Assert.NotSame(clip, again);
        // After Drop the clip is a new object, but rendering the same recipe again must give the
        // very same samples.
        Assert.Equal(SamplesOf(clip!.Takes[0]), SamplesOf(again!.Takes[0]));
    }

    [Fact]
    public void A_sound_that_is_rendered_at_its_first_play_is_heard_unless_it_was_stopped()
    {
        var runtime = new EngineRuntime();
        var library = new SoundLibrary(Content);
        AudioClip clip = library.FindSound("sfx_ui_shared_tick")!, other = library.FindSound("sfx_ui_shared_tab")!;
        // Music is not to be had by FindSound, although its address is in the library.
        Assert.Null(library.FindSound("bgm_lobby"));
        var source = new AudioSource(runtime.Mixer) { Clip = clip };
        var stopped = new AudioSource(runtime.Mixer) { Clip = other };
        source.Play();
        stopped.Play();
        stopped.Stop();
        // A source counts as playing from Play on, even while its clip is still being rendered,
        // and Stop takes that back.
        Assert.Equal((true, false), (source.IsPlaying, stopped.IsPlaying));
        var heard = new float[960];
        float loudest = 0;
        // Goes on until both clips are rendered and the sound has ended; the limit of 5000 rounds
        // keeps a clip that never gets ready from hanging the test.
        for (int i = 0; i < 5000 && !(clip.IsReady && other.IsReady && !source.IsPlaying); i++)
        {
            // One round is 0.01 s for the runtime and 480 stereo frames for the mixer.
            runtime.Step(.01f);
            runtime.Mixer.Mix(heard);
            loudest = Math.Max(loudest, heard.Max());
            // Gives the rendering time, since the rounds themselves take hardly any.
            if (!clip.IsReady) Thread.Sleep(1);
        }
        Assert.False(source.IsPlaying);
        Assert.True(loudest > .02f);
        runtime.Quit();
    }
}
