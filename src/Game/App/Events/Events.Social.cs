using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.App;

public static partial class Events
{
    /// <summary>From the scripts: somebody whom he has added. string uid, string name.</summary>
    public static readonly EventName<string, string> BATTLE_FRIEND_ADDED = new();
    /// <summary>string uid, string name, string text.</summary>
    public static readonly EventName<string, string, string> BATTLE_RECEIVE_FRIEND_MSG = new();
    /// <summary>Also for the scripts.</summary>
    public static readonly EventName<bool> BATTLE_RECEIVE_MSG_BOO = new();
    /// <summary>Also for the scripts. string uid, string text.</summary>
    public static readonly EventName<string, string> BATTLE_SEND_FRIEND_MSG = new();
    public static readonly EventName<BattleTalkInfo> CLIENT_RECEIVE_TEAM_MSG = new();
    /// <summary>BattleTalkInfo, bool recycle.</summary>
    public static readonly EventName<BattleTalkInfo, bool> CLIENT_SEND_TEAM_MSG = new();
    /// <summary>Who is in the player's own team has changed.</summary>
    public static readonly EventName CLIENT_TEAM_NUMBER_CHANGE_EVENT = new();
    /// <summary>uint player, bool speaking.</summary>
    public static readonly EventName<uint, bool> CLIENT_TEAM_NUMBER_SPEAK = new();
    public static readonly EventName FRIEND_INFO_LIST_UPDATE = new();
    public static readonly EventName QUICK_MSG_LIST_UPDATE = new();
    /// <summary>int unread.</summary>
    public static readonly EventName<int> REFRESH_FRIEND_TALK_MSG_COUNT = new();
    public static readonly EventName<SceneObject> RESET_BATTLE_TALK_VIEW = new();
    public static readonly EventName<BattleTalkInfo> SELECT_FRIEND_INFO = new();
    /// <summary>string team, byte[] message, CharacterNetCore sender.</summary>
    public static readonly EventName<string, byte[], CharacterNetCore> SERVER_RECEIVE_TEAM_MSG = new();
    public static readonly EventName TEAM_MSG_LIST_UPDATE = new();
    public static readonly EventName<BattleTalkShowClass> TEAM_MSG_SHOW_EVENT = new();

    /// <summary>The local player has chosen a mark or a phrase. uint player, int tag or item, Vector3 place, bool isItem.</summary>
    public static readonly EventName<uint, int, Vector3, bool> Quick_Mark = new();
    /// <summary>A team mate's mark has come, with the arguments of <see cref="Quick_Mark"/>.</summary>
    public static readonly EventName<uint, int, Vector3, bool> Transfer_Quick_Mark = new();
    /// <summary>uint player, int tag, Vector3 place.</summary>
    public static readonly EventName<uint, int, Vector3> Send_To_Map_Mark = new();
    /// <summary>Starts or stops <see cref="Realtime_Show_Mark"/>.</summary>
    public static readonly EventName<bool> Switch_Realtime_Show_Mark = new();
    /// <summary>What the player looks at. uint player, uint the item's network id, int its id (both 0 for none), Vector3 place.</summary>
    public static readonly EventName<uint, uint, int, Vector3> Realtime_Show_Mark = new();
}
