/*
 * Decides on the server whom a soul watches and fills its synced lists with copies of that
 * player's buffs, cards and bag. ChangeWatchPlayer moves the soul's registration from the former
 * player's CharData to the next one's and then stores the new id. The First methods replace a
 * whole list, while later changes come through the smaller setters. OnFrame moves the soul along
 * with the watched player and passes his camera on to the soul's owner. The OnCmd methods check
 * and carry out what the spectator's client asks.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Items;
using Tavrin.Network;

namespace Tavrin.View;

// On the server: whom he watches, the copies of that player's state, and his three wishes.
public sealed partial class CharacterSoul
{
    /// <summary>
    /// Numbers of text rows, which the client looks up in its own language.
    /// </summary>
    const int NoSuchPlayerText = 304, PlayerIsDeadText = 305, NotWatchableText = 306, OtherTeamText = 307;
    const int Accepted = 0, Refused = -1;

    /// <summary>Who killed him.</summary>
    public uint killerId { get; private set; }

    TeamModel? OwnTeam => BattleHelper.GetNetManager<TeamManager>()?.GetTeamModel(ownerTeamId);

    public bool IsOffLineServer => Owner == null;

    public override void onServerInit()
    {
        base.onServerInit();
        TakeName();
        EventCenter.fire(Events.SERVER_ADD_PLAYER_SOUL, NetId, this);
    }

    public void SetData(string? playerUID, uint ownerNetId, string? ownerTeamId, uint killerId, string canName, int canSex)
    {
        this.playerUID = playerUID;
        this.killerId = killerId;
        ownerPlayerNetId = ownerNetId;
        this.ownerTeamId = ownerTeamId ?? "";
        curName = canName;
        curSex = canSex;
    }

    /// <param name="watchPlayerId">0 for nobody.</param>
    public void ChangeWatchPlayer(uint watchPlayerId)
    {
        Log.log("切换观战对象", curWatchNetId, watchPlayerId);
        // Choosing the same player again neither registers the soul twice nor marks the data as
        // first.
        if (watchPlayerId == curWatchNetId) return;
        isFirstDataSetBoo = true;
        // Needs the old curWatchNetId, so it runs before the id is replaced below. Either player
        // may be missing, as with id 0, and then that half is skipped.
        CharacterManager.GetCharacterServer(curWatchNetId)?.CharData.UnregisterWatchPlayer(NetId, watchPlayerId);
        CharacterManager.GetCharacterServer(watchPlayerId)?.CharData.RegisterWatchPlayer(NetId);
        curWatchNetId = watchPlayerId;
    }

    void StopWatch()
    {
        // Set here as well, since ChangeWatchPlayer returns before setting it when nobody is being
        // watched.
        isFirstDataSetBoo = true;
        ChangeWatchPlayer(0);
    }

    public void OnPlayerDisconnectServer()
    {
        StopWatch();
        Log.log("灵魂掉线", NetId);
    }

    public void OnPlayerReconnectServer()
    {
        Log.log("灵魂重连");
        // Goes back to nobody first, so that choosing the same player again counts as a change and
        // registers the soul anew.
        StopWatch();
        BattleHelper.GetNetManager<WatchBattleManager>()?.ResetWatchPlayer(NetId);
    }

    /// <summary>Sends his client to the result.</summary>
    void makeSettle()
    {
        if (Owner is { } connection) EventCenter.fire(Events.MAKE_PLAYER_SETTLE, connection, true);
    }

    public void SetAimStateData(bool flag) => isAimState = flag;

    public void SetIsInRoomBoo(bool flag) => IsInRoomBoo = flag;

    public void SetBarrierData(bool state) => OnBarrier = state;

    /// <summary>
    /// Null empties the list.
    /// </summary>
    public void SyncCardSkillDataFirst(List<int>? cardPropertyArr) => Refill(cardPropertyList, cardPropertyArr ?? []);

    public void SyncBufferDataFirst(SyncedList<int> held, SyncedList<int> active)
    {
        Refill(bufferList, held);
        Refill(activeBufferList, active);
    }

    /// <summary>Guns are left out of this first copy; those that he picks up later come along.</summary>
    public void SetBagDataFirst(SyncListBagItem otherItemData) =>
        Refill(bagItemData, otherItemData.Where(static entry => entry.IType is ItemType.Charger or ItemType.Equipment));

    /// <summary>An entry of the watched player's bag has changed in place.</summary>
    public void SyncBagItemData(CharItemBase data)
    {
        for (var i = 0; i < bagItemData.Count; i++)
        {
            if (bagItemData[i].NetID != data.NetID) continue;
            // Only the NetID of the argument is used: the entry sent is the one this list holds.
            // An item that was left out of the first copy matches nothing, and nothing is sent.
            bagItemData.Resend(i);
            return;
        }
    }

    public void KillNumChange(BattleInfoEffectType canType, int canNum)
    {
        if (Owner is { } connection) Target_KillNumChange(connection, canType, canNum);
    }

    public void SyncTakeDamageMsg(float damage, bool crit, DamagePart part, bool isDie) => Rpc_takeDamageSync(damage, crit, part, isDie);

    public void SyncBeHitInfoMsg(uint causerId, int damage) => Rpc_hitInfoSync(causerId, damage);

    /// <summary>The soul goes where the watched player goes, since its client is sent what is near it.</summary>
    protected override void OnFrame()
    {
        if (!IsServer || Owner is not { } connection) return;
        // Once the watched player is dead or gone, the soul stays at the last place it took from
        // him.
        if (CharacterManager.GetCharacterServer(curWatchNetId) is not { } watched || watched.CharDataOwner.CheckIsDie()) return;
        Transform.Position = watched.Transform.Position;
        Transform.Rotation = watched.Transform.Rotation;
        if (watched is { SimulatedBy: not null, Actor: { HasReportedCamera: true } actor })
            Target_updateCamera(connection, actor.cameraLocalPosition, actor.cameraLocalRotation, actor.freeViewRotation, actor.renderAble, actor.renderAlpha);
    }

    /// <summary>
    /// The list is emptied before the entries are read, so they must not come from that same list.
    /// The Clear followed by single Adds is also the order that the client's OnBagChanged handles
    /// within one frame.
    /// </summary>
    static void Refill<T>(SyncedList<T> list, IEnumerable<T> entries)
    {
        list.Clear();
        foreach (var entry in entries) list.Add(entry);
    }

    /// <summary>The text that says why he may not choose a player; null if he may.</summary>
    int? RefusalOf(CharacterNetCore? wanted) =>
        wanted == null ? NoSuchPlayerText
        : wanted.StateComp.CheckCurState(EStateType.Died) ? PlayerIsDeadText
        : !wanted.CharData.canBeWatchBattle ? NotWatchableText
        : wanted.CharData.TeamId != ownerTeamId ? OtherTeamText
        : null;

    [Command]
    void OnCmd_quitWatchState()
    {
        // Unregisters from the watched player first, then drops the soul's mark from the team, and
        // sends the client to its result last.
        StopWatch();
        OwnTeam?.ForgetMark(ownerPlayerNetId);
        makeSettle();
    }

    [Command]
    void OnCmd_changeWatchPlayer(uint netId)
    {
        // These two cases get no answer at all, neither Accepted nor Refused.
        if (MatchRules.IsSolo || netId == curWatchNetId) return;
        // The first reason that applies wins: a dead player of another team is refused with 305,
        // not 307.
        if (RefusalOf(CharacterManager.GetCharacterServer(netId)) is { } text)
        {
            // By its number, since his client may speak another language.
            Rpc_onRequesrtChangeWatchPlayer(Refused, $"{text}");
            return;
        }
        ChangeWatchPlayer(netId);
        Rpc_onRequesrtChangeWatchPlayer(Accepted, "");
    }

    /// <summary>The dead still talk to their team.</summary>
    [Command]
    void OnCmd_ReceiveTeamMsgServer(byte[]? line)
    {
        // The message is passed on only while the dead player's own character still exists on the
        // server.
        if (line != null && CharacterManager.GetCharacterServer(ownerPlayerNetId) is { } body) EventCenter.fire(Events.SERVER_RECEIVE_TEAM_MSG, ownerTeamId, line, body);
    }

    [Command]
    void OnCmdOnTeamMateMark(bool isHide, uint netID, Vector2 pos)
    {
        // A soul may mark only under its owner's id. The one test on the squared length turns away
        // NaN and infinity in either coordinate, and also values whose square overflows: 1e20
        // squared is beyond a float.
        if (netID != ownerPlayerNetId || !float.IsFinite(pos.LengthSquared())) return;
        OwnTeam?.MarkPosBySoul(isHide, netID, pos);
    }
}
