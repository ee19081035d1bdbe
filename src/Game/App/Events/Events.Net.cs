using Tavrin.Battle;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.App;

public static partial class Events
{
    /// <summary>A ping was answered. Two floats: its one-way delay and the average of the last ones, in milliseconds.</summary>
    public static readonly EventName<float, float> BATTLE_DELAY_INFO = new();
    /// <summary>The player is asked whether to reconnect. Also for the scripts.</summary>
    public static readonly EventName CLIENT_RECONNECT_ASKED = new();
    /// <summary>Also for the scripts.</summary>
    public static readonly EventName CLIENT_RECONNECT_CANCEL = new();
    /// <summary>Also for the scripts.</summary>
    public static readonly EventName CLIENT_RECONNECT_CONFIRM = new();
    /// <summary>Also for the scripts. int code.</summary>
    public static readonly EventName<int> HOST_DEBUG_BATTLE_ERROR = new();
    public static readonly EventName<GameSessionActiveMsg> MSG_GSE_GAME_SESSION_ACTIVE = new();
    /// <summary>Also for the scripts, which learn the <see cref="EForcedExit"/> too. string text, bool.</summary>
    public static readonly EventName<string, bool> QUITE_BATTLE_SCENE_FORCE = new();
    public static readonly EventName<NetworkIdentity, CreatePlayerMessage> SERVER_ADD_PLAYER = new();
    /// <summary>uint player, int connection.</summary>
    public static readonly EventName<uint, int> SERVER_PLAYER_DISLINKED = new();
    /// <summary>uint player, int connection.</summary>
    public static readonly EventName<uint, int> SERVER_PLAYER_LINKED = new();
    /// <summary>uint player.</summary>
    public static readonly EventName<uint> SERVER_PLAYER_RECONNECT = new();
    /// <summary>Also for the scripts.</summary>
    public static readonly EventName<EPlayMode> SHOW_BATTLE_VIEW = new();
}
