using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>Plays every sound of the client by its row of <c>AudioSetting</c>. Callers hold only play ids.</summary>
public sealed partial class AudioMgr : Component
{
    /// <summary>Each coordinate of a sound that has no place.</summary>
    public const int Nowhere = -100;

    const string SweepCore = "RECYCLT_AUDIO_COR", LoaderCore = "AUDIO_RES_LOAD_COR";

    public Vector3 m_DefaultVector = new(Nowhere);

    // Seconds between steps, for scripts. AudioMono has its own.
    public float m_StandMoveTime = 0.4f, m_StandRunTime = 0.3f;
    public float m_SquatMoveTime = 0.45f, m_SquatRunTime = 0.35f;
    public float m_ProneMoveTime = 0.6f, m_ProneRunTime = 0.5f;

    readonly Dictionary<AudioTriggerType, List<Configs.AudioTriggerItem>> m_AudioTriggerDic = [];
    readonly Subscriptions listeners = new();
    Transform m_AudioMainTrs = null!;
    Transform? m_AudioRecycleTrs, m_BgmTrs, m_UITrs;
    Routine? m_RecycleAudioCor, m_ResourcesLoadCor;

    static AudioMgr() => Statics.OnReset(() => instance = null);

    public static AudioMgr? instance { get; set; }

    public void Init()
    {
        StartRoutine(LoadMixer());
        ReNewListener();
        m_AudioRecycleTrs = new SceneObject("AudioRecycleObj", SceneObject).Transform;
        m_BgmTrs = new SceneObject("AudioBgmObj", SceneObject).Transform;
        m_UITrs = new SceneObject("AudioUIObj", SceneObject).Transform;
        m_RecycleAudioCor = CoroutineMgr.instance.StartCoroutine(SweepCore, SweepForEver());
        m_ResourcesLoadCor = CoroutineMgr.instance.StartCoroutine(LoaderCore, LoadTemplatesForEver());
        foreach (var row in Configs.AudioTrigger.Values) EntryOf(m_AudioTriggerDic, (AudioTriggerType)row.Trigger).Add(row);
        TimerManager.instance.Once(FirstSnapshotMilliseconds, ApplySnapshot, coverBefore: true);
        AddBattleListeners();
        listeners.Add(Events.RETURN_LOBBY, ResetBattleSounds);
        listeners.Add(Events.RETURN_LOBBY, ResetFade);
        listeners.Add(Events.RETURN_LOBBY, OnReturnToLobby);
    }

    /// <summary>Undoes what <see cref="Init"/> has started.</summary>
    public void _Clear()
    {
        if (m_RecycleAudioCor != null) CoroutineMgr.instance.StopCoroutine(SweepCore, m_RecycleAudioCor);
        if (m_ResourcesLoadCor != null) CoroutineMgr.instance.StopCoroutine(LoaderCore, m_ResourcesLoadCor);
        listeners.Clear();
    }

    /// <summary>The voice lines by what makes a character say them, in the order of their table.</summary>
    public Dictionary<AudioTriggerType, List<Configs.AudioTriggerItem>> GetAudioTriggerDic() => m_AudioTriggerDic;

    protected override void OnCreated()
    {
        instance = this;
        m_AudioMainTrs = Transform;
    }

    static TValue EntryOf<TKey, TValue>(Dictionary<TKey, TValue> table, TKey key) where TKey : notnull where TValue : new()
    {
        if (!table.TryGetValue(key, out var entry)) table[key] = entry = new TValue();
        return entry;
    }
}
