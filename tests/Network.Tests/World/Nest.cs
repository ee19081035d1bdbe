namespace Tavrin.Network.Tests;

/// <summary>Spawns two more objects while it is being spawned itself.</summary>
public class Nest : NetworkComponent
{
    protected internal override void OnServerStart()
    {
        for (var i = 0; i < 2; i++) NetworkServer.Spawn(Templates.Lantern.Instantiate());
    }
}
