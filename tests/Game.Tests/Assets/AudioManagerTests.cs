/*
 * Plays music, ambience and effects through the real mixer and measures how loud each one comes
 * out. The constructor stores a tone per key, registers the rows, loads the effects and lets a few
 * frames pass. Tests then give the audio manager orders and call Hear, which advances the game and
 * the mixer together and returns a meter for the last frame. Hold and Arrive delay a load, so that
 * requests can overtake one another. Since time moves only in Hear or Frames, calls between them
 * fall into the same frame.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Audio;

namespace HammerHatch.Game.Tests.Assets;

/// <summary>Judged by what comes out of the mixer: each sound is a tone of its own pitch.</summary>
public sealed class AudioManagerTests : TestAssets
{
    private const float Step = 0.05f, Level = .4f;
    /// <summary>
    /// The pitches are multiples of 20 Hz, so a window of 0.05 s holds whole waves of each (10 at
    /// 200 Hz, 200 at 4000 Hz) and no tone leaks into another's measurement.
    /// </summary>
    private static readonly Dictionary<string, double> Pitch = new() { ["bgm_low"] = 200, ["bgm_high"] = 4000, ["amb_hum"] = 800, ["sfx_hit"] = 1600, ["sfx_other"] = 1200 };

    private readonly AudioManager audio;

    public AudioManagerTests()
    {
        foreach ((string key, double hz) in Pitch) PutTone(key, Level, hz);
        new AudioDataCollection { allRows = [.. Pitch.Keys.Select(key => new AudioData { Name = key })], sfxGroupList = [] }.InitializeRuntime();
        var effects = Scenes.Create("assets").Add<GameAssetManagerGeneric>();
        audio = Scenes.Create("audio").Add<AudioManager>();
        Complete(effects.Init());
        Hear(.2);
    }

    /// <summary>Lets frames pass and returns what was heard of each sound in the last of them, 1 being its own level.</summary>
    private Func<string, double> Hear(double seconds)
    {
        // Two floats a frame, left and right. Each pass overwrites the buffer, so the last one is
        // what gets measured.
        var heard = new float[(int)(Step * Mixer.Rate) * 2];
        for (double t = 0; t < seconds - .001; t += Step)
        {
            Frames(1, Step);
            Runtime.Mixer.Mix(heard);
        }
        return key =>
        {
            double re = 0, im = 0;
            for (int i = 0; i < heard.Length; i += 2)
            {
                (double sin, double cos) = Math.SinCos(Math.Tau * Pitch[key] * (i / 2) / Mixer.Rate);
                (re, im) = (re + heard[i] * cos, im + heard[i] * sin);
            }
            // Correlating with sine and cosine makes the phase irrelevant. The sum is amplitude
            // times a quarter of heard.Length, since just the left channel is read; hence the 4.
            // Dividing by Level makes an unchanged tone 1.
            return Math.Sqrt(re * re + im * im) * 4 / heard.Length / Level;
        };
    }

    private static void Near(double expected, double heard) => Assert.InRange(heard, expected - .08, expected + .08);

    [Fact]
    public void Music_of_several_pieces_is_not_loaded_with_the_effects()
    {
        AudioGroupData songs = new() { Name = "bgm_songs", clips = [new("bgm_high"), new("bgm_low")] }, hits = new() { Name = "sfxgroup_hits" };
        new AudioDataCollection { allRows = [songs, hits] }.InitializeRuntime();
        Assert.Same(songs, AllBGM.GetBGMData("bgm_songs"));
        Assert.Equal(["bgm_high", "bgm_low"], songs.GetClipKeys());
        // The effects registered by the constructor are gone: InitializeRuntime replaces the
        // earlier rows.
        Assert.Equal(["sfxgroup_hits"], AllSFX.dictSFXData.Keys);
    }

    [Fact]
    public void An_animation_does_not_repeat_its_sound_too_soon()
    {
        var helper = Scenes.Create("figure").Add(new AEAudioHelper { overallVolume = .5f, audioArray = [new() { audioData = AllSFX.GetSFXData("sfx_hit"), audioStep = .6f }] });
        helper.AE_PlaySFX(0);
        // There is no sound at index 1; the call must neither throw nor be heard.
        helper.AE_PlaySFX(1);
        Near(.5, Hear(.3)("sfx_hit"));
        helper.AE_PlaySFX(0);
        Near(.5, Hear(.4)("sfx_hit"));
        // 0.7 s have passed since the first sound, more than the step of 0.6. The first still
        // rings, so two halves add up to about 1; the call after 0.3 s added nothing.
        helper.AE_PlaySFX(0);
        Assert.InRange(Hear(.1)("sfx_hit"), .8, 1.1);
    }

    [Fact]
    public void The_newest_request_wins()
    {
        Hold("bgm_low");
        audio.PlayBGM("bgm_low");
        audio.PlayBGM("bgm_high");
        Assert.Equal("bgm_high", audio.CurrentBGM);
        // The overtaken load completes late and must not replace the music now playing.
        Arrive("bgm_low");
        var heard = Hear(.2);
        Near(0, heard("bgm_low"));
        Near(1, heard("bgm_high"));
        // Asking for the piece already playing still applies the new volume.
        audio.PlayBGM("bgm_high", .3f);
        Near(.3, Hear(.2)("bgm_high"));
    }

    [Fact]
    public void Music_fades_out_for_half_of_the_time_and_in_for_the_other_half()
    {
        audio.PlayBGM("bgm_low");
        Hear(.2);
        audio.PlayBGMWithFade("bgm_high", 2);
        // Of the 2 s, one goes to fading out. CurrentBGM keeps the old name meanwhile, and after 1
        // s both pieces are silent.
        Near(.5, Hear(.5)("bgm_low"));
        Assert.Equal("bgm_low", audio.CurrentBGM);
        var middle = Hear(.5);
        Near(0, middle("bgm_low"));
        Near(0, middle("bgm_high"));
        Near(.5, Hear(.5)("bgm_high"));
        Near(1, Hear(.6)("bgm_high"));
        Assert.Equal("bgm_high", audio.CurrentBGM);
    }

    [Fact]
    public void Who_returns_while_the_sound_changes_hears_what_belongs_there()
    {
        // Back from a fight before its music has come.
        audio.PlayBGM("bgm_low");
        Hold("bgm_high");
        audio.PlayBGMWithFade("bgm_high", .2f);
        Hear(.3);
        audio.PlayBGM("bgm_low");
        Arrive("bgm_high");
        var heard = Hear(.3);
        Near(1, heard("bgm_low"));
        Near(0, heard("bgm_high"));

        // Back on a page whose ambience is still fading away.
        audio.PlayAMBWithFade("amb_hum", 0);
        audio.PlayAMBWithFade("", 1);
        Hear(.3);
        // The key is the one still fading out, so it has to be brought back up rather than taken
        // as already playing.
        audio.PlayAMBWithFade("amb_hum", .4f);
        Near(1, Hear(1.5)("amb_hum"));
    }

    [Fact]
    public void Music_ducks_behind_whoever_wants_it_lowest_also_in_a_paused_game()
    {
        audio.PlayBGM("bgm_low");
        Time.Scale = 0;
        audio.PushBGMDuck("page", -20, .5f);
        audio.PushBGMDuck("boost", 6, .5f);
        // Decibels turn into a factor of 10^(dB/20): -20 gives 0.1 and -6.0206 gives 0.5. The
        // lowest request rules, and the fade runs although game time stands still.
        Near(.1, Hear(.8)("bgm_low"));
        audio.PushBGMDuck("film", -6.0206f, 0);
        Near(.1, Hear(.2)("bgm_low"));
        audio.PopBGMDuck("page", 0);
        Near(.5, Hear(.2)("bgm_low"));
        audio.PopBGMDuck("film", 0);
        // The boost of 6 dB alone remains, yet the music is not raised above its own level.
        Near(1, Hear(.2)("bgm_low"));

        audio.SetBGMVolume(-75);
        // -75 and -10 would make -85, so the mixer is given its lower limit instead.
        audio.PushBGMDuck("page", -10, 0);
        Assert.True(Runtime.Mixer.TryGet(AudioManager.BGM_VOLUME, out float volume));
        Assert.Equal(AudioManager.MIN_MIXER_VOLUME, volume);
    }

    [Fact]
    public void Muffled_music_keeps_its_bass_alone()
    {
        // A source of its own on the BGM group, because the manager's music is the high piece and
        // both must pass the same filter at once.
        AudioSource bass = new(Runtime.Mixer, Runtime.Mixer.FindGroup("BGM")) { Clip = GameAsset.GetAudioAsync("bgm_low").Result, Loop = true };
        bass.Play();
        audio.PlayBGM("bgm_high");
        audio.DoMuffleBGM(.3f);
        var muffled = Hear(.6);
        Near(0, muffled("bgm_high"));
        Assert.True(muffled("bgm_low") > .8);
        audio.DoCrystalBGM(.3f);
        Near(1, Hear(.6)("bgm_high"));
    }

    [Fact]
    public void Muting_silences_a_group_and_stopped_music_stays_stopped()
    {
        audio.PlayBGM("bgm_low", .5f);
        audio.PlayAMB("amb_hum");
        audio.MuteBGM();
        var heard = Hear(.2);
        Near(0, heard("bgm_low"));
        Near(1, heard("amb_hum"));
        audio.UnmuteBGM();
        // Unmuting brings the music to its full level, not back to the 0.5 it was started with.
        Near(1, Hear(.2)("bgm_low"));
        audio.StopBGM();
        audio.UnmuteBGM();
        Near(0, Hear(.2)("bgm_low"));
    }

    [Theory]
    [InlineData(AudioSFXChannel.Generic, 12)]
    [InlineData(AudioSFXChannel.UI, 4)]
    [InlineData(AudioSFXChannel.Player, 6)]
    [InlineData(AudioSFXChannel.Combat, 6)]
    public void A_frame_takes_so_many_effects_of_a_channel_and_each_once(AudioSFXChannel channel, int most)
    {
        int accepted = 0;
        for (int i = 0; i < 20; i++)
        {
            // No frame passes in this loop, so all calls share one budget. A key is refused the
            // second time whether or not it was accepted the first.
            if (audio.TryConsumeSFXBudget("key" + i, channel)) accepted++;
            Assert.False(audio.TryConsumeSFXBudget("key" + i, channel));
        }
        Assert.Equal(most, accepted);
        Assert.Equal(most < 12, audio.TryConsumeSFXBudget("another", AudioSFXChannel.Generic));
    }

    [Fact]
    public void A_hundred_hits_a_second_are_heard_as_one_at_a_time()
    {
        int heard = 0;
        // 0.075 s round up to 8 frames of 0.01 s: frames 0, 8, 16 and so on to 96 make 13.
        for (int frame = 0; frame < 100; frame++)
        {
            Frames(1, .01f);
            if (audio.TryConsumeSFXBudget("sfx_hit", AudioSFXChannel.Combat)) heard++;
        }
        // One each 0.075 s, on whole frames.
        Assert.Equal(13, heard);
    }

    [Fact]
    public void Effects_play_at_their_volume_and_break_and_loop_as_told()
    {
        // A volume above 1 is held to 1.
        audio.PlaySFX("sfx_hit", 1.7f);
        Near(1, Hear(.15)("sfx_hit"));
        audio.PlaySFXLoop("sfx_other", .5f);
        Near(.5, Hear(2)("sfx_other"));
        audio.StopSFXLoop("sfx_other");
        audio.PlaySFXWithBreak("sfx_hit");
        Hear(.1);
        // A sound played with break cuts off the one before it.
        audio.PlaySFXWithBreak("sfx_other");
        var heard = Hear(.1);
        Near(0, heard("sfx_hit"));
        Near(1, heard("sfx_other"));
        TakeLog();
        audio.PlaySFX("sfx_nothing");
        Assert.Equal(["No SFX Data Found By Key: sfx_nothing"], TakeLog());
    }
}
