using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.View;

// The client's one pair of ears. They die with whatever they hang on, and are made anew.
public sealed partial class AudioMgr
{
    /// <summary>Where the low-pass stands while nobody moves it.</summary>
    public const float MuffledHertz = 3000;

    const float LowPassResonance = 2.5f;

    static readonly Vector3 _ListenerV3 = Vector3.UnitY;

    SceneObject? m_AudioListenerObj;
    AudioListener? m_AudioListener;
    AudioLowPass? m_MainLowPass;

    /// <summary>Hears from a metre above an object; without one, from above the world's origin.</summary>
    public void RefreshListener(Transform? parent)
    {
        if (!m_AudioListenerObj.IsAlive()) ReNewListener();
        MoveListener(parent.IsAlive() ? parent : m_AudioMainTrs);
        m_AudioListenerObj.Transform.LocalPosition = _ListenerV3;
    }

    public void RefreshLobbyListener()
    {
        if (m_AudioListenerObj.IsAlive()) MoveListener(m_AudioMainTrs);
        else ReNewListener();
    }

    [MemberNotNull(nameof(m_AudioListenerObj))]
    public void ReNewListener()
    {
        if (m_AudioListenerObj.IsAlive()) m_AudioListenerObj.DestroyNow();
        m_AudioListenerObj = new SceneObject("AudioListenerObj", SceneObject);
        m_AudioListener = m_AudioListenerObj.Add<AudioListener>();
        m_MainLowPass = m_AudioListenerObj.Add<AudioLowPass>();
        m_MainLowPass.Cutoff = MuffledHertz;
        m_MainLowPass.Resonance = LowPassResonance;
        m_MainLowPass.Enabled = false;
    }

    /// <summary>Muffles everything that is heard.</summary>
    public void SetLowPassEnable(bool isOn)
    {
        if (m_MainLowPass.IsAlive()) m_MainLowPass.Enabled = isOn;
    }

    public void ChangeLowPassValue(float hertz)
    {
        if (m_MainLowPass.IsAlive()) m_MainLowPass.Cutoff = hertz;
    }

    void MoveListener(Transform parent)
    {
        m_AudioListener!.Transform.SetParent(parent, keepLocal: true);
        m_AudioListener.Enabled = true;
    }
}
