using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Render;

namespace Tavrin.Combat;

/// <summary>What a smoke grenade leaves. Who comes while it stands is told its age once, and sees it as thick as all others.</summary>
public sealed class SmokeCloud : NetWorkBehaviourBase
{
    /// <summary>Until the last puff is gone, by the Duration and the longest Life in fx_smoke_bomb.prefab. A shipped server has no such files.</summary>
    const int Seconds = 45;

    SceneObject? puffs;

    /// <summary>By the clock of this side.</summary>
    double roseAt;

    float Age => (float)(Time.Now - roseAt);

    /// <summary>Server: a new one.</summary>
    public static void Rise(Vector3 position)
    {
        if (BattleHelper.LoadResourcesPrefab(RESOURCES_RES_NAME.COMMON_SMOKE_CLOUD) is { } template)
            NetworkServer.Spawn(template.Instantiate(position, Quaternion.Identity));
    }

    public override void onServerStart()
    {
        roseAt = Time.Now;
        After(Seconds, () => NetworkServer.Destroy(SceneObject));
    }

    public override void onClientStart() => puffs = BattleResManager.PlaySmoke(Transform.Position, Age);

    public override void onClientClear() => BattleResManager.RecyleVFXManual(BATTLE_EFFECT.SMOKE_BOMB_VFX, puffs);

    protected override void WriteState(NetworkWriter writer, bool full) => writer.WriteFloat(Age);

    protected override void ReadState(NetworkReader reader, bool full) => roseAt = Time.Now - reader.ReadFloat();
}
