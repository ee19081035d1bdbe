/*
 * Lays traps out of a player's bag and plays out a slip. On the server, AbandonTrap takes peels
 * from the bag and PlaceTrap puts them on the ground, while SetTrapState marks a caught player for
 * SlipSeconds. On the clients, OnRpc_OnOnBananaTrapEnter shows the dust, and the victim's own
 * client also runs Slip. Each side keeps its recovery routine in a field of its own, so that a new
 * slip can replace the old timer.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.Settings;
using Tavrin.World;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Character;

// Laying banana peels, and slipping on one.
public sealed partial class SyncComp
{
    const int SlipAnimationLayer = 4;
    const float SlipPushSeconds = 0.6f;
    const float SlipLandsSeconds = 0.5f;
    const int SlipSound = 140;
    const int SlipDustMilliseconds = 500;

    Routine? trapRecovery;
    Routine? slipRecovery;

    static float SlipSeconds => GameSettings.Instance.BattleSetting.BananaPeelWeakTime;

    /// <summary>Server: lays traps at his feet.</summary>
    public void PlaceTrap(int itemId, int count)
    {
        // Found once, so all the peels of one call lie on the same spot.
        var ground = SceneRaycastHelper.GetGroundBelow(Transform);
        for (var i = 0; i < count; i++)
        {
            // If the pool gives none, the rest are left out; those already laid stay.
            if (ItemPool.Instance.Get<ItemGrenade>(itemId) is not { } peel) return;
            peel.ownerId = (int)NetId;
            peel.Transform.Position = ground;
            peel.Get<Trap>()?.OnPlace(Core.Actor);
        }
    }

    /// <summary>Server: a trap holds him, for the time of a slip.</summary>
    public void SetTrapState(TrapState state)
    {
        Core.Actor.TrapState = state;
        // Without this, a second trap 1 second after the first would be lifted 1 second too early,
        // by the first one's timer.
        StopRoutine(trapRecovery);
        trapRecovery = After(SlipSeconds, RecoverTrapState);
    }

    void RecoverTrapState() => Core.Actor.TrapState = TrapState.None;

    void AbandonTrap(Item item, int count)
    {
        if (OwnerData.GetBagData(item.NetId) is not { } stack)
        {
            Log.log("丢弃的陷阱不存在", item.NetId);
            return;
        }
        // Dropping 2 of 5 leaves 3 in the bag. Asking for 5 or more takes the whole stack, and 5
        // are laid, not the number asked for.
        if (count < stack.Count)
        {
            Inventory.ChangeItemAmount(item.NetId, -count);
            PlaceTrap(item.ItemId, count);
            return;
        }
        OwnerData.RemoveItemFromBag(item.NetId);
        DeselectGrenade(item.NetId);
        PlaceTrap(item.ItemId, stack.Count);
        // The object goes last, since the steps above still read its ids.
        BattleHelper.DestoryNetworkIdentity(item.Identity);
    }

    [ClientCall]
    void OnRpc_OnOnBananaTrapEnter()
    {
        // Only the victim's own client moves him, and not if he is over or already down. The dust
        // is shown either way.
        if (Core.Actor is { IsLocal: true, Over: false } actor && !IsDown) Slip(actor);
        BattleEffectManager.PlayEffectFullPath(BATTLE_EFFECT.SMOKE_BANANA_VFX, Transform.Position, Quaternion.Identity, null, SlipDustMilliseconds);
    }

    void Slip(CharacterActor actor)
    {
        actor.TrapState = TrapState.BananaPeel;
        actor.BeginPush();
        actor.IsRepelledGround = true;
        actor.PlayAnimation("Move_SlipUp", SlipAnimationLayer);
        // He is pushed against the way he faces, for 0.6 seconds; the camera shakes at 0.5, just
        // before the push ends.
        actor.AddForceMotion(new ForceMotion(-Transform.Forward, SlipPushSeconds));
        actor.PlaySound(SlipSound, at: actor.CharBone.GetBone(CharacterBonePartType.Spine1));
        After(SlipLandsSeconds, SlipToGround);
        StopRoutine(slipRecovery);
        slipRecovery = After(SlipSeconds, RecoverBananaWeak);
    }

    void SlipToGround() => ShakeCamera(ShakeType.CameraSlip);

    /// <summary>
    /// Ends what Slip began with TrapState and BeginPush, so that he is held no longer than
    /// SlipSeconds after his latest slip.
    /// </summary>
    void RecoverBananaWeak()
    {
        Core.Actor.TrapState = TrapState.None;
        Core.Actor.EndPush();
    }
}
