using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.View;

// The local player's dull hearing after a blast.
public sealed partial class AudioMono
{
    const int DeafMilliseconds = 10000, RampStepMilliseconds = 100;

    /// <summary>The ramp's steps, and the hertz by which the low-pass opens over all of them.</summary>
    const float m_ChangeCount = DeafMilliseconds / RampStepMilliseconds - 1, m_ChangeVolume = 21700;

    float m_CurChangeCount;
    bool isDeafened;

    /// <summary>Muffles everything, less and less. Another blast begins anew.</summary>
    public void StarBeBoomAudioChange()
    {
        if (!m_Actor.IsAlive() || m_Actor.Died)
        {
            EndDeafness();
            return;
        }
        isDeafened = true;
        m_CurChangeCount = 0;
        TimerManager.instance.Once(DeafMilliseconds, EndDeafness, coverBefore: true);
        TimerManager.instance.Loop(RampStepMilliseconds, StepDeafness, coverBefore: true);
    }

    /// <summary>The filter comes with the first step, so that the blast itself is heard sharply.</summary>
    void StepDeafness()
    {
        if (m_CurChangeCount > m_ChangeCount) return;
        m_CurChangeCount++;
        AudioMgr.instance?.ChangeLowPassValue(AudioMgr.MuffledHertz + m_CurChangeCount / m_ChangeCount * m_ChangeVolume);
        AudioMgr.instance?.SetLowPassEnable(true);
    }

    void EndDeafness()
    {
        isDeafened = false;
        TimerManager.instance.ClearTimer(StepDeafness);
        TimerManager.instance.ClearTimer(EndDeafness);
        AudioMgr.instance?.SetLowPassEnable(false);
        AudioMgr.instance?.ChangeLowPassValue(AudioMgr.MuffledHertz);
    }
}
