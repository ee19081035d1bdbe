using System.Collections;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Tells the game of battery and network, once a minute, and keeps the clipboard.</summary>
public sealed class DriverMgr : Singleton<DriverMgr>
{
    public const string DRIVER_UPDATE_COR = nameof(DRIVER_UPDATE_COR);

    static readonly Wait minute = Wait.Seconds(60);

    float m_BatteryLevel;
    int m_BattleStatus;
    int m_NetworkStatus;
    Routine? polling;

    public void Init()
    {
        Read();
        EngineLog.Info($"当前电量 = {m_BatteryLevel}，当前电池状态 = {m_BattleStatus}，当前网络状态 = {m_NetworkStatus}");
        polling = CoroutineMgr.instance.StartCoroutine(DRIVER_UPDATE_COR, Poll());
    }

    public void Destory()
    {
        if (polling != null) CoroutineMgr.instance.StopCoroutine(DRIVER_UPDATE_COR, polling);
    }

    /// <summary>From 0 to 1; negative when the device cannot tell.</summary>
    public float GetBatteryLevel() => m_BatteryLevel;

    /// <summary>The number of an <see cref="EBattery"/>.</summary>
    public int GetBatteryStatus() => m_BattleStatus;

    /// <summary>The number of an <see cref="EReachability"/>.</summary>
    public int GetNetworkStatus() => m_NetworkStatus;

    public string GetCopyStr() => Device.Clipboard;

    public void SetCopyStr(string canStr) => Device.Clipboard = canStr;

    // Scripts may call these; there is nothing to do.
    public void Clear() { }
    public void AfterInit() { }
    public void Update(double canDeltaTime, double canUnscaledDeltaTime) { }
    public void PauseUpdate(double canDeltaTime, double canUnscaledDeltaTime) { }
    public void LateUpdate(double canDeltaTime, double canUnscaledDeltaTime) { }
    public void PauseLateUpdate(double canDeltaTime, double canUnscaledDeltaTime) { }
    public void FixedUpdate(double canDeltaTime, double canUnscaledDeltaTime) { }
    public void PauseFixedUpdate(double canDeltaTime, double canUnscaledDeltaTime) { }

    void Read()
    {
        m_BatteryLevel = Device.BatteryLevel;
        m_BattleStatus = (int)Device.BatteryStatus;
        m_NetworkStatus = (int)Device.Reachability;
    }

    IEnumerator Poll()
    {
        while (true)
        {
            Read();
            EventCenter.fire(Events.CLIENT_BATTERY_LEVEL, m_BatteryLevel, m_BattleStatus);
            EventCenter.fire(Events.CLIENT_NETWORK_STATUS, m_NetworkStatus);
            yield return minute;
        }
    }
}
