using Tavrin.Engine;

namespace Tavrin.Services.Voice;

/// <summary>Holds the microphone open from its making until <see cref="Stop"/>, and encodes what is said, on a thread of its own.</summary>
sealed class VoiceRecorder
{
    /// <summary>A frame whose samples all stay below this (−40 dB) is silence.</summary>
    const int QuietestSpeech = 330;
    /// <summary>So many silent frames are still sent, or the ends of words would be cut.</summary>
    const int TrailingFrames = 15;

    readonly Thread thread;
    volatile bool isStopped;

    /// <param name="before">It lets go of the device first.</param>
    /// <param name="volume">Asked for each frame; 1 leaves it as it is.</param>
    /// <param name="failed">There is no microphone, or no longer.</param>
    public VoiceRecorder(Microphone? microphone, VoiceRecorder? before, Func<float> volume, Action<byte[]> send, Action failed)
    {
        var earlier = before?.thread;
        thread = new Thread(() => Guard.Run(() =>
        {
            earlier?.Join();
            if (isStopped) return;
            using var recording = microphone?.Open();
            if (recording != null) Record(recording, volume, send);
            if (!isStopped) failed();
        }));
        thread.IsBackground = true;
        thread.Name = "Microphone";
        thread.Start();
    }

    public void Stop() => isStopped = true;

    /// <summary>Gives the loudest sample.</summary>
    static int Amplify(Span<short> frame, float volume)
    {
        var peak = 0;
        foreach (ref var sample in frame)
        {
            sample = (short)Math.Clamp(sample * volume, -short.MaxValue, short.MaxValue);
            peak = Math.Max(peak, Math.Abs(sample));
        }
        return peak;
    }

    void Record(IRecording recording, Func<float> volume, Action<byte[]> send)
    {
        using var encoder = VoiceCodec.NewEncoder();
        var frame = new short[VoiceCodec.FrameSamples];
        var packet = new byte[VoicePacket.MostSoundBytes];
        var framesToSend = 0;
        while (recording.Read(frame) && !isStopped)
        {
            if (Amplify(frame, volume()) >= QuietestSpeech) framesToSend = TrailingFrames + 1;
            if (framesToSend == 0) continue;
            framesToSend--;
            send(packet[..encoder.Encode(frame, frame.Length, packet, packet.Length)]);
        }
    }
}
