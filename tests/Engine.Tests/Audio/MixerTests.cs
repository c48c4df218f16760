/*
 * Drives a Mixer by hand, without a sound device. Sources made by Source play tones from Tone;
 * Hear pulls output as a device would, and Level turns what was heard into the amplitude of a
 * sine. Each pull moves the sounds on, so the order and length of the calls to Hear and Level
 * decide where a clip stands. AdvanceSilently is the other way to pass time, by the clock, and has
 * tests of its own. The test class is created anew for each test, so no test hears the sounds of
 * another.
 */
using HammerHatch.Engine.Audio;

namespace HammerHatch.Engine.Tests.Audio;

public class MixerTests
{
    private const int ClipRate = 44100;
    private readonly Mixer mixer = new();

    /// <summary>A sine with whole waves in its length, so that it loops.</summary>
    private static AudioClip Tone(double hz, float level = .5f, double seconds = 1)
    {
        // The tone loops without a jump only if hz times seconds is whole: 440 Hz for 0.1 s gives
        // 44 waves in 4410 samples.
        var samples = new float[(int)(seconds * ClipRate)];
        for (int i = 0; i < samples.Length; i++) samples[i] = level * (float)Math.Sin(Math.Tau * hz * i / ClipRate);
        return new("tone", ClipRate, true, new AudioTake(samples, samples));
    }

    private AudioSource Source(string? group, AudioClip clip, bool loop = true) =>
        new(mixer, group == null ? null : mixer.FindGroup(group)) { Clip = clip, Loop = loop };

    /// <summary>
    /// Two values per frame, left and right in turn. The sounds stand that much further on
    /// afterwards.
    /// </summary>
    private float[] Hear(double seconds)
    {
        var output = new float[(int)(seconds * Mixer.Rate) * 2];
        mixer.Mix(output);
        return output;
    }

    /// <summary>Level of the samples after everything has settled for 0.2 s.</summary>
    private float Level(double seconds = .2)
    {
        // The first 0.2 s are thrown away so that changes still under way don't count. The root of
        // the mean square times the root of 2 is the amplitude of a sine: level 0.5 has a mean
        // square of 0.125, which gives 0.5 again.
        Hear(.2);
        return MathF.Sqrt(Hear(seconds).Average(sample => sample * sample)) * MathF.Sqrt(2);
    }

    [Fact]
    public void A_loop_keeps_its_wave_over_the_seam_and_at_the_rate_of_the_output()
    {
        // The clip lasts 0.1 s, so the second that is checked crosses the seam about ten times.
        Source("BGM", Tone(440, .5f, .1)).Play();
        Hear(.2);
        float[] heard = Hear(1);
        // For a clean sine each sample follows from the two before it.
        double follow = 2 * Math.Cos(Math.Tau * 440 / Mixer.Rate);
        // Neighbours of the same channel are two values apart, hence the steps of 2 and 4. A click
        // at the seam or a wrong pitch would break the rule.
        for (int i = 4; i < heard.Length; i++) Assert.Equal(follow * heard[i - 2] - heard[i - 4], heard[i], .0005);
        Assert.InRange(heard.Max(), .49f, .51f);
    }

    /// <summary>
    /// Every 20 dB down is a tenth, so -20 turns 0.5 into 0.05, and -6.0206 halves it to 0.25. At
    /// -80 only 0.00005 is left, which the tolerance takes for 0. A source without a group follows
    /// the master volume but not that of the effects.
    /// </summary>
    [Theory]
    [InlineData("BGM", "bgm_volume", -20, .05)]
    [InlineData("AMB", "amb_volume", -6.0206, .25)]
    [InlineData("SFX", "sfx_volume", -80, 0)]
    [InlineData("SFX", "master_volume", -20, .05)]
    [InlineData(null, "master_volume", -80, 0)]
    [InlineData(null, "sfx_volume", -80, .5)]
    [InlineData("AMB", "bgm_volume", -80, .5)]
    public void A_volume_in_decibels_lowers_its_group_alone(string? group, string parameter, float db, float expected)
    {
        Source(group, Tone(300)).Play();
        Assert.Equal(.5f, Level(), .005f);
        Assert.True(mixer.TrySet(parameter, db));
        Assert.True(mixer.TryGet(parameter, out float read));
        Assert.Equal(db, read);
        Assert.Equal(expected, Level(), .005f);
        Assert.False(mixer.TrySet("sfx_cutoff", 1));
    }

    /// <summary>
    /// The range is the share of the level that is left: 5000 Hz under a cutoff of 600 keeps at
    /// most 3 percent in BGM, while the same tone in SFX stays whole.
    /// </summary>
    [Theory]
    [InlineData("BGM", 5000, 22000, .98, 1.02)]
    [InlineData("BGM", 5000, 600, 0, .03)]
    [InlineData("BGM", 100, 600, .98, 1.02)]
    [InlineData("SFX", 5000, 600, .98, 1.02)]
    public void The_cutoff_takes_the_highs_from_music_only(string group, float hz, float cutoff, float lowest, float highest)
    {
        mixer.TrySet("bgm_cutoff", cutoff);
        Source(group, Tone(hz)).Play();
        Assert.InRange(Level() / .5f, lowest, highest);
    }

    [Fact]
    public void Stop_cuts_off_the_clip_and_its_one_shots_but_not_what_comes_after()
    {
        var source = Source("SFX", Tone(300, .1f));
        source.Play();
        source.PlayOneShot(Tone(500, .1f, 20));
        source.PlayOneShot(Tone(700, .1f, 20), .5f);
        // Tones of different pitch add by their squares: the root of 0.01 + 0.01 + 0.0025 is 0.15.
        Assert.InRange(Level(), .14f, .16f);                 // 0.1, 0.1 and 0.05 together
        source.Stop();
        Assert.False(source.IsPlaying);
        Assert.Equal(0, Level());

        // Nothing is mixed between these three calls, so Stop must part them by their order. Were
        // the first shot to survive, the two equal tones would add up to 0.3; were the second lost
        // as well, there would be silence.
        source.PlayOneShot(Tone(300, .1f, 20));
        source.Stop();
        source.PlayOneShot(Tone(300, .2f, 20));
        Assert.Equal(.2f, Level(), .002f);
        Assert.True(source.IsPlaying);
    }

    [Fact]
    public void Playing_the_clip_again_replaces_it_and_spares_one_shots()
    {
        var source = Source("SFX", Tone(300, .2f));
        source.Play();
        // A shot of level 0 can't be heard but lasts 20 s, so IsPlaying tells below whether it was
        // spared.
        source.PlayOneShot(Tone(300, 0, 20));
        source.Clip = Tone(300, .1f, .5);
        source.Loop = false;
        source.Play();
        Assert.Equal(.1f, Level(), .002f);
        // Level has used 0.4 s of the clip of 0.5 s; these 0.3 s take it past its end.
        Hear(.3);
        Assert.True(source.IsPlaying);
        Assert.Equal(0, Level());
    }

    [Fact]
    public void Without_a_device_sounds_end_by_the_clock()
    {
        // The clips last 1 s. At 0.6 s the one at double pitch is over, as it needs only 0.5 s; at
        // 1.1 s the plain one is over too, and the loop goes on.
        AudioSource once = Source("SFX", Tone(300), loop: false), twiceAsFast = Source("SFX", Tone(300), loop: false), loop = Source("BGM", Tone(300));
        twiceAsFast.Pitch = 2;
        foreach (var source in new[] { once, twiceAsFast, loop }) source.Play();
        mixer.AdvanceSilently(0);
        mixer.AdvanceSilently(.6);
        Assert.Equal((true, false, true), (once.IsPlaying, twiceAsFast.IsPlaying, loop.IsPlaying));
        mixer.AdvanceSilently(.5);
        Assert.Equal((false, false, true), (once.IsPlaying, twiceAsFast.IsPlaying, loop.IsPlaying));
    }

    [Fact]
    public void The_clock_moves_no_sound_while_a_device_plays_and_takes_over_when_it_is_gone()
    {
        var source = Source("SFX", Tone(300, .5f, 3), loop: false);
        source.Play();
        // The device hears 0.5 s of the 3 s while the clock counts 5 s. If the clock moved the
        // sound too, it would be over after this loop.
        for (int frame = 0; frame < 50; frame++)
        {
            Hear(.01);
            mixer.AdvanceSilently(.1);
        }
        Assert.True(source.IsPlaying);
        for (int frame = 0; frame < 50; frame++) mixer.AdvanceSilently(.1);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Many_loud_sounds_stay_below_the_ceiling_and_more_than_there_are_voices_do_no_harm()
    {
        // Each clip lasts 1 s, so after 2 s the sources must have ended, including those that
        // found no voice.
        var sources = Enumerable.Range(0, 100).Select(i => Source("SFX", Tone(200 + 10 * i, .9f), loop: false)).ToArray();
        foreach (var source in sources) source.Play();
        float[] heard = Hear(2);
        Assert.InRange(heard.Max(Math.Abs), .83f, .881f);
        Assert.All(sources, source => Assert.False(source.IsPlaying));
    }

    [Fact]
    public void A_steady_block_allocates_nothing()
    {
        var sources = Enumerable.Range(0, 8).Select(i => Source(i % 2 == 0 ? "BGM" : "SFX", Tone(300 + i))).ToArray();
        foreach (var source in sources) source.Play();
        var shot = Tone(900, .1f, .01);
        var output = new float[1000];
        // Warm-up: what is allocated once, at first use, must not count in the measured run.
        Run(20);
        Assert.Equal(0, Garbage.Of(() => Run(200)));

        void Run(int blocks)
        {
            for (int i = 0; i < blocks; i++)
            {
                sources[0].PlayOneShot(shot);
                sources[1].Stop();
                sources[1].Play();
                mixer.TrySet("bgm_volume", -i % 10);
                mixer.Mix(output);
                mixer.AdvanceSilently(.01);
            }
        }
    }
}
