/*
 * Keeps a count of damage points that begins at value2 and shrinks with each hit event for this
 * holder. OnBeginExecute raises the shield, the listener and the hum, and OnStopExecute takes them
 * back; the hit that uses up the count ends the buff.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Buffs;

/// <summary>Raises the template of value1 before him, which stops the damage of value2. Only the server has it: clients see the buff's effect.</summary>
public sealed class BufferCallShield : BufferEffectBase
{
    const int HumSound = 151, BreakSound = 152;
    const int ShieldBearerBuff = 70123457;

    SceneObject? shieldGrid;
    int shieldVal;

    public override void OnBeginExecute(List<object>? args)
    {
        shieldVal = BuffValues.Whole(value2);
        shieldGrid = value1 is [var path, ..] ? PoolHelper.LoadPrefabFromPool(path, Core.Transform, loadFromResources: true) : null;
        shieldGrid?.Transform.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        EventCenter.register(Events.BUFFER_SHIELD_ON_HIT, onShieldBeShoot);
        Core.EffectComp.PlayLastingSound(HumSound);
    }

    public override void OnStopExecute(List<object>? args)
    {
        EventCenter.unRegister(Events.BUFFER_SHIELD_ON_HIT, onShieldBeShoot);
        Core.EffectComp.StopLastingSound(HumSound);
        // With no grid raised there is nothing to break or give back.
        if (shieldGrid == null) return;
        Core.SyncNetComp.Rpc_PlaySound(Core.NetId, BreakSound);
        PoolHelper.RecylePrefabToPool(value1[0], shieldGrid);
        shieldGrid = null;
    }

    void onShieldBeShoot(uint netID, float damageVal)
    {
        if (netID != Core.NetId) return;
        // The fraction is cut off: a hit of 30.9 on 100 leaves 70, and one below 1 takes nothing.
        shieldVal -= (int)damageVal;
        if (shieldVal >= 1) return;
        Buff.QuitExecute();
        Buff.removeSelf();
        Core.Buffer.ServerDoRemoveBuffer(ShieldBearerBuff);
    }
}
