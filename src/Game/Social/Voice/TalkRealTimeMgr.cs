using Tavrin.App;
using Tavrin.Character;

namespace Tavrin.Social;

// Shell: carries no voice.
/// <summary>Voice chat with the team and the round.</summary>
public sealed class TalkRealTimeMgr : MonoSingleton<TalkRealTimeMgr>
{
    /// <summary>What the player chose last, from 0 to 100; null before he did. It holds for every room joined later.</summary>
    public int? MicrouphoneVolume { get; private set; }
    /// <inheritdoc cref="MicrouphoneVolume"/>
    public int? VoiceVolume { get; private set; }

    public void Init() { }

    public void LeaveAllRoom() { }

    /// <summary>Whether a player is in the voice room of the local team.</summary>
    // Shell: no room is ever joined, so the team itself answers. The kill feed takes its colours from this.
    public bool CheckPlayerInTeam(uint netId) => CharacterManager.GetLocalTeamModel()?.InTeam(netId) == true;

    public void SetMicrouphoneVolume(int volume) => MicrouphoneVolume = volume;

    public void SetVoiceVolume(int volume) => VoiceVolume = volume;
}
