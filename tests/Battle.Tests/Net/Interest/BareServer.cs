using System.Numerics;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Battle.Tests.Net;

/// <summary>A server without a battle, whose objects are nothing but checkers along the x axis.</summary>
sealed class BareServer
{
    public BareServer()
    {
        var manager = new SceneObject("network").Add<NetworkManager>();
        manager.Port = 0;
        Assert.True(manager.StartServer());
    }

    public T Spawn<T>(float x) where T : NetworkComponent, new()
    {
        var template = SceneObject.NewTemplate(typeof(T).Name);
        template.Add<T>();
        NetworkTemplates.Register(template.Name, template);
        return NetworkServer.Spawn(template.Instantiate(new Vector3(x, 0, 0), Quaternion.Identity))!.Get<T>()!;
    }

    /// <summary>Puts an object somewhere, and runs until every checker has looked again.</summary>
    public static void Move(Component o, float x)
    {
        o.Transform.Position = new Vector3(x, 0, 0);
        GameWorld.Run(seconds: 1.1);
    }
}
