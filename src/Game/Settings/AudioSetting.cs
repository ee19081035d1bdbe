using Tavrin.Social;
using Tavrin.View;

namespace Tavrin.Settings;

/// <summary>The volumes of sounds and of voice chat. They live where they are heard.</summary>
public sealed class AudioSetting : IBaseSetting
{
    public SettingType _GetType() => throw new NotSupportedException("The volumes have no section number.");

    public void Initialize() { }

    public void UnInitialize() { }

    public void SetSenSity(Dictionary<int, SettingInfo> table)
    {
        foreach (var (id, info) in table)
            if (id is >= 700 and <= 799) updateVoice(id, info.value, info.isOpen);
    }

    /// <param name="isOpen">Off, the volume is 0.</param>
    public void updateVoice(int id, float value, bool isOpen)
    {
        if (!isOpen) value = 0;
        switch (id)
        {
            case 701: AudioMgr.instance?.SetMainVolue(value); break;
            case 702: AudioMgr.instance?.SetBgVolume(value); break;
            case 703: AudioMgr.instance?.SetInterfaceVolume(value); break;
            case 704: AudioMgr.instance?.SetEffectVolume(value); break;
            case 705: TalkRealTimeMgr.instance.SetMicrouphoneVolume((int)(value * 100)); break;
            case 706: TalkRealTimeMgr.instance.SetVoiceVolume((int)(value * 100)); break;
        }
    }
}
