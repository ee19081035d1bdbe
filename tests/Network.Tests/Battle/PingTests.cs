using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Network.Tests;

public class PingTests
{
    readonly TavrinNetworkManager manager = new SceneObject("network").Add<TavrinNetworkManager>();
    readonly List<(float Delay, float Average)> told = [];

    public PingTests() => EventCenter.register<float, float>(Events.BATTLE_DELAY_INFO, (delay, average) => told.Add((delay, average)));

    [Fact]
    public void The_delay_is_half_the_round_trip()
    {
        foreach (var roundTrip in new[] { 85, 1 })
        {
            manager._SendPingDelayMsg(1000);
            manager._OnPingAnswer(manager.m_Guid, 1000 + roundTrip);
        }
        Assert.Equal([(42, 42), (0, 21)], told);
    }

    [Fact]
    public void Only_the_last_thirty_pings_count()
    {
        for (var i = 1; i <= 31; i++)
        {
            manager._SendPingDelayMsg(0);
            if (i is 1 or 30) manager._OnPingAnswer(i, i == 1 ? 200 : 20);
        }
        Assert.Equal([(100, 100), (10, 55)], told);
        // The first has been forgotten: its answer is ignored, and it is out of the average.
        manager._OnPingAnswer(1, 500);
        manager._OnPingAnswer(31, 60);
        Assert.Equal((30, 20), Assert.Single(told[2..]));
    }
}
