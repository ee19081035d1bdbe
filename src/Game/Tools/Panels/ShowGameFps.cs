using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.Tools;

/// <summary>Counts the frames and tells how many there are a second. It also plays the <see cref="TapEffects"/>.</summary>
public sealed class ShowGameFps : Component
{
    /// <summary>Seconds between two reports.</summary>
    public float m_UpdateInterval = 0.5f;

    /// <summary>The real time of the last report.</summary>
    double m_LastInterval;
    int frames;
    readonly TapEffects tapEffects = new();

    public int curFps { get; private set; }

    protected override void OnStart()
    {
        m_LastInterval = Time.Real;
        frames = 0;
    }

    protected override void OnFrame()
    {
        CountFrame();
        tapEffects.OnFrame();
    }

    void CountFrame()
    {
        frames++;
        var seconds = Time.Real - m_LastInterval;
        if (seconds <= m_UpdateInterval) return;
        curFps = (int)(frames / seconds);
        m_LastInterval = Time.Real;
        frames = 0;
        EventCenter.fire(Events.GAME_FPS_INFO, curFps);
    }
}
