using Tavrin.App;
using Tavrin.Network;

namespace Tavrin.Battle;

public abstract partial class GameModeBase
{
    /// <summary>This client was told to settle. It does so once, however often it is told.</summary>
    public bool clientHasSettle { get; private set; }

    public override void onClientInit() => ClientInitGameMode();

    public override void onClientAddListener() => EventCenter.register(Events.CLIENT_REQUEST_GAMEMODE, ClientInitGameMode);

    public override void onClientRemoveListener() => EventCenter.unRegister(Events.CLIENT_REQUEST_GAMEMODE, ClientInitGameMode);

    public void callClientHasSettle() => clientHasSettle = true;

    /// <summary>The battle is over for this client.</summary>
    /// <param name="isActiveQuit">For him alone: he died or quit.</param>
    protected virtual void clientDoSettle(bool isActiveQuit) { }

    /// <summary>It is time for the result screen. Several may ask for it.</summary>
    protected virtual void ClientEnterSettle() { }

    void ClientInitGameMode() => EventCenter.fire(Events.CLIENT_RESPON_GAMEMODE, this);

    [TargetCall]
    void OnTargetRpc_callBeginSettle(bool isActiveQuit)
    {
        if (!clientHasSettle)
        {
            Log.log("服务器通知结算", isActiveQuit);
            callClientHasSettle();
            CommonTool.SendWeaponEvent();
            clientDoSettle(isActiveQuit);
        }
        // The others go when they have seen the end.
        if (isActiveQuit) ClientEnterSettle();
    }

    [ClientCall] void OnRpc_ClientEnd() => EventCenter.fire(Events.CLIENT_END_BATTLE);

    [ClientCall] void OnRpc_ClientEnterSettle() => ClientEnterSettle();
}
