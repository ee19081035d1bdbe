using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Render;

namespace Tavrin.Combat;

/// <summary>What a smoke grenade leaves. Who comes while it stands sees it as thick as all others.</summary>
public sealed partial class SmokeCloud : NetWorkBehaviourBase
{
    /// <summary>Until the last puff is gone, by the Duration and the longest Life in fx_smoke_bomb.prefab. A shipped server has no such files.</summary>
    const int Seconds = 45;

    SceneObject? puffs;

    [Synced] public partial int AgeSeconds { get; set; }

    /// <summary>Server: a new one.</summary>
    public static void Rise(Vector3 position)
    {
        if (BattleHelper.LoadResourcesPrefab(RESOURCES_RES_NAME.COMMON_SMOKE_CLOUD) is { } template)
            NetworkServer.Spawn(template.Instantiate(position, Quaternion.Identity));
    }

    public override void onServerStart() => StartRoutine(GrowOld());

    public override void onClientStart() => puffs = BattleResManager.PlaySmoke(Transform.Position, AgeSeconds);

    public override void onClientClear() => BattleResManager.RecyleVFXManual(BATTLE_EFFECT.SMOKE_BOMB_VFX, puffs);

    IEnumerator GrowOld()
    {
        for (; AgeSeconds < Seconds; AgeSeconds++) yield return Wait.Seconds(1);
        NetworkServer.Destroy(SceneObject);
    }
}
