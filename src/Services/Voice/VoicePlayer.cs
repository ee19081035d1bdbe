using Concentus;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Services.Voice;

/// <summary>
/// Decides whom the player hears, and gives each of them a stream in the mixer. Any thread may call it: speech does not
/// wait for the game's frames.
/// </summary>
/// <param name="onSpeaking">Somebody begins or stops speaking: room, user, and which of both.</param>
sealed class VoicePlayer(StreamMixer output, Action<string, string, bool> onSpeaking)
{
    /// <summary>Who sends nothing for so long has stopped speaking.</summary>
    const int PauseMilliseconds = 400;

    readonly Lock gate = new();
    /// <summary>Of each room that is heard; null for everybody.</summary>
    readonly Dictionary<string, string[]?> whiteLists = [];
    readonly HashSet<string> silenced = [];
    readonly Dictionary<string, Speaker> speakers = [];
    readonly short[] frame = new short[VoiceCodec.FrameSamples];

    /// <summary>A room is heard from its first list on.</summary>
    public void SetWhiteList(string room, string users)
    {
        lock (gate) whiteLists[room] = users == IVoice.Everybody ? null : users.Split(IVoice.WhiteListSeparator);
    }

    public void Forget(string room)
    {
        lock (gate) whiteLists.Remove(room);
    }

    public void Silence(string user, bool isSilenced)
    {
        lock (gate)
        {
            if (isSilenced) silenced.Add(user);
            else silenced.Remove(user);
        }
    }

    public void SilenceNobody()
    {
        lock (gate) silenced.Clear();
    }

    public void Play(VoicePacket packet)
    {
        lock (gate)
        {
            if (!whiteLists.TryGetValue(packet.Room, out var heard) || heard?.Contains(packet.User) == false || silenced.Contains(packet.User)) return;
            var speaker = speakers.GetValueOrDefault(packet.User) ?? Begin(packet.Room, packet.User);
            speaker.Pause.Change(PauseMilliseconds, Timeout.Infinite);
            try
            {
                speaker.Stream.Write(frame.AsSpan(0, speaker.Decoder.Decode(packet.Sound.Span, frame, frame.Length)));
            }
            catch (Exception)
            {
                // Another player made these bytes, and the decoder has many ways to refuse them.
                speaker.Decoder.ResetState();
            }
        }
    }

    Speaker Begin(string room, string user)
    {
        var speaker = speakers[user] = new Speaker(VoiceCodec.NewDecoder(), new SoundStream(), new Timer(_ => End(room, user)));
        output.Add(speaker.Stream);
        onSpeaking(room, user, true);
        return speaker;
    }

    void End(string room, string user)
    {
        lock (gate)
        {
            if (!speakers.Remove(user, out var speaker)) return;
            output.Remove(speaker.Stream);
            speaker.Pause.Dispose();
            speaker.Decoder.Dispose();
            onSpeaking(room, user, false);
        }
    }

    sealed record Speaker(IOpusDecoder Decoder, SoundStream Stream, Timer Pause);
}
