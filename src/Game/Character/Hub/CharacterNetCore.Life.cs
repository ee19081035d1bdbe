/*
 * Passes each life-cycle hook of a player on to the components beside it, whose own start and stop
 * hooks are sealed and empty, so a hook that is not relayed here would not reach them. Around the
 * relays it logs creation and destruction, names the object and fires the client events that
 * announce a player's coming and going.
 */
using Tavrin.App;

namespace Tavrin.Character;

public sealed partial class CharacterNetCore
{
    /// <summary>
    /// With net id 42, a human is player_42 and a bot player_AI_42; on his own client the local
    /// player is localPlayer_42 instead.
    /// </summary>
    string NameForOthers => (CharData.IsRealPlayer ? "player_" : "player_AI_") + NetId;

    public override void onCommonInit()
    {
        Log.log("玩家创建", NetId, Util.getCurTimeStr());
        TellComponents(static component => component.onCommonInit());
    }

    public override void onCommonClear()
    {
        Log.log("玩家销毁", NetId, Util.getCurTimeStr());
        TellComponents(static component => component.onCommonClear());
    }

    public override void onServerDressUp() => TellComponents(static component => component.onServerDressUp());

    public override void onServerInit()
    {
        TellComponents(static component => component.onServerInit());
        // Named after the components' init, so IsRealPlayer is read as they left it.
        name = NameForOthers;
    }

    public override void onServerAddListener() => TellComponents(static component => component.onServerAddListener());

    public override void onServerStart() => TellComponents(static component => component.onServerStart());

    public override void onServerRemoveListener() => TellComponents(static component => component.onServerRemoveListener());

    public override void onServerStop() => TellComponents(static component => component.onServerStop());

    public override void onServerClear() => TellComponents(static component => component.onServerClear());

    public override void onClientDreeUp()
    {
        // Fired before the relay, so listeners meet a character whose components have not been
        // dressed up yet. The id goes out as an int here, but uncast in the destroy event.
        EventCenter.fire(Events.CLIENT_CREATE_PLAYER, (int)NetId, IsLocalPlayer, this);
        TellComponents(static component => component.onClientDreeUp());
    }

    public override void onClientInit()
    {
        TellComponents(static component => component.onClientInit());
        name = IsLocalPlayer ? "localPlayer_" + NetId : NameForOthers;
    }

    public override void onClientAddListener() => TellComponents(static component => component.onClientAddListener());

    public override void onClientAddListenerLocal() => TellComponents(static component => component.onClientAddListenerLocal());

    public override void onClientStart() => TellComponents(static component => component.onClientStart());

    public override void onClientRemoveListener() => TellComponents(static component => component.onClientRemoveListener());

    public override void onClientRemoveListenerLocal() => TellComponents(static component => component.onClientRemoveListenerLocal());

    public override void onClientStop()
    {
        TellComponents(static component => component.onClientStop());
        Log.log("客户端，当玩家被销毁", NetId);
        // Fired last, so listeners run when the components have already stopped but have not yet
        // been told to clear.
        EventCenter.fire(Events.CLIENT_DESTORY_PLAYER, NetId);
    }

    public override void onClientClear() => TellComponents(static component => component.onClientClear());
}
