using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using HammerHatch.Engine.Audio;
using Raylib_cs;

namespace HammerHatch.Engine.Desktop.Audio;

/// <summary>
/// The machine's loudspeakers: asks a mixer for samples from the audio thread. A machine without them is no fault: the
/// game goes on, and <see cref="Mixer.AdvanceSilently"/> lets its sounds pass. One device at a time.
/// </summary>
public sealed unsafe partial class SoundDevice : IDisposable
{
    /// <summary>How loud the library plays a stream that is panned to the middle (measured); it is made good, so that the mix is heard as it is.</summary>
    private const float LevelInTheMiddle = .6875f;

    // The library calls back without a word about whom, so the mixer is known to all.
    private static Mixer? playing;

    private readonly AudioStream stream;
    private bool paused;

    /// <param name="log">Told once when nothing will be heard.</param>
    public SoundDevice(Mixer mixer, Action<string> log)
    {
        if (playing != null) throw new InvalidOperationException("a sound device is open already: dispose it first");
        KeepDriverQuiet();
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);        // what it warns of here is said below, in the game's own words
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        IsReady = Raylib.IsAudioDeviceReady();
        if (!IsReady)
        {
            log("No sound device was found: the game plays without sound.");
            return;
        }
        playing = mixer;
        stream = Raylib.LoadAudioStream(Mixer.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.SetAudioStreamVolume(stream, 1 / LevelInTheMiddle);
        Raylib.PlayAudioStream(stream);
    }

    /// <summary>Whether there is anything to be heard.</summary>
    public bool IsReady { get; private set; }

    /// <summary>Holds all sound where it is, for a game that stands still.</summary>
    public bool IsPaused
    {
        get => paused;
        set
        {
            if (paused == value) return;
            paused = value;
            if (!IsReady) return;
            if (value) Raylib.PauseAudioStream(stream);
            else Raylib.ResumeAudioStream(stream);
        }
    }

    public void Dispose()
    {
        if (!IsReady) return;
        IsReady = false;
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
        playing = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint frames)
    {
        var output = new Span<float>(buffer, (int)frames * 2);
        try
        {
            if (playing is { } mixer) mixer.Mix(output);
            else output.Clear();
        }
        catch (Exception)
        {
            output.Clear();                                  // an exception that left this method would end the process
        }
    }

    /// <summary>On Linux the driver library writes dozens of lines to standard error when there is no device.</summary>
    private static void KeepDriverQuiet()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { SetDriverErrorHandler(&IgnoreDriverError); }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException) { }
    }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int SetDriverErrorHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void IgnoreDriverError(byte* file, int line, byte* function, int code, byte* format) { }
}
