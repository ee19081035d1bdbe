/*
 * Turns the synced state of a soul into the events that the local HUD listens to, and sends the
 * spectator's wishes to the server. onClientInit subscribes to the lists, then onClientStart
 * builds the rig and begins the first wait; onClientClear ends the wait and takes the rig down.
 * Souls of other players also exist on this client, so most handlers first ask IsWatchingHere and
 * do nothing for them. Buffs, bag, kills and damage then go out as if they were the local player's
 * own.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Network;

namespace Tavrin.View;

// On the spectator's client: the watched player's news become those of the local player, which the HUD follows.
public sealed partial class CharacterSoul
{
    const int QuitLimitMilliseconds = 1500;

    readonly Subscriptions localListeners = new();
    /// <summary>The buffs that the HUD may be showing. A list that is cleared does not say what it held.</summary>
    readonly List<int> shownBuffs = [];
    /// <summary>In which his bag was last emptied.</summary>
    int bagChangeFrame = -1;

    /// <summary>This client is the spectator's, and has begun to watch. Values that came before are read at its start.</summary>
    bool IsWatchingHere => isLocalPlayerTemp;

    /// <summary>Leaves the battle for its result.</summary>
    public void RequestQuitWatchBattle()
    {
        // Repeated presses inside the limit are dropped before a command is sent or the waiting
        // view is opened.
        if (!Util.limitFuncRun("CharacterSoul_RequestQuitWatchBattle", QuitLimitMilliseconds)) return;
        Log.log("退出观战");
        Cmd_quitWatchState();
        // The server reports first.
        LuaHelper.ShowWaitingView(autoHide: true, "");
    }

    /// <summary>The server answers with <see cref="Events.CLIENT_ON_REQUEST_CHANGE_WATCH_PLAYER"/>.</summary>
    public void RequestChangeWatchPlayer(uint netId) => Cmd_changeWatchPlayer(netId);

    public override void onClientInit()
    {
        base.onClientInit();
        TakeName();
        if (!IsWatchingHere) return;
        // Buffs that came before the subscription raise no Changed here. Without this copy a later
        // Clear could not tell the HUD to remove them.
        shownBuffs.AddRange(bufferList);
        bufferList.Changed += OnBuffsChanged;
        activeBufferList.Changed += OnActiveBuffsChanged;
        bagItemData.Changed += OnBagChanged;
    }

    public override void onClientAddListenerLocal()
    {
        base.onClientAddListenerLocal();
        localListeners.Add(Events.CLIENT_CREATE_ALL_MODEL_OVER, OnModelsLoaded);
        localListeners.Add(Events.CLIENT_CREATE_PLAYER_OVER, OnPlayerCreated);
        localListeners.Add(Events.TeamMate_Mark, CmdOnTeamMateMark);
        localListeners.Add(Events.CLIENT_DESTORY_PLAYER, OnPlayerDestroyed);
        localListeners.Add(Events.ACTIVE_QUITE_BATTLE, RequestQuitWatchBattle);
    }

    public override void onClientStart()
    {
        base.onClientStart();
        if (IsWatchingHere)
        {
            EventCenter.fire(Events.SHOW_WATCH_BATTLE_VIEW, canIsTriggerLuaBoo: true);
            EventCenter.fire(Events.CLIENT_CREATE_LOCAL_SOUL, this);
            var cameBackDead = CharacterManager.GetLocalCharacter() == null;
            if (cameBackDead) EventCenter.fire(Events.CLIENT_ON_START_GAME, true, canIsTriggerLuaBoo: true);
            initWatchCamera();
            // Must come before the setup, which may find the player at once and end the wait. The
            // other way round, the waiting view and its timer would start after the success and
            // run into the timeout.
            BeginChangeWait();
            setupWatchCamera();
            BattleHelper.CreatePlayerVisbleController();
        }
        Log.log("创建灵魂 ， 灵魂ID = " + NetId);
        EventCenter.fire(Events.CLIENT_CREATE_SOUL, NetId, this);
    }

    public override void onClientRemoveListenerLocal()
    {
        base.onClientRemoveListenerLocal();
        // Takes back what onClientAddListenerLocal added; the list subscriptions of onClientInit
        // are not among them.
        localListeners.Clear();
    }

    public override void onClientClear()
    {
        base.onClientClear();
        EventCenter.fire(Events.CLIENT_CLEAR_SOUL, NetId, this);
        if (!IsWatchingHere) return;
        // Otherwise the timer could still fire after the soul is gone and offer to quit a battle
        // already left.
        ClearChangeWait();
        // initWatchCamera gave the listener the rig's transform, so it lets go before the rig is
        // destroyed.
        if (AudioMgr.instance.IsAlive()) AudioMgr.instance.RefreshListener(null);
        CommonExtension.Destroy(watchCameraObj);
        watchCameraObj = null;
        playerController = null;
    }

    static void OnActiveBuffsChanged(EListChange change, int index, int old, int now)
    {
        // The pattern "Add or Set" binds tighter than &&, so an id of 0 is skipped for both kinds
        // of change.
        if (change is EListChange.Add or EListChange.Set && now != 0) EventCenter.fire(Events.BUFFER_LOCAL_PLAYER_ACTIVE_BUFFER, now);
        if (change == EListChange.RemoveAt && old != 0) EventCenter.fire(Events.BUFFEBUFFER_LOCAL_PLAYER_DE_ACTIVE_BUFFERR_LOCAL_PLAYER_ACTIVE_BUFFER, old);
    }

    void OnBagChanged(EListChange change, int index, CharItemBase? old, CharItemBase? now)
    {
        Log.log("观战者背包数据更新", change, index);
        // The bag of the next player whom he watches comes at once, after the last one's was emptied.
        if (change == EListChange.Clear) bagChangeFrame = Time.Frame;
        void Follow() => BagModel.Instance.Follow(change, old, now);
        // If the bag is cleared in frame 500, the Clear itself and the entries added in frame 500
        // go through Fill; an entry added in frame 501 is followed directly.
        if (bagChangeFrame == Time.Frame) BagModel.Instance.Fill(Follow);
        else Follow();
    }

    void OnBuffsChanged(EListChange change, int index, int old, int now)
    {
        switch (change)
        {
            case EListChange.Add when now != 0:
                shownBuffs.Add(now);
                EventCenter.fire(Events.BUFFER_LOCAL_PLAYER_ADD_BUFFER, now);
                break;
            case EListChange.RemoveAt when old != 0:
                // Takes out one entry only, so a buff held twice stays listed until its second
                // removal.
                shownBuffs.Remove(old);
                EventCenter.fire(Events.BUFFER_LOCAL_PLAYER_REMOVE_BUFFER, old);
                break;
            case EListChange.Clear:
                // Each id is reported by a removal of its own, read from shownBuffs, before that
                // list is emptied too.
                foreach (var id in shownBuffs) EventCenter.fire(Events.BUFFER_LOCAL_PLAYER_REMOVE_BUFFER, id);
                shownBuffs.Clear();
                break;
        }
    }

    /// <summary>
    /// Without a rig this does nothing; the state is not lost, since doFuncOnChangeWatchFirst reads
    /// isAimState when it attaches.
    /// </summary>
    void onAimStateChange(bool old, bool now) => playerController?.ChangeAimStateForWatch(now);

    void onBarrierChange(bool old, bool now)
    {
        if (!IsWatchingHere || Watched is not { } watched) return;
        watched.Actor.OnBarrier = now;
        EventCenter.fire(Events.MSG_BARRIER_STATE, now);
        // The sights go at a wall, and come back.
        if (watched.Actor.IsAim) playerController?.ChangeAimStateForWatch(true);
    }

    void onKillNumChange(int old, int now)
    {
        if (IsWatchingHere) EventCenter.fire(Events.CLIENT_KILL_NUM_CHANGE, now);
    }

    [ClientCall]
    void OnRpc_onRequesrtChangeWatchPlayer(int code, string? msg)
    {
        // A refusal comes as a row number: "304" becomes the text of row 304 in this client's
        // language. Anything else is shown as it came, so the empty message of an accepted request
        // stays empty, and null becomes empty.
        var text = int.TryParse(msg, out var row) ? LanguageUtil.GetDescTextByKey(row) : msg ?? "";
        if (IsWatchingHere) EventCenter.fire(Events.CLIENT_ON_REQUEST_CHANGE_WATCH_PLAYER, code, text);
    }

    [ClientCall]
    void OnRpc_takeDamageSync(float damage, bool crit, DamagePart canPart, bool canIsDieBoo)
    {
        if (IsWatchingHere) BattleHelper.ShowTakeDamageInfo(damage, crit, canPart, canIsDieBoo);
    }

    [ClientCall]
    void OnRpc_hitInfoSync(uint causerId, int damage)
    {
        if (IsWatchingHere) BattleHelper.ShowHitDamageInfo(causerId, damage);
    }

    /// <summary>
    /// The server sends this from its OnFrame while the watched player's camera is known. It is
    /// dropped while there is no rig or camera control.
    /// </summary>
    [TargetCall]
    void OnTarget_updateCamera(Vector3 localPosition, Quaternion localRotation, Quaternion freeViewRotation, bool renderable, float alpha) =>
        playerController?.m_CamControl?.SetWatchCameraPars(localPosition, localRotation, freeViewRotation, renderable, alpha);

    /// <summary>No server sends it.</summary>
    [TargetCall]
    void OnTarget_onRequestChangeWatchPlayer(bool flag)
    {
        if (!flag) Log.logError("没有其他的可观战玩家");
    }

    [TargetCall]
    void OnTarget_KillNumChange(BattleInfoEffectType canType, int canNum)
    {
        if (IsWatchingHere) EventCenter.fire(Events.CLIENT_BATTLE_INFO_EFFECT, canType, canNum);
    }
}
