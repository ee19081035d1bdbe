using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Render;
using Tavrin.View;

namespace Tavrin.World;

// Its model, its fire and its blast.
public sealed partial class SceneOilDrum
{
    const int BlastSound = 93;

    PooledModel? oildrumShowObj;
    SceneObject? oildrumFireVFX;
    int fireAudioId;

    /// <summary>Client: it has been hit, and shows it.</summary>
    public bool IsBurning => oildrumFireVFX.IsAlive();

    public override void onClientStart()
    {
        oildrumShowObj = new PooledModel(Transform, static _ => { }) { Url = BATTLE_RES_PATH.OILDRUM_MODEL_URL };
        if (curHp > 0) oildrumShowObj.Show();
        EventCenter.fire(Events.CLIENT_ADD_ENTITY, EntityType.OilDrum, Identity, true);
    }

    public override void onClientClear()
    {
        StopFireSound();
        oildrumShowObj?.Return();
        if (IsBurning) BattleResManager.RecyleVFXManual(BATTLE_EFFECT.GASOLINE_FIRE_VFX, oildrumFireVFX);
        oildrumFireVFX = null;
        EventCenter.fire(Events.CLIENT_ADD_ENTITY, EntityType.OilDrum, Identity, false);
    }

    void OnHealthHandler(int old, int now)
    {
        if (now >= MaxHealth || IsBurning) return;
        oildrumFireVFX = BattleResManager.PlayVFXManual(BATTLE_EFFECT.GASOLINE_FIRE_VFX);
        oildrumFireVFX?.Transform.SetParent(Transform);
        oildrumFireVFX?.Transform.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        fireAudioId = AudioMgr.instance?.PlayAudioByVesk(AudioConst.OilDrumFire, Transform.Position) ?? 0;
    }

    void StopFireSound()
    {
        if (fireAudioId != 0) AudioMgr.instance?.StopAudio(fireAudioId);
        fireAudioId = 0;
    }

    [ClientCall]
    void OnRpc_BombFeedBack(Vector3 hitPos)
    {
        StopFireSound();
        AudioMgr.instance?.PlayAudioByVesk(AudioConst.OilDrumBoom, Transform.Position);
        BattleResManager.PlayEffectBombVFX(BATTLE_EFFECT.GASOLINE_BOOM_VFX, hitPos);
        AudioMgr.instance?.PlayAudioByVesk(BlastSound, hitPos);
    }
}
