/*
 * Spawns an unrotated banana tree at the Vector3 given as data; without a BananaTreeManager
 * nothing happens.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.World;

namespace Tavrin.Tools;

/// <summary>Server: a banana tree.</summary>
public sealed class AddBananaTreeHandler : HandlerBase
{
    public override void Execute(object? data) => BattleHelper.GetNetManager<BananaTreeManager>()?.Spawn((Vector3)data!, Quaternion.Identity);
}
