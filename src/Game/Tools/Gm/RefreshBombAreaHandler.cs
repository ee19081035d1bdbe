using Tavrin.App;
using Tavrin.Battle;
using Tavrin.World;

namespace Tavrin.Tools;

/// <summary>Server: a new bombing area, at once.</summary>
public sealed class RefreshBombAreaHandler : HandlerBase
{
    public override void Execute(object? data) => BattleHelper.GetNetManager<BombingAreaManager>()?.RefreshBombArea();
}
