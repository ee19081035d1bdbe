using Tavrin.App;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Tools;

/// <summary>Server: every dragon that is out dies and drops its chest.</summary>
public sealed class KillDragonHandler : HandlerBase
{
    public override void Execute(object? data)
    {
        foreach (var dragon in Scenes.FindComponents<BombDragon>()) dragon.OnDamagedHandler(isDie: true);
    }
}
