/*
 * Unboxes a Vector3 and spawns an oil drum there, but only where a BombDrumManager exists.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.World;

namespace Tavrin.Tools;

/// <summary>Server: an oil drum.</summary>
public sealed class AddBombDrumHandler : HandlerBase
{
    public override void Execute(object? data) => BattleHelper.GetNetManager<BombDrumManager>()?.Spawn((Vector3)data!);
}
