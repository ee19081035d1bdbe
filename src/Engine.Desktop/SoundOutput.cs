using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tavrin.Engine.Desktop;

/// <summary>
/// Sends the mixer's sound to the device. Without one the game is silent until there is one, as when headphones are
/// plugged in, and runs the same. The device fetches 10 ms at a time and keeps three of them ahead; Raylib has no switch
/// for that.
/// </summary>
public static unsafe partial class SoundOutput
{
    /// <summary>Milliseconds between two looks for a device, which take some 10 ms of another thread.</summary>
    const int LookPause = 4000;

    static AudioStream stream;
    static long nextLook, lastFill;
    static Task looking = Task.CompletedTask;

    /// <summary>Call it once a frame. A device that fetches nothing any more has gone.</summary>
    internal static void Watch()
    {
        var now = Environment.TickCount64;
        if (now < nextLook || !looking.IsCompleted) return;
        nextLook = now + LookPause;
        if (SoundMixer.IsHeard ? now - Volatile.Read(ref lastFill) < LookPause : !MayFindDevice()) return;
        looking = Task.Run(static () =>
        {
            CloseDevice();
            Open();
        });
    }

    internal static void Open()
    {
        nextLook = lastFill = Environment.TickCount64 + LookPause;
        SilenceAlsa();
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady()) return;
        AudioClip.Decoder = Decode;
        stream = Raylib.LoadAudioStream(SoundMixer.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        SoundMixer.IsHeard = true;
        Raylib.PlayAudioStream(stream);
    }

    internal static void Close()
    {
        looking.Wait();
        CloseDevice();
    }

    /// <summary>Whether the machine has a sound card or a sound server by now, or somebody has named one. On Linux, each look without any would cost memory and a file handle for good.</summary>
    static bool MayFindDevice() =>
        !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd")
        || Environment.GetEnvironmentVariable("PULSE_SERVER") != null || Environment.GetEnvironmentVariable("ALSA_CONFIG_PATH") != null
        || File.Exists(Path.Combine(Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "/", "pulse", "native"));

    static void CloseDevice()
    {
        if (!SoundMixer.IsHeard) return;
        SoundMixer.IsHeard = false;
        Raylib.StopAudioStream(stream);
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames)
    {
        Volatile.Write(ref lastFill, Environment.TickCount64);
        SoundMixer.Mix(new Span<float>(buffer, (int)frames * 2));
    }

    /// <summary>Ogg to 16-bit samples. Runs on any thread and needs no device.</summary>
    public static short[]? Decode(ReadOnlyMemory<byte> encoded)
    {
        Wave wave;
        fixed (byte* data = encoded.Span)
        fixed (byte* kind = ".ogg"u8) wave = Raylib.LoadWaveFromMemory((sbyte*)kind, data, encoded.Length);
        if (wave.Data == null) return null;
        if (wave.SampleSize != 16) Raylib.WaveFormat(ref wave, (int)wave.SampleRate, 16, (int)wave.Channels);
        var samples = new Span<short>(wave.Data, (int)(wave.SampleCount * wave.Channels)).ToArray();
        Raylib.UnloadWave(wave);
        return samples;
    }

    /// <summary>The sound library would write dozens of lines where there is no device.</summary>
    static void SilenceAlsa()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            SetErrorHandler((nint)(delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void>)&Ignore);
        }
        catch (DllNotFoundException)
        {
            // No sound library, so no lines from it.
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(nint file, int line, nint function, int error, nint format) { }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int SetErrorHandler(nint handler);
}
