/*
 * Draws a column of controls in each debug GUI pass and hands the clicks to the NetworkManager on
 * the same object, which OnCreated looks up. One of three blocks is shown, for a running, a
 * connecting or an idle network, and the stop button comes below it. The state of the connection
 * is not stored here but read from NetworkClient and NetworkServer in each pass.
 */
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Tools;

/// <summary>Beside a network manager: a panel that starts and stops host, client and server by hand.</summary>
public sealed class R7NetworkManagerHUD : Component
{
    const int LeftPixels = 10, TopPixels = 40, WidthPixels = 215, HeightPixels = 9999;
    const float AddressUnits = 240;

    /// <summary>Each panel makes up a player's id.</summary>
    public static bool isFastTest;

    public string testPlayerId = "";
    public string gameServerSID = "";
    public string matchedPlayers = "";
    public bool showGUI = true;
    /// <summary>Pixels to the right, and down.</summary>
    public int offsetX, offsetY;

    NetworkManager manager = null!;

    static R7NetworkManagerHUD() => Statics.OnReset(() => isFastTest = false);

    protected override void OnCreated()
    {
        manager = Get<NetworkManager>()!;
        if (!isFastTest) return;
        // Takes the eight hex digits before the GUID's first hyphen, which gives an id such as
        // "player3f2a9c01".
        testPlayerId = "player" + Guid.NewGuid().ToString()[..8];
        Log.log("当前用户ID：" + testPlayerId);
    }

    protected override void OnDebugGui()
    {
        if (!showGUI || ServerConst.Settings.runOnGSE) return;
        using var panel = GuiPixels.Area(new Rect(offsetX + LeftPixels, offsetY + TopPixels, WidthPixels, HeightPixels));
        // DrawConnecting is reached only by an active client that is not yet connected, with no
        // server running here.
        if (NetworkClient.IsConnected || NetworkServer.IsActive) DrawStatus();
        else if (NetworkClient.IsActive) DrawConnecting();
        else DrawStartButtons();

        // The manager asks for a player as soon as its client is ready.
        if (NetworkClient.IsConnected && !NetworkClient.IsReady && DebugGui.Button("Client Ready")) NetworkClient.MarkReady();
        DrawStopButton();
    }

    void DrawStatus()
    {
        if (NetworkServer.IsActive) DebugGui.Box($"Server: active. Transport: UDP {NetworkServer.Port}");
        if (NetworkClient.IsConnected) DebugGui.Box("Client: address=" + manager.NetworkAddress);
    }

    void DrawConnecting()
    {
        DebugGui.Box($"Connecting to {manager.NetworkAddress}..");
        if (DebugGui.Button("Cancel Connection Attempt")) manager.StopClient();
    }

    void DrawStartButtons()
    {
        if (DebugGui.Button("Host (Server + Client)")) manager.StartHost();
        using (DebugGui.Row())
        {
            // The click is handled before the field below is read, so the client starts with the
            // address of the pass before.
            if (DebugGui.Button("Client")) manager.StartClient();
            manager.NetworkAddress = DebugGui.TextField(manager.NetworkAddress, AddressUnits);
        }
        if (DebugGui.Button("Server Only")) manager.StartServer();
    }

    /// <summary>
    /// The host is tested first, because it is server and client at once and would otherwise match
    /// the client's branch and lose only its client. A client that is still connecting gets no
    /// button here; DrawConnecting has its own.
    /// </summary>
    void DrawStopButton()
    {
        if (NetworkServer.IsActive && NetworkClient.IsConnected)
        {
            if (DebugGui.Button("Stop Host")) manager.StopHost();
        }
        else if (NetworkClient.IsConnected)
        {
            if (DebugGui.Button("Stop Client")) manager.StopClient();
        }
        else if (NetworkServer.IsActive && DebugGui.Button("Stop Server"))
        {
            manager.StopServer();
        }
    }
}
