using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.View;

// The player's volume settings, each from 0 to 1.
public sealed partial class AudioMgr
{
    public float m_MainVolume { get; private set; } = 1;

    public float m_BgmAudioVolume { get; private set; } = 1;

    public float m_UIVolume { get; private set; } = 1;

    public float m_EffectAudioVolume { get; private set; } = 1;

    // For scripts only; the voice chat keeps its own volumes.
    public float m_MicrouphoneVolume { get; } = 1;

    public float m_LoudspeakerVolume { get; } = 1;

    public void SetMainVolue(float volume)
    {
        Log.log($"设置主音量音量 = {volume}");
        m_MainVolume = volume;
        if (m_AudioMixer == null) return;
        SetBgVolume(m_BgmAudioVolume);
        SetInterfaceVolume(m_UIVolume);
        SetEffectVolume(m_EffectAudioVolume);
    }

    public void SetBgVolume(float volume)
    {
        Log.log($"设置音乐音量 = {volume}");
        m_BgmAudioVolume = volume;
        ApplyVolumes(AudioVolumeType.BGM);
    }

    public void SetInterfaceVolume(float volume)
    {
        Log.log($"设置界面音量 = {volume}");
        SetUIVolume(volume);
    }

    public void SetUIVolume(float volume)
    {
        m_UIVolume = volume;
        ApplyVolumes(AudioVolumeType.VIEW);
    }

    public void SetEffectVolume(float volume)
    {
        Log.log($"设置音效音量 = {volume}");
        m_EffectAudioVolume = volume;
        ApplyVolumes(AudioVolumeType.EFFECT);
        // The sources in templates have no track that follows it.
        m_AudioMixer?.Set(MixerWorldVolume, MathF.Max(AudioBus.Silence, 20 * MathF.Log10(m_EffectAudioVolume * m_MainVolume)));
    }

    void ApplyVolumes(AudioVolumeType type)
    {
        foreach (var player in EntryOf(m_AudioVolumeTypeDic, type)) ApplyVolume(player);
    }

    /// <summary>A track that follows none of the three settings keeps its template's volume.</summary>
    void ApplyVolume(AudioPlayObj player)
    {
        float? setting = player.VolumeType switch
        {
            AudioVolumeType.BGM => m_BgmAudioVolume,
            AudioVolumeType.VIEW => m_UIVolume,
            AudioVolumeType.EFFECT => m_EffectAudioVolume,
            _ => null,
        };
        if (setting is { } volume && player.m_AudioSou.IsAlive())
            player.m_AudioSou.Volume = volume * m_MainVolume * player.m_ChangeRate * player.m_AudioDefaultVolume * (player.m_AudioSetting.MaxVolume / 100f);
    }
}
