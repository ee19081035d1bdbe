namespace Tavrin.Net;

/// <summary>A ping that was sent.</summary>
public sealed class PingDelaySaveClass
{
    public int m_Guid = -1;

    /// <summary>Milliseconds by a clock that nobody can set.</summary>
    public long m_SendTime = -1;

    /// <summary>The one-way delay in milliseconds; −1 until the answer comes.</summary>
    public float m_DelayTime = -1;

    public void Clear() => (m_Guid, m_SendTime, m_DelayTime) = (-1, -1, -1);
}
