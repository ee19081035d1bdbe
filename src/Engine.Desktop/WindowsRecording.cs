/*
 * Records 16-bit mono sound through winmm into a ring of unmanaged buffers. Start opens the
 * device, queues the buffers and begins recording; Open gives null if any of that fails. Read
 * waits until the current buffer is full, copies from it and queues it again once it is used up,
 * so that it follows the order in which Windows fills them. Dispose takes the device down before
 * it frees the memory.
 */
using System.Runtime.InteropServices;

namespace Tavrin.Engine.Desktop;

/// <summary>Records from the microphone that is chosen in Windows.</summary>
public sealed unsafe partial class WindowsRecording : IRecording
{
    /// <summary>
    /// A buffer holds a hundredth of a second, so the reader can lag by some 80 ms before Windows
    /// has nowhere left to write.
    /// </summary>
    const int BufferCount = 8, BufferSamples = SoundMixer.Rate / 100;
    const uint ChosenDevice = uint.MaxValue, TellsByEvent = 0x50000, IsFull = 1;

    /// <summary>Samples come a hundred times a second, so a device that is silent for so long is gone.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(1);

    readonly AutoResetEvent filled = new(false);
    /// <summary>Windows fills them in turn, and keeps their addresses.</summary>
    readonly Buffer* buffers = (Buffer*)NativeMemory.AllocZeroed(BufferCount, (nuint)sizeof(Buffer));
    readonly short* sound = (short*)NativeMemory.AllocZeroed(BufferCount * BufferSamples, sizeof(short));
    nint device;
    /// <summary>
    /// The buffer being read, and how many of its samples earlier copies have taken.
    /// </summary>
    int current, taken;

    public static Microphone Default { get; } = new("default", Open);

    public bool Read(Span<short> samples)
    {
        while (!samples.IsEmpty)
        {
            var buffer = buffers + current;
            // The flag decides, not the event: one signal can stand for several buffers, and a
            // buffer may be full before anyone waits.
            while ((buffer->Flags & IsFull) == 0)
                if (!filled.WaitOne(patience)) return false;
            var rest = new ReadOnlySpan<short>((short*)buffer->Data, (int)buffer->Recorded / sizeof(short))[taken..];
            var count = Math.Min(rest.Length, samples.Length);
            rest[..count].CopyTo(samples);
            samples = samples[count..];
            taken += count;
            // Samples are left over, so the span is full and the buffer stays current. If buffers
            // held 480, a first read of 300 would leave taken at 300; the next would take 180,
            // queue the buffer again and get 120 from the following one.
            if (count < rest.Length) continue;
            if (waveInAddBuffer(device, buffer, sizeof(Buffer)) != 0) return false;
            (current, taken) = ((current + 1) % BufferCount, 0);
        }
        return true;
    }

    public void Dispose()
    {
        if (device != 0)
        {
            // Makes Windows give back the buffers that it still holds; until then they can't be
            // unprepared, nor the device closed.
            _ = waveInReset(device);
            for (var i = 0; i < BufferCount; i++) _ = waveInUnprepareHeader(device, buffers + i, sizeof(Buffer));
            _ = waveInClose(device);
        }
        NativeMemory.Free(buffers);
        NativeMemory.Free(sound);
        filled.Dispose();
    }

    static WindowsRecording? Open()
    {
        var recording = new WindowsRecording();
        if (recording.Start()) return recording;
        recording.Dispose();
        return null;
    }

    bool Start()
    {
        var format = new Format(Kind: 1, Channels: 1, SoundMixer.Rate, SoundMixer.Rate * sizeof(short), FrameBytes: sizeof(short), Bits: 16, More: 0);
        if (waveInOpen(out device, ChosenDevice, format, filled.SafeWaitHandle.DangerousGetHandle(), 0, TellsByEvent) != 0)
        {
            // Tells Dispose that there is no device to take down.
            device = 0;
            return false;
        }
        for (var i = 0; i < BufferCount; i++)
        {
            buffers[i] = new Buffer((nint)(sound + i * BufferSamples), BufferSamples * sizeof(short));
            if (waveInPrepareHeader(device, buffers + i, sizeof(Buffer)) != 0 || waveInAddBuffer(device, buffers + i, sizeof(Buffer)) != 0) return false;
        }
        return waveInStart(device) == 0;
    }

    [LibraryImport("winmm")]
    private static partial int waveInOpen(out nint device, uint which, in Format format, nint filled, nint unused, uint flags);

    [LibraryImport("winmm")]
    private static partial int waveInPrepareHeader(nint device, Buffer* buffer, int size);

    [LibraryImport("winmm")]
    private static partial int waveInUnprepareHeader(nint device, Buffer* buffer, int size);

    [LibraryImport("winmm")]
    private static partial int waveInAddBuffer(nint device, Buffer* buffer, int size);

    [LibraryImport("winmm")]
    private static partial int waveInStart(nint device);

    [LibraryImport("winmm")]
    private static partial int waveInReset(nint device);

    [LibraryImport("winmm")]
    private static partial int waveInClose(nint device);

    readonly record struct Format(ushort Kind, ushort Channels, int Rate, int BytesPerSecond, ushort FrameBytes, ushort Bits, ushort More);

    /// <summary>Lengths in bytes.</summary>
    readonly record struct Buffer(nint Data, uint Length, uint Recorded = 0, nint User = 0, uint Flags = 0, uint Loops = 0, nint Next = 0, nint Reserved = 0);
}
