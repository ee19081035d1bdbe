using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.View;

namespace Tavrin.Social;

// The microphone, and both volumes.
public sealed partial class TalkRealTimeMgr
{
    const int VoiceErrorText = 303;

    /// <summary>What the player chose last, from 0 to 100; null before he did. It holds for every room joined later.</summary>
    public int? MicrophoneVolume { get; private set; }
    /// <inheritdoc cref="MicrophoneVolume"/>
    public int? VoiceVolume { get; private set; }

    static int? DefaultVolume => Configs.AudioSetting.TryGetValue(AudioConst.Voicehorn, out var row) ? (int)row.MaxVolume : null;

    /// <summary>Whether he is in the room that a choice talks to.</summary>
    public bool IsRoomOpenFor(TalkType type) => type switch
    {
        TalkType.ALL_TALK or TalkType.ALL_DOWN_TALK => m_RoundState == VoiceRoomState.Joined,
        TalkType.TEAM_TALK or TalkType.TEAM_DOWN_TALK => m_TeamState == VoiceRoomState.Joined,
        _ => true,
    };

    public bool SpeakToRound() => SpeakTo(m_RoundUID, m_RoundState, CannotTalkToAllText);

    public bool SpeakToTeam() => SpeakTo(m_TeamUID, m_TeamState, CannotTalkToTeamText);

    /// <summary>The player's own speaking mark follows.</summary>
    public void SetMicrouphoneMute(bool mute)
    {
        if (Voice is not { } voice) return;
        voice.IsMicrophoneMute = mute;
        if (CharacterManager.GetOwnNetId() is not 0 and var netId) EventCenter.fire(Events.CLIENT_TEAM_NUMBER_SPEAK, netId, !mute);
    }

    /// <summary>Whether the microphone is muted.</summary>
    public bool GetMicrouphoneType() => Voice is { IsMicrophoneMute: true };

    public void SetMicrouphoneVolume(int volume)
    {
        MicrophoneVolume = volume;
        SetDefaultMicrouphoneVolume();
    }

    public void SetVoiceVolume(int volume)
    {
        VoiceVolume = volume;
        SetDefaultVoiceVolume();
    }

    /// <summary>Applies the player's volume; the table's only while he has chosen none.</summary>
    public void SetDefaultMicrouphoneVolume()
    {
        if (Voice is { } voice && (MicrophoneVolume ?? DefaultVolume) is { } volume) voice.SetMicrophoneVolume((uint)Math.Max(volume, 0));
    }

    /// <inheritdoc cref="SetDefaultMicrouphoneVolume"/>
    public void SetDefaultVoiceVolume()
    {
        if (Voice is { } voice && (VoiceVolume ?? DefaultVolume) is { } volume) voice.SetSpeakerVolume((uint)Math.Max(volume, 0));
    }

    /// <summary>A refusal mutes him: he is not to believe that he is heard, and words for the team are not to go to the room before.</summary>
    bool SpeakTo(string roomId, VoiceRoomState state, int noRoomText)
    {
        if (Voice is not { } voice) return false;
        if (state == VoiceRoomState.Joined)
        {
            var answer = voice.SpeakToRoom(roomId);
            if (answer == EVoiceError.None) return true;
            TalkSubModel.Announce(VoiceErrorText, $"{(int)answer}");
        }
        else
        {
            // Once he is in the room, he talks as he has chosen.
            TalkSubModel.Announce(noRoomText);
            JoinLostRooms();
        }
        Mute();
        return false;
    }
}
