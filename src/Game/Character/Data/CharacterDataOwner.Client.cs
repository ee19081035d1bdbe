/*
 * Reacts on the client to what a player's own data tells: bag, health, kills, mount, confusion,
 * banned weapons and seen enemies. onClientInit subscribes to the synced collections and gets the
 * goods checker; onClientStart then replays entries that were there before. The handlers pass
 * changes on as events or act directly on the actor and its weapons. Many act for the local player
 * alone, since copies of other players run the same code.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Buffs;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Home;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Character;

public sealed partial class CharacterDataOwner
{
    /// <summary>Below this share of his health, a new player is shown his medicine.</summary>
    const float GuideHealthShare = 0.75f;

    /// <summary>Client: finds the goods around him.</summary>
    GoodsGridChecker? OwnerChecker { get; set; }

    public void UpdateGoods() => OwnerChecker?.UpdateNeighbourGoods();

    public override void onClientInit()
    {
        // The bag, the seen enemies and the sight through walls concern the local player's own
        // screen; the weapon bans below are followed for every character.
        if (IsLocalPlayer)
        {
            bagItemData.Changed += Core.ItemNetComp.BagItemData_Callback;
            playerSeeDic.Changed += _SeePlayerChangeCB;
            perspectiveTypeDic.Changed += _OnPerspectiveTypeListChangeCB;
        }
        weaponUnuseList.Changed += _OnUnuseWeaponTypeChange;
        OwnerChecker = Get<GoodsGridChecker>();
        // A checker that is already on the object is reused, and its Init is not run a second
        // time.
        if (OwnerChecker != null) return;
        OwnerChecker = Add<GoodsGridChecker>();
        OwnerChecker.Init();
    }

    public override void onClientAddListenerLocal()
    {
        EventCenter.register(Events.NEAR_CHECK_REFRESH, _RefreshNearList);
        EventCenter.register(Events.LOG_PLAYER_INFO, _ShowPlayerInfoLog);
    }

    public override void onClientRemoveListenerLocal()
    {
        // Has to mirror the registrations above, or a handler would stay registered after its
        // listener is gone.
        EventCenter.unRegister(Events.NEAR_CHECK_REFRESH, _RefreshNearList);
        EventCenter.unRegister(Events.LOG_PLAYER_INFO, _ShowPlayerInfoLog);
    }

    public override void onClientStart()
    {
        if (!IsLocalPlayer) return;
        if (!MatchRules.IsTraining) EventCenter.fire(Events.CLIENT_ROUND_ID_CHANGE_EVENT, "", RoundId);
        // What he had when his line broke is no change to the lists.
        foreach (var (enemy, time) in playerSeeDic) _SeePlayerChangeCB(EDictionaryChange.Add, enemy, time);
        // One call is enough for any number of entries, as the handler does not look at which one
        // changed.
        if (perspectiveTypeDic.Count > 0) SeeThroughBoxes.Show(throughWalls: true);
    }

    public override void onClientClear() => ForgetExposures();

    static void _OnPerspectiveTypeListChangeCB(EDictionaryChange change, SceneObjectType type, int distance) =>
        SeeThroughBoxes.Show(change is not (EDictionaryChange.Remove or EDictionaryChange.Clear));

    void _RefreshNearList() => OwnerChecker?.UpdateGoodsToNoMove(Transform.LocalPosition);

    void _HealthChangeEvent(int old, int now)
    {
        // The cast keeps the fraction, which integer division could lose. With 60 health, a
        // HealthCap of 120 and a maxHealth of 100, the event carries 0.5 and 0.6.
        var share = (float)now / HealthCap;
        EventCenter.targetFire(this, Events.ON_HEALTH_CHANGED, share, (float)now / maxHealth);
        if (AppConst.DebugModelBoo) Log.log($"测试LOG：当前血量：{now}，加减血量：{now - old}");
        if (IsLocalPlayer && NeedsMedicine) EventCenter.fire(Events.MSG_GUIDE_START_INDEX, GuideType.UseItem);
    }

    void TellBag(int old, int now)
    {
        if (IsLocalPlayer) BagModel.Instance._UpdateBagBear();
    }

    /// <summary>He is hurt, and has some.</summary>
    public bool NeedsMedicine => currentHealth < GuideHealthShare * HealthCap && CanUseMedicine();

    /// <summary>Who is down or dead cannot.</summary>
    bool CanUseMedicine()
    {
        // Health is tested as well as the state, so zero health rules medicine out even while the
        // state still says Alive.
        if (currentHealth <= 0 || !Core.StateComp.CheckCurState(EStateType.Alive)) return false;
        foreach (var entry in bagItemData)
        {
            if (BattleHelper.IsResumeDrug(entry.ItemID)) return true;
        }
        return false;
    }

    void _KillNumChangeEvent(int old, int now)
    {
        EventCenter.targetFire(this, Events.ON_KILL_NUM_CHANGED, now);
        if (IsLocalPlayer) EventCenter.fire(Events.MSG_GUIDE_START_INDEX, GuideType.Kill);
    }

    void OnMountStateChanged(bool old, bool now)
    {
        var actor = Core.Actor;
        actor.IsOnMount = now;
        // The controller rests while he is mounted. Alpha and visibility are restored on mounting
        // and dismounting alike, so he does not stay faded or hidden.
        if (actor.m_Controller is { } controller)
        {
            controller.Enabled = !now;
            actor.SetRenderAlpha(1);
            actor.SetRenderable(true);
        }
        // Only mounting forces him to stand; getting off leaves the pose as it is.
        if (now && actor.PoseState != eActorState.Stand) actor.ChangePoseState(eActorState.Stand);
        actor.m_Animator?.SetBool(AnimHelper.isOnMountHashId, now);
        Core.TellPlayer(Events.MOUNT_STATE_CHANGE, now);
    }

    void _ChangeBaffleState(bool old, bool now)
    {
        if (Core.Actor.playerController is { } controller) controller.isBaffleControl = now;
    }

    void _OnUnuseWeaponTypeChange(EListChange change, int index, WeaponType old, WeaponType now)
    {
        // A clear names no single type, so it neither puts a gun away nor fires the event.
        if (change == EListChange.Clear) return;
        var isBanned = change != EListChange.RemoveAt;
        // Bots obey it too, on the client that simulates them.
        if (isBanned && Core.Actor.HasAuthority) PutGunAway();
        // When a ban is lifted by RemoveAt, the type concerned is in old; otherwise it is in now.
        if (IsLocalPlayer) EventCenter.fire(Events.CLIENT_BUFFER_UNUSE_WEAPON_CHANGE, isBanned ? now : old, isBanned);
    }

    /// <summary>Whatever gun he holds, also one of a class that stays allowed.</summary>
    void PutGunAway()
    {
        if (Core.Actor.m_WeaponsManger is not { CurWeaponType: CurWeaponType.Gun } weapons) return;
        Core.Actor.LeaveAim();
        // GetEqpData gives null for an empty melee slot and for a record of another class; he then
        // just takes the current weapon out of his hands.
        if (Core.CharData.GetEqpData<CharEqpItemGun>(CharEqpItemType.MeleeWeapon) is { } melee) weapons.SwitchWeapon_Req(melee.WeaponIndex);
        else weapons.GetOffCurWeapon_Req();
    }
}
