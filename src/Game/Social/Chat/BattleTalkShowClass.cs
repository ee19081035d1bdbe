using Tavrin.Engine;

namespace Tavrin.Social;

/// <summary>A chat line that floats over the HUD for some seconds.</summary>
public sealed class BattleTalkShowClass
{
    const float ShownSeconds = 5;

    public bool m_IsShowBoo;
    /// <summary>Seconds left on the screen.</summary>
    public float m_DelayTime = ShownSeconds;
    public string m_Content = "";
    public Text? m_Text;

    public void Reset()
    {
        m_IsShowBoo = false;
        m_DelayTime = ShownSeconds;
        m_Content = "";
        m_Text = null;
    }
}
