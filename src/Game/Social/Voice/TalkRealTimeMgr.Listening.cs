using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Social;

// Who is heard.
public sealed partial class TalkRealTimeMgr
{
    public void SetSpeakerMute(bool mute) => Voice?.SetSpeakerMute(mute);

    /// <summary>The round's room plays the team, and the others who are near.</summary>
    public void RefreshRoundBeReal()
    {
        m_RoundIsRealBoo = true;
        _UpdateWhiteUserList();
    }

    /// <summary>The round's room plays the team alone.</summary>
    public void RefreshRoundBeFakeTeam()
    {
        m_RoundIsRealBoo = false;
        _UpdateWhiteUserList();
    }

    /// <summary>Hears or silences one team mate. False when this client does not know his character.</summary>
    public bool SetListenOtherVoice(int slot, bool on)
    {
        if (Voice is not { } voice) return false;
        var mate = m_TeamInfoDic.TryGetValue(slot, out var member) ? CharacterManager.GetCharacterClient(member.NetId) : null;
        if (mate != null && voice.SetListenOtherVoice(mate.CharData.playerUID, on) == EVoiceError.None) return true;
        EngineLog.Warning($"Voice: the team mate in slot {slot} cannot be switched.");
        return false;
    }

    /// <summary>The player's team, by slot.</summary>
    public Dictionary<int, TeamData> GetTeamDataDic() => m_TeamInfoDic;

    public void ClearTeamData() => m_TeamInfoDic.Clear();

    /// <summary>
    /// Whether somebody is in the player's team. The kill feed's colours and the footstep hints hang on it, so the battle's
    /// own team answers: it is right without a voice room too.
    /// </summary>
    public bool CheckPlayerInTeam(uint netId) => CharacterManager.GetLocalTeamModel()?.InTeam(netId) == true;

    void _UpdateTeamData(TeamData[] members)
    {
        m_TeamInfoDic.Clear();
        foreach (var member in members)
        {
            if (member == null) Log.logError("组队传出数据为空");
            else m_TeamInfoDic[member.Num] = member;
        }
        _UpdateWhiteUserList();
        EventCenter.fire(Events.CLIENT_TEAM_NUMBER_CHANGE_EVENT);
    }

    void _UpdateListener(List<string> nearPlayers)
    {
        m_RoundListenerList = nearPlayers;
        _UpdateWhiteUserList();
    }

    /// <param name="isNewRoom">It has no list yet, whatever the last one had.</param>
    void _UpdateWhiteUserList(bool isNewRoom = false)
    {
        if (m_RoundState != VoiceRoomState.Joined) return;
        var list = MakeWhiteList();
        if ((list == m_SaveNameList && !isNewRoom) || Voice?.SetWhiteUserList(m_RoundUID, list) != EVoiceError.None) return;
        m_SaveNameList = list;
        EngineLog.Info($"Voice: the round's room plays '{list}'.");
    }

    string MakeWhiteList()
    {
        if ((m_RoundIsRealBoo ? m_RoundListenerList : []) is not { } near) return IVoice.Everybody;
        var me = PlayerId;
        // In Team battle only the team itself knows its members.
        var members = CharacterManager.GetLocalTeamModel()?.GetAllTeamDataArr() ?? [.. m_TeamInfoDic.Values];
        var mates = members.Select(static member => member.PlayerID).Where(id => id != me);
        return string.Join(IVoice.WhiteListSeparator, near.Concat(mates));
    }
}
