using Tavrin.Content;
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Ui;

namespace Tavrin.Battle;

/// <summary>Keeps an Against player's place while he is offline, and gives it to a bot when he stays away, stands idle or quits.</summary>
public sealed partial class CharConnectCtrlAgainst : CharacterNetCompoentBase
{
    /// <summary>The seconds within which a player may come back, in Survival too.</summary>
    public const int ReconnectRow = 21;
    const int IdleRow = 20;
    const int IdleWarningText = 1275, KickedText = 1286;
    const int TickMilliseconds = 1000;

    /// <summary>Time for the notice to reach a player who is kicked.</summary>
    const int DisconnectMilliseconds = 1000;

    /// <summary>Metres or degrees. Less is no move.</summary>
    const float StillTolerance = 1e-5f;

    readonly Subscriptions listeners = new();
    /// <summary>Seconds.</summary>
    int ReconnectWating, AfkWarning, AfkKick, disconnTime, afkCount;

    Vector3 oldPos, oldRot;
    bool hasAfkTip;

    public override void onServerInit()
    {
        var idle = AgainstBattleConfigUtils.GetConfigIntArray(IdleRow);
        AfkWarning = idle.GetIndex(0);
        AfkKick = idle.GetIndex(1);
        ReconnectWating = AgainstBattleConfigUtils.GetConfigIntArray(ReconnectRow).GetIndex(0);
    }

    public override void onServerAddListener()
    {
        listeners.Add(Events.SERVER_START_BATTLE, onBattleStart);
        listeners.Add(Events.SERVER_END_BATTLE, onBattleEnd);
    }

    /// <summary>Who was late has missed the beginning.</summary>
    public override void onServerStart()
    {
        if (BattleHelper.GetNetManager<BattleManager>()?.CurGameMode is { battleHasBegin: true, battleHasEnd: false }) onBattleStart();
    }

    public override void onServerRemoveListener() => listeners.Clear();

    public override void onServerClear()
    {
        TimerManager.instance.ClearTimer(Tick);
        TimerManager.instance.ClearTimer(Disconnect);
    }

    public override void onClientCreateOver()
    {
        if (Core.IsLocalPlayer) TimerManager.instance.Loop(TickMilliseconds, TellActivity, coverBefore: true);
    }

    public override void onClientClear() => TimerManager.instance.ClearTimer(TellActivity);

    public override void onServerPlayerDisconnect()
    {
        Log.log("玩家掉线", NetId);
        resetDisconnectState();
    }

    public override void onServerPlayerReconnect()
    {
        Log.log("玩家连接", NetId);
        resetAfk();
        TimerManager.instance.ClearTimer(Disconnect);
    }

    public void clientActiveQuiteBattle() => Cmd_clientQuiteBattle();

    void onBattleStart()
    {
        // Bots share the template, and one that waits for a client is not idle.
        if (Core.CharData.IsRealPlayer) TimerManager.instance.Loop(TickMilliseconds, Tick, coverBefore: true);
    }

    void onBattleEnd() => TimerManager.instance.ClearTimer(Tick);

    void Tick()
    {
        // A bot plays in his place.
        if (CharacterManager.GetCharacterServer(NetId) == null) return;
        if (Core.CharData.Presence != EPresence.Plays) checkDisconnectState();
        // One who is alone with bots keeps nobody waiting.
        else if (CharacterManager.Humans().Count > 1) CheckIdle();
    }

    void resetDisconnectState() => disconnTime = 0;

    void checkDisconnectState()
    {
        if (++disconnTime <= ReconnectWating) return;
        Log.log("玩家掉线超时", NetId);
        GivePlaceAway();
    }

    void resetAfk()
    {
        afkCount = 0;
        hasAfkTip = false;
    }

    void CheckIdle()
    {
        var position = Transform.Position;
        var rotation = Maths.ToEuler(Transform.LocalRotation);
        var isStill = Vector3.Distance(position, oldPos) < StillTolerance && Vector3.Distance(rotation, oldRot) < StillTolerance;
        oldPos = position;
        oldRot = rotation;
        if (isStill) afkCount++;
        else resetAfk();

        if (afkCount >= AfkWarning + AfkKick) Kick();
        else if (afkCount > AfkWarning) Warn();
    }

    /// <summary>The server sees neither menus nor a free look.</summary>
    void TellActivity()
    {
        if (Time.Real - Input.LastUsed < TickMilliseconds / 1000.0) Cmd_clientIsThere();
    }

    void Warn()
    {
        if (hasAfkTip) return;
        hasAfkTip = true;
        TargetRpc_clientDoAfkTip(Core.PlayedBy);
    }

    void Kick()
    {
        GivePlaceAway();
        TargetRpc_clientTickOut(Core.PlayedBy);
        TimerManager.instance.Once(DisconnectMilliseconds, Disconnect, coverBefore: true);
    }

    void Disconnect() => Core.PlayedBy?.Disconnect();

    void GivePlaceAway() => EventCenter.fire(Events.SERVER_ON_PLAYER_DISCONN_TIMEOUT, NetId);

    [Command]
    void OnCmd_clientIsThere() => resetAfk();

    [Command]
    void OnCmd_clientQuiteBattle()
    {
        Log.log("客户端主动退出游戏", NetId);
        GivePlaceAway();
    }

    /// <summary>It goes when he does what it says.</summary>
    [TargetCall]
    void OnTargetRpc_clientDoAfkTip() => LuaHelper.ShowMessageView(
        LanguageUtil.GetDescTextByKey(IdleWarningText), static () => { }, null,
        isOver: static () => BindingTable.WalkDirection != Vector2.Zero || (LuaManager.getViewObj("AgainstBattleEndView") ?? LuaManager.getViewObj("AgainstResultView")) != null);

    [TargetCall]
    void OnTargetRpc_clientTickOut()
    {
        Log.log("挂机被踢掉");
        EventCenter.fire(Events.BEKICKOUT_FROM_BATTLE_SERVER, LanguageUtil.GetDescTextByKey(KickedText), canIsTriggerLuaBoo: true);
    }
}
