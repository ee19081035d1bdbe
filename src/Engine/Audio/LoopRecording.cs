namespace Tavrin.Engine;

/// <summary>A microphone before which one sound is played again and again.</summary>
public sealed class LoopRecording(short[] sound) : IRecording
{
    readonly SamplePace pace = new();
    int next;

    public bool Read(Span<short> samples)
    {
        pace.WaitFor(samples.Length);
        foreach (ref var sample in samples)
        {
            sample = sound[next];
            next = (next + 1) % sound.Length;
        }
        return true;
    }

    public void Dispose() { }
}
