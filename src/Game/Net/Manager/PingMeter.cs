using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>
/// A client measures its delay to a dedicated server: a numbered ping each second, averaged over the last thirty. While the line is silent,
/// the delay is the silence.
/// </summary>
sealed class PingMeter
{
    public int m_Guid;
    float m_DelayTime;
    float m_TotalDelayTime;
    int m_TotalDelayCount;
    readonly float m_IntervalTime = 1;
    float m_ChangeTime;
    readonly int m_SaveCount = 30;
    readonly Queue<int> m_SendMsgQue = [];
    readonly Dictionary<int, PingDelaySaveClass> m_SendDelayDic = [];
    readonly Queue<PingDelaySaveClass> m_SaveClassPool = [];

    public void OnStart() => NetworkClient.Register<PingDelayResponseMessage>(_OnPingResponseMessage, needsAuthentication: false);

    public static void OnStop() => NetworkClient.Unregister<PingDelayResponseMessage>();

    /// <summary>In each frame in which the client is connected.</summary>
    public void OnFrame()
    {
        m_ChangeTime -= Time.Delta;
        if (m_ChangeTime > 0) return;
        m_ChangeTime = m_IntervalTime;
        _SendPingDelayMsg(Environment.TickCount64);
        if (NetworkClient.Connection is { IsSilent: true, Silence: var seconds }) EventCenter.fire(Events.BATTLE_DELAY_INFO, seconds * 1000, seconds * 1000);
    }

    public void _SendPingDelayMsg(long now)
    {
        m_Guid++;
        if (!m_SaveClassPool.TryDequeue(out var ping)) ping = new PingDelaySaveClass();
        ping.m_Guid = m_Guid;
        ping.m_SendTime = now;
        ping.m_DelayTime = -1;
        if (m_SendMsgQue.Count >= m_SaveCount) _RemoveSaveInDic();
        m_SendMsgQue.Enqueue(m_Guid);
        m_SendDelayDic[m_Guid] = ping;
        NetworkClient.Connection?.Send(new PingDelayRequestMessage(m_Guid));
    }

    void _OnPingResponseMessage(Connection connection, PingDelayResponseMessage message) => _OnPingAnswer(message.m_Guid, Environment.TickCount64);

    /// <summary>An answer to a ping that is no longer kept changes nothing.</summary>
    public void _OnPingAnswer(int guid, long now)
    {
        if (!m_SendDelayDic.TryGetValue(guid, out var ping)) return;
        m_DelayTime = ping.m_DelayTime = (now - ping.m_SendTime) / 2;
        m_TotalDelayTime += m_DelayTime;
        m_TotalDelayCount++;
        EventCenter.fire(Events.BATTLE_DELAY_INFO, m_DelayTime, m_TotalDelayTime / m_TotalDelayCount);
    }

    /// <summary>Forgets the oldest ping.</summary>
    void _RemoveSaveInDic()
    {
        m_SendDelayDic.Remove(m_SendMsgQue.Dequeue(), out var ping);
        if (ping!.m_DelayTime != -1)
        {
            m_TotalDelayTime -= ping.m_DelayTime;
            m_TotalDelayCount--;
        }
        ping.Clear();
        m_SaveClassPool.Enqueue(ping);
    }
}
