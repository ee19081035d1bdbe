using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Network.Tests;

public class ManagerTests
{
    [Fact]
    public void A_manager_is_found_by_its_class_while_it_lives()
    {
        using var server = new TestServer();
        var (first, second) = (Spawn(), Spawn());
        Assert.Single(GameWorld.TakeErrors());
        Assert.Same(second, BattleHelper.GetNetManager<Weather>());
        first.SceneObject.DestroyNow();
        Assert.Null(BattleHelper.GetNetManager<Weather>());

        static Weather Spawn()
        {
            var weather = new SceneObject("weather").Add<Weather>();
            NetworkServer.Spawn(weather.SceneObject);
            return weather;
        }
    }
}

public class Weather : NetBehaviourSingleBase;
