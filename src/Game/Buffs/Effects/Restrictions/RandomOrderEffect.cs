using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Buffs;

/// <summary>Gives his client an order now and then; value2 has the shortest and the longest wait in milliseconds.</summary>
public abstract class RandomOrderEffect : BufferEffectBase
{
    bool isStarted;
    int minTime, maxTime, nextTime;
    float timer;

    /// <summary>The row asks for at least one order.</summary>
    protected abstract bool HasOrders { get; }

    public override void OnBeginExecute(List<object>? args)
    {
        isStarted = HasOrders && Values2.Length >= 2;
        minTime = BuffValues.Whole(Values2, 0);
        maxTime = BuffValues.Whole(Values2, 1);
        if (isStarted) StartWaiting();
    }

    public override void OnUpdate()
    {
        if (!isStarted) return;
        timer += Time.Delta * 1000;
        if (timer < nextTime) return;
        if (Core.SimulatedBy is { } client) Order(client);
        StartWaiting();
    }

    protected abstract void Order(Connection client);

    void StartWaiting()
    {
        nextTime = Randoms.Range(minTime, maxTime);
        timer = 0;
    }
}
