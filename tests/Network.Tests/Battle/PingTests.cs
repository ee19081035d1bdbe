using Tavrin.App;
using Tavrin.Net;

namespace Tavrin.Network.Tests;

public class PingTests
{
    readonly PingMeter meter = new();
    readonly List<(float Delay, float Average)> told = [];

    public PingTests() => EventCenter.register(Events.BATTLE_DELAY_INFO, (delay, average) => told.Add((delay, average)));

    [Fact]
    public void The_delay_is_half_the_round_trip()
    {
        foreach (var roundTrip in new[] { 85, 1 })
        {
            meter._SendPingDelayMsg(1000);
            meter._OnPingAnswer(meter.m_Guid, 1000 + roundTrip);
        }
        Assert.Equal([(42, 42), (0, 21)], told);
    }

    [Fact]
    public void Only_the_last_thirty_pings_count()
    {
        for (var i = 1; i <= 31; i++)
        {
            meter._SendPingDelayMsg(0);
            if (i is 1 or 30) meter._OnPingAnswer(i, i == 1 ? 200 : 20);
        }
        Assert.Equal([(100, 100), (10, 55)], told);
        // The first has been forgotten: its answer is ignored, and it is out of the average.
        meter._OnPingAnswer(1, 500);
        meter._OnPingAnswer(31, 60);
        Assert.Equal((30, 20), Assert.Single(told[2..]));
    }
}
