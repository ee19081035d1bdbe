using System.Collections;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.View;

// The mixer: its snapshots, and the fades of all effects around the kill-cam.
public sealed partial class AudioMgr
{
    public const string m_MixerMainVolumeStr = "MainVolume";
    public const string m_MixerBgmVolumeStr = "BgmVolume";
    public const string m_MixerUIVolumeStr = "UIVolume";
    public const string m_MixerEffectVolumeStr = "EffectVolume";

    const string MixerWorldVolume = "WorldVolume";
    const string MixerPath = "Assets/GameAssets/Audio/MainMaster.mixer";
    const int FirstSnapshotMilliseconds = 1000;
    const float SnapshotSeconds = 0.5f;
    const int FadeStepMilliseconds = 100, FadeResetMilliseconds = 10000;
    const float FadedDecibels = -70;
    const int HeadsetUnknown = -1;

    AudioSnapshot? m_IndoorSnapshots, m_OutDoorSnapshots, m_PhoneIndoorSnapshots, m_PhoneOutDoorSnapshots;
    float m_MixerMainVolume;
    bool m_HavePhoneBoo, m_InDroolBoo;

    /// <summary>Milliseconds of the fade that have passed, and its length.</summary>
    int m_BattleAudioStartTime, m_BattleAudioChangeTime;
    AudioEffectType m_ChangeEffectType;

    /// <summary>Null until it is loaded.</summary>
    public AudioMixer? m_AudioMixer { get; set; }

    public AudioBus? m_MainMasterGroup { get; private set; }

    public AudioBus? m_BgmMixerGroup { get; private set; }

    /// <summary>In decibels, as the mixer was loaded.</summary>
    public float GetMixerMainVolume() => m_MixerMainVolume;

    public void SetMixerMailVolume(float decibels) => m_AudioMixer?.Set(m_MixerMainVolumeStr, decibels);

    /// <summary>Asks whether a headset is connected, and mixes for it.</summary>
    public void GetBlueToothState() => SDKHelper.getPhoneInstance().GetBlueToothStatus(OnHeadsetAnswer);

    public void ChangeSnapshoot(bool isIndoors)
    {
        m_InDroolBoo = isIndoors;
        ApplySnapshot();
    }

    /// <summary>Fades all effects out or in. Ten seconds after the last call they are back, whatever has happened.</summary>
    public void startAudioEffect(AudioEffectType type, int milliseconds)
    {
        if (type != AudioEffectType.NONE)
        {
            m_BattleAudioStartTime = 0;
            m_BattleAudioChangeTime = milliseconds;
            m_ChangeEffectType = type;
            TimerManager.instance.Loop(FadeStepMilliseconds, StepFade, coverBefore: true);
            TimerManager.instance.Once(milliseconds, EndFade, coverBefore: true);
        }
        TimerManager.instance.Once(FadeResetMilliseconds, ResetFade, coverBefore: true);
    }

    /// <summary>Brings the effects back at once. The fade's end still comes.</summary>
    public void stopAudioEffect(AudioEffectType type)
    {
        if (type == AudioEffectType.NONE) return;
        m_AudioMixer?.Set(m_MixerEffectVolumeStr, 0);
        TimerManager.instance.ClearTimer(StepFade);
    }

    IEnumerator LoadMixer()
    {
        // The check of the content may still be running.
        while (!ResManager.IsInit) yield return null;
        ResHelper.LoadAsync<AudioMixer>(MixerPath, OnMixerLoaded);
        if (m_AudioMixer == null) Log.log("找不到 mainmaster 混合器");
    }

    void OnMixerLoaded(AudioMixer? mixer)
    {
        if (mixer == null) return;
        AudioMixer.Current = m_AudioMixer = mixer;
        mixer.TryGet(m_MixerMainVolumeStr, out m_MixerMainVolume);
        m_MainMasterGroup = mixer.FindBus("Master");
        m_BgmMixerGroup = mixer.FindBus("Bgm");
        Log.log("找到了 mainmaster 混合器");
        SetEffectVolume(m_EffectAudioVolume);
        m_IndoorSnapshots = mixer.FindSnapshot("Indoor");
        m_OutDoorSnapshots = mixer.FindSnapshot("OutDoor");
        m_PhoneIndoorSnapshots = mixer.FindSnapshot("PhoneInDoor");
        m_PhoneOutDoorSnapshots = mixer.FindSnapshot("PhoneOutDoor");
    }

    void OnHeadsetAnswer(int code)
    {
        if (code == HeadsetUnknown) Log.log("获取是否带有耳机出错");
        m_HavePhoneBoo = code is 1 or 2;
        ApplySnapshot();
    }

    void ApplySnapshot()
    {
        var snapshot = (m_HavePhoneBoo, m_InDroolBoo) switch
        {
            (true, true) => m_PhoneIndoorSnapshots,
            (true, false) => m_PhoneOutDoorSnapshots,
            (false, true) => m_IndoorSnapshots,
            (false, false) => m_OutDoorSnapshots,
        };
        if (m_AudioMixer == null || snapshot == null) return;
        m_AudioMixer.TransitionTo(snapshot, SnapshotSeconds);
        Log.log($"设置室内还是室外 ==={m_InDroolBoo}");
        Log.log($"设置耳机还是外放 ==={m_HavePhoneBoo}");
    }

    void StepFade()
    {
        m_BattleAudioStartTime += FadeStepMilliseconds;
        SetFade((float)m_BattleAudioStartTime / m_BattleAudioChangeTime);
    }

    void EndFade()
    {
        TimerManager.instance.ClearTimer(StepFade);
        SetFade(done: 1);
    }

    void SetFade(float done) =>
        m_AudioMixer?.Set(m_MixerEffectVolumeStr, Maths.Lerp(0, FadedDecibels, m_ChangeEffectType == AudioEffectType.BATTLE_FATE_IN ? 1 - done : done));

    void ResetFade()
    {
        TimerManager.instance.ClearTimer(StepFade);
        TimerManager.instance.ClearTimer(EndFade);
        m_AudioMixer?.Set(m_MixerEffectVolumeStr, 0);
    }
}
