using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.World;

namespace Tavrin.Tools;

/// <summary>Server: an airdrop that comes straight down on a place.</summary>
public sealed class AddParadropHandler : HandlerBase
{
    public override void Execute(object? data)
    {
        var place = (Vector3)data!;
        var onMap = new Vector2(place.X, place.Z);
        BattleHelper.GetNetManager<ParadropManager>()?.CreateParadrop(born: onMap, airdropPoint: onMap);
    }
}
