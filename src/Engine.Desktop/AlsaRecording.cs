/*
 * Records 16-bit mono sound from ALSA's default device. Open loads the library, then opens and
 * sets up the device, and gives null where a step fails. Read fills the caller's samples through
 * the handle, which the instance owns until Dispose.
 */
using System.Runtime.InteropServices;

namespace Tavrin.Engine.Desktop;

/// <summary>Records from the system's microphone.</summary>
public sealed unsafe partial class AlsaRecording : IRecording
{
    const string Library = "libasound.so.2", DeviceName = "default";
    /// <summary>
    /// ALSA's own numbers for SND_PCM_STREAM_CAPTURE, SND_PCM_FORMAT_S16_LE and
    /// SND_PCM_ACCESS_RW_INTERLEAVED.
    /// </summary>
    const int CaptureStream = 1, Signed16LittleEndian = 2, ReadInterleaved = 3;
    const uint BufferMicroseconds = 80_000;

    readonly nint pcm;

    AlsaRecording(nint pcm) => this.pcm = pcm;

    public static Microphone Default { get; } = new(DeviceName, Open);

    /// <summary>
    /// Returns true only when all samples are filled, and false once an error cannot be recovered
    /// from. Mode 0 opened the device as blocking, so this waits for sound.
    /// </summary>
    public bool Read(Span<short> samples)
    {
        while (!samples.IsEmpty)
        {
            nint count;
            fixed (short* buffer = samples) count = ReadFrames(pcm, buffer, (nuint)samples.Length);
            // With one channel a frame is one sample, so the count cuts the span directly. A
            // negative count is an error code; after a recovery the loop reads on where it was.
            if (count >= 0) samples = samples[(int)count..];
            else if (Recover(pcm, (int)count, silent: 1) < 0) return false;
        }
        return true;
    }

    /// <summary>
    /// Closing frees the handle, so no Read may follow.
    /// </summary>
    public void Dispose() => Close(pcm);

    static AlsaRecording? Open()
    {
        // Tried first, so that a system without the library gives null instead of an exception
        // from the first call.
        if (!NativeLibrary.TryLoad(Library, out _) || OpenDevice(out var pcm, DeviceName, CaptureStream, mode: 0) < 0) return null;
        if (SetParams(pcm, Signed16LittleEndian, ReadInterleaved, channels: 1, SoundMixer.Rate, resamples: 1, BufferMicroseconds) >= 0) return new(pcm);
        // No instance owns the handle yet, so it is closed here.
        Close(pcm);
        return null;
    }

    [LibraryImport(Library, EntryPoint = "snd_pcm_open", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int OpenDevice(out nint pcm, string name, int stream, int mode);

    [LibraryImport(Library, EntryPoint = "snd_pcm_set_params")]
    private static partial int SetParams(nint pcm, int format, int access, uint channels, uint rate, int resamples, uint microseconds);

    [LibraryImport(Library, EntryPoint = "snd_pcm_readi")]
    private static partial nint ReadFrames(nint pcm, short* buffer, nuint frames);

    [LibraryImport(Library, EntryPoint = "snd_pcm_recover")]
    private static partial int Recover(nint pcm, int error, int silent);

    [LibraryImport(Library, EntryPoint = "snd_pcm_close")]
    private static partial void Close(nint pcm);
}
