using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tavrin.Engine.Desktop;

/// <summary>
/// Sends the mixer's sound to the device. Without one the game stays silent and runs the same. The device fetches 10 ms
/// at a time and keeps three of them ahead; Raylib has no switch for that.
/// </summary>
public static unsafe partial class SoundOutput
{
    static AudioStream stream;

    internal static void Open()
    {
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
        if (!SoundMixer.IsHeard) return;
        SoundMixer.IsHeard = false;
        Raylib.StopAudioStream(stream);
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames) => SoundMixer.Mix(new Span<float>(buffer, (int)frames * 2));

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
