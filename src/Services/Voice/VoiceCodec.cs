using Concentus;
using Concentus.Enums;
using Tavrin.Engine;

namespace Tavrin.Services.Voice;

/// <summary>Speech travels as Opus: mono, in frames of 20 ms.</summary>
static class VoiceCodec
{
    public const int FrameSamples = SoundMixer.Rate / 50;
    const int BitsPerSecond = 24_000, Complexity = 5;

    static int isWarm;

    // Packets come from other players, and managed code cannot be made to overrun a buffer.
    static VoiceCodec() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    public static IOpusEncoder NewEncoder()
    {
        var encoder = OpusCodecFactory.CreateEncoder(SoundMixer.Rate, 1, OpusApplication.OPUS_APPLICATION_VOIP);
        encoder.Bitrate = BitsPerSecond;
        encoder.Complexity = Complexity;
        return encoder;
    }

    public static IOpusDecoder NewDecoder() => OpusCodecFactory.CreateDecoder(SoundMixer.Rate, 1);

    /// <summary>Has the codec compiled in the background, once. Otherwise the first word would wait for that.</summary>
    public static void WarmUp()
    {
        if (Interlocked.Exchange(ref isWarm, 1) == 0) new Thread(Hum) { IsBackground = true, Name = "Voice warm-up" }.Start();
    }

    static void Hum()
    {
        const int frames = 10, period = 240;
        using var encoder = NewEncoder();
        using var decoder = NewDecoder();
        short[] hum = [.. Enumerable.Range(0, FrameSamples).Select(static i => (short)((i % period - period / 2) * 50))];
        var packet = new byte[VoicePacket.MostSoundBytes];
        for (var i = 0; i < frames; i++)
            decoder.Decode(packet.AsSpan(0, encoder.Encode(hum, FrameSamples, packet, packet.Length)), new short[FrameSamples], FrameSamples);
    }
}
