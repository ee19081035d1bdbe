using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Social;

// Who is heard. The team's room plays the team, the round's room those on its white list, and neither plays a silenced mate.
public sealed partial class TalkRealTimeMgr
{
    const int WhiteListMilliseconds = 500;

    /// <summary>The team mates whom the player does not want to hear in this battle, by player id.</summary>
    readonly HashSet<string> silenced = [];
    /// <summary>The white list that the round's room has; null while it has none.</summary>
    string? m_SaveNameList;
    /// <summary>The round's room plays those who are near too, not the team alone.</summary>
    bool m_RoundIsRealBoo = true;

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

    /// <summary>The player's team, by slot. Team battle has no slots.</summary>
    public Dictionary<int, TeamData> GetTeamDataDic() =>
        (CharacterManager.GetLocalTeamModel() as TeamSurvivalModel)?.TeamData.Values.ToDictionary(static member => member.Num) ?? [];

    public bool IsSilenced(TeamData mate) => silenced.Contains(mate.PlayerID ?? "");

    /// <summary>Hears or silences one team mate, until the battle is left.</summary>
    public bool SetListenOtherVoice(int slot, bool on)
    {
        if (GetTeamDataDic().GetValueOrDefault(slot)?.PlayerID is not { } mate || Voice?.SetListenOtherVoice(mate, on) != EVoiceError.None)
        {
            EngineLog.Warning($"Voice: the team mate in slot {slot} cannot be switched.");
            return false;
        }
        if (on) silenced.Remove(mate);
        else silenced.Add(mate);
        return true;
    }

    /// <summary>Again and again, since who is near changes all the time.</summary>
    void _UpdateWhiteUserList()
    {
        if (m_RoundState != VoiceRoomState.Joined || CharacterManager.GetLocalCharacter() is not { } player) return;
        var list = MakeWhiteList(player);
        if (list == m_SaveNameList || Voice?.SetWhiteUserList(m_RoundUID, list) != EVoiceError.None) return;
        m_SaveNameList = list;
        EngineLog.Info($"Voice: the round's room plays '{list}'.");
    }

    /// <param name="player">For a spectator it is the one whom he watches, and he hears the team alone.</param>
    string MakeWhiteList(CharacterNetCore player)
    {
        var hearsOthers = m_RoundIsRealBoo && player.IsLocalPlayer;
        if (hearsOthers && !MatchRules.HasLanded(player)) return IVoice.Everybody;
        var mates = CharacterManager.GetLocalTeamModel()?.TeamData.Values.Select(static member => member.PlayerID) ?? [];
        var others = hearsOthers ? PlayersAround(player) : [];
        return string.Join(IVoice.WhiteListSeparator, mates.Union(others).Where(static id => id != PlayerId));
    }

    static IEnumerable<string?> PlayersAround(CharacterNetCore player) =>
        from other in CharacterManager.GetVisibleCharactersClient()!.Values
        where other.IsAlive() && other.CharData.IsRealPlayer && other.Actor.Server_PoseState != eActorState.Prone
        where Vector3.Distance(other.Transform.Position, player.Transform.Position) <= AudioConst.RoundListenerDis
        select other.CharData.playerUID;
}
