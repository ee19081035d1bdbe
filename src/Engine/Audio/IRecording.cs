namespace Tavrin.Engine;

/// <summary>A microphone for as long as it is open. It belongs to one thread.</summary>
public interface IRecording : IDisposable
{
    /// <summary>Waits until it has filled the buffer: mono, at the mixer's rate. False when the device is gone.</summary>
    bool Read(Span<short> samples);
}
