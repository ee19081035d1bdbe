/*
 * Mixes the streams on a thread of its own, a hundredth of a second at a time, and adds each piece
 * to the end of the file. The constructor starts that thread, and Dispose waits for it to finish
 * before closing the file it writes to. Streams may be added and removed meanwhile.
 */
using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Tavrin.Engine;

/// <summary>Plays streams into a WAV file in real time, silence too. The file is whole at every moment.</summary>
public sealed class WavSpeaker : IDisposable
{
    const int SamplesAtOnce = SoundMixer.Rate / 100;
    /// <summary>The format counts bytes in 32 bits; this is some six hours.</summary>
    const int MostSamples = 1_000_000_000;

    readonly SafeFileHandle file;
    readonly Thread player;
    volatile bool isDisposed;

    public WavSpeaker(string path)
    {
        file = File.OpenHandle(path, FileMode.Create, FileAccess.Write);
        player = new Thread(() => Guard.Run(Play)) { IsBackground = true, Name = "Speaker file" };
        player.Start();
    }

    public StreamMixer Streams { get; } = new();

    public void Dispose()
    {
        isDisposed = true;
        player.Join();
        file.Dispose();
    }

    void Play()
    {
        var pace = new SamplePace();
        var stereo = new float[SamplesAtOnce * 2];
        var mono = new short[SamplesAtOnce];
        for (var written = 0; !isDisposed && written < MostSamples; written += SamplesAtOnce)
        {
            Array.Clear(stereo);
            Streams.AddTo(stereo);
            // The left ear is enough, as streams add the same to both. Clamping keeps loud sums
            // within the range of a short.
            for (var i = 0; i < mono.Length; i++) mono[i] = (short)(Math.Clamp(stereo[i * 2], -1, 1) * short.MaxValue);
            RandomAccess.Write(file, MemoryMarshal.AsBytes(mono.AsSpan()), WavFile.HeaderBytes + written * sizeof(short));
            // Comes after the samples, so that the header never counts any that aren't written
            // yet.
            RandomAccess.Write(file, WavFile.Header(written + SamplesAtOnce), 0);
            pace.WaitFor(SamplesAtOnce);
        }
    }
}
