/*
 * Keeps the latest delay that the BATTLE_DELAY_INFO event brings and sends it, with its average,
 * each time the timer reaches the interval. Until a first delay has come the timer runs on, but
 * nothing is sent.
 */
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Ui;

/// <summary>Tells the analytics of the battle's delay, every few seconds.</summary>
public sealed class ReportPing : Component
{
    /// <summary>Seconds between two reports.</summary>
    public float time = 5;

    float timer;
    (float Last, float Average)? delay;

    protected override void OnCreated()
    {
        EngineLog.Info("注册updatePing=======================");
        EventCenter.register(Events.BATTLE_DELAY_INFO, updatePing);
    }

    protected override void OnDestroyed() => EventCenter.unRegister(Events.BATTLE_DELAY_INFO, updatePing);

    protected override void OnFrame()
    {
        timer += Time.Delta;
        if (timer < time) return;
        timer = 0;
        if (delay is var (last, average)) DotHelper.Event(eDotEvent.Ping, new Dictionary<string, string> { ["ping"] = Write(last), ["avgPing"] = Write(average) });
    }

    /// <summary>
    /// The invariant culture keeps the decimal point in every locale: 35.5 becomes "35.5ms".
    /// </summary>
    static string Write(float milliseconds) => FormattableString.Invariant($"{milliseconds}ms");

    void updatePing(float last, float average) => delay = (last, average);
}
