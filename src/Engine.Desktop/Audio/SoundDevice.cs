using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using HammerHatch.Engine.Audio;
using SDL;
using static SDL.SDL3;

namespace HammerHatch.Engine.Desktop.Audio;

/// <summary>
/// The machine's loudspeakers: asks a mixer for samples from the audio thread, and follows the player to another device. A machine without
/// one is no fault: the game goes on, and <see cref="Mixer.AdvanceSilently"/> lets its sounds pass.
/// </summary>
public sealed unsafe partial class SoundDevice : IDisposable
{
    /// <summary>Numbers that are mixed at a time, two for each moment.</summary>
    private const int BlockLength = 512;

    private GCHandle mixer; // not readonly: only a copy would then know that it is freed
    private SDL_AudioStream* stream;
    private bool paused;

    /// <param name="log">Told once when nothing will be heard.</param>
    public SoundDevice(Mixer mixer, Action<string> log)
    {
        KeepDriverQuiet();
        this.mixer = GCHandle.Alloc(mixer);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.Rate };
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, GCHandle.ToIntPtr(this.mixer));
        if (IsReady) SDL_ResumeAudioStreamDevice(stream);
        else log("No sound device was found: the game plays without sound.");
    }

    /// <summary>Whether there is anything to be heard.</summary>
    public bool IsReady => stream != null;

    /// <summary>Holds all sound where it is, for a game that stands still.</summary>
    public bool IsPaused
    {
        get => paused;
        set
        {
            if (paused == value) return;
            paused = value;
            if (!IsReady) return;
            if (value) SDL_PauseAudioStreamDevice(stream);
            else SDL_ResumeAudioStreamDevice(stream);
        }
    }

    public void Dispose()
    {
        if (!mixer.IsAllocated) return;
        if (IsReady) SDL_DestroyAudioStream(stream);
        stream = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        mixer.Free();
    }

    /// <param name="missing">Bytes that the device will soon want.</param>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint mixer, SDL_AudioStream* stream, int missing, int all)
    {
        float* block = stackalloc float[BlockLength];
        for (; missing > 0; missing -= BlockLength * sizeof(float))
        {
            var output = new Span<float>(block, BlockLength);
            try { ((Mixer)GCHandle.FromIntPtr(mixer).Target!).Mix(output); }
            catch (Exception) { output.Clear(); } // an exception that left this method would end the process
            SDL_PutAudioStreamData(stream, (nint)block, BlockLength * sizeof(float));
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
