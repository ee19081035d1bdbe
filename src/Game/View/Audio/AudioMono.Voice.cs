using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.View;

// What the character says.
public sealed partial class AudioMono
{
    const string UncleVoice = "Assets/GameAssets/Audio/AudioClips/language/Uncle/Voice_Uncle_";
    const string LoliVoice = "Assets/GameAssets/Audio/AudioClips/language/Loli/Voice_Loli_";
    const int UncleSex = 1;

    /// <summary>Seconds of silence after which it says something unasked.</summary>
    const float m_NoneTime = 180;

    Dictionary<AudioTriggerType, List<Configs.AudioTriggerItem>>? m_AudioTriggerDic;

    /// <summary>The seconds until a row may be said again, and those rows. Any other is ready.</summary>
    readonly Dictionary<int, float> m_TriggerDelayTimeDic = [];
    readonly List<int> m_TriggerDelayKeyList = [];
    float m_CurNoneTime;

    void OnTrigger(uint netId, AudioTriggerType type)
    {
        if (netId == m_Actor.NetId) Trigger(type);
    }

    /// <summary>All bodies hear of a victory, also those of the beaten.</summary>
    void CheerVictory()
    {
        if (!m_Actor.Died) Trigger(AudioTriggerType.VICTORY_OVER);
    }

    /// <summary>A row that has to wait holds up those behind it.</summary>
    void Trigger(AudioTriggerType type)
    {
        if (!m_Actor.IsAlive() || m_AudioTriggerDic?.GetValueOrDefault(type) is not { } rows) return;
        foreach (var row in rows)
        {
            if (IsSaying(row.SoundID) || m_TriggerDelayTimeDic.ContainsKey(row.Id)) return;
            if (row.Probability == 100 || Randoms.Range(0, 100) <= row.Probability) Say(row);
        }
    }

    bool IsSaying(int sound) => m_Actor.audioPlayCacheCom is { } own && AudioMgr.instance?.IsPlaying(own, sound) == true;

    void Say(Configs.AudioTriggerItem row)
    {
        m_CurNoneTime = 0;
        var voice = m_Actor.Core.CharData.curSex == UncleSex ? UncleVoice : LoliVoice;
        m_Actor.audioPlayCacheCom?.PlayAudio(row.SoundID, StateTrackType.SELF, $"{voice}{row.Res}.ogg", m_Actor.Transform);
        m_TriggerDelayTimeDic[row.Id] = row.CD;
        m_TriggerDelayKeyList.Add(row.Id);
    }

    void UpdateVoice()
    {
        for (var i = m_TriggerDelayKeyList.Count - 1; i >= 0; i--)
        {
            var rowId = m_TriggerDelayKeyList[i];
            m_TriggerDelayTimeDic[rowId] -= Time.Delta;
            if (m_TriggerDelayTimeDic[rowId] > 0) continue;
            m_TriggerDelayTimeDic.Remove(rowId);
            m_TriggerDelayKeyList.RemoveAt(i);
        }
        m_CurNoneTime += Time.Delta;
        if (m_CurNoneTime >= m_NoneTime) Trigger(AudioTriggerType.NONE);
    }

    /// <summary>The last one alive of the local team says so. A member that this client does not see counts as alive.</summary>
    void OnPlayerDied(uint netId)
    {
        if (netId != m_Actor.NetId || CharacterManager.GetLocalTeamModel() is not { } team) return;
        var alive = team.TeamData.Count;
        CharacterNetCore? survivor = null;
        foreach (var memberId in team.TeamData.Keys)
        {
            if (CharacterManager.GetCharacterClient(memberId) is not { } member) continue;
            if (member.Actor.Died) alive--;
            else survivor = member;
        }
        // Every client of the team comes here, and the server takes a command only from the owner.
        if (alive == 1 && survivor is { Actor.IsLocal: true }) survivor.SyncNetComp.Cmd_OnlyMeAudioTrigger();
    }
}
