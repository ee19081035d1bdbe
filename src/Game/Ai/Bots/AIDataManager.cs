using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Ai;

/// <summary>The server's records of the bots: all of them, the spare ones, and whose client simulates which.</summary>
public sealed partial class AIDataManager
{
    /// <summary>Rows of <c>AIConfig</c>.</summary>
    public const int AI_LEVEL_ID_LOW = 1;
    public const int AI_LEVEL_ID_MID = 2;
    public const int AI_LEVEL_ID_HIGH = 3;

    /// <summary>A bot was handed to a client: its connection, the bot's net id and its level.</summary>
    public Action<Connection, uint, int>? onGranted;
    /// <summary>A bot was taken from a client that is still there.</summary>
    public Action<Connection, uint>? onRevoked;
    public Action<NetworkIdentity, bool>? onSetAIVisible;

    /// <summary>The dead too.</summary>
    readonly List<NetworkIdentity> aiObjects = [];
    /// <summary>The last is handed out first.</summary>
    readonly List<NetworkIdentity> sparedAIObjects = [];
    readonly Dictionary<uint, NetworkIdentity> sparedAIDict = [];
    readonly Dictionary<uint, AIInfo> aiInfos = [];
    readonly SimulationShares shares = new();

    /// <summary>The players who may be given bots.</summary>
    public List<uint> playerIds { get; } = [];

    public int AICount => aiObjects.Count;

    public int PlayerCount => playerIds.Count;

    public int SparedAICount => sparedAIObjects.Count;

    /// <summary>Those that live, but are not in the world.</summary>
    public int HiddenAICount => aiInfos.Values.Count(static info => !info.Visible);

    /// <summary>The bots that each player's client simulates, by his net id, in the order in which he got them.</summary>
    public Dictionary<uint, List<NetworkIdentity>> AllAiWithPlayer => shares.ByPlayer;

    /// <summary>Registers a bot, as a spare one. Throws for one that is known.</summary>
    public void AddAI(NetworkIdentity identity, int level, bool spawned)
    {
        aiInfos.Add(identity.NetId, new AIInfo(identity) { LevelID = level, Visible = spawned });
        aiObjects.Add(identity);
        MakeSpare(identity);
    }

    public void AddSparedAi(NetworkIdentity identity)
    {
        if (!sparedAIObjects.Contains(identity)) sparedAIObjects.Add(identity);
    }

    /// <summary>Forgets a bot that died. It still counts in <see cref="AICount"/>, and its client keeps it until it is revoked.</summary>
    public NetworkIdentity? RemoveAI(uint netId)
    {
        if (NetworkServer.Objects.Find(netId) is not { } bot) return null;
        TakeFromSpares(bot);
        aiInfos.Remove(netId);
        shares.Remove(bot);
        return bot;
    }

    public NetworkIdentity GetAI(int index) => aiObjects[index];

    public NetworkIdentity? GetAI(uint netId) => aiObjects.Find(bot => bot.NetId == netId);

    /// <summary>Null for the dead.</summary>
    public AIInfo? GetAIInfo(uint netId) => aiInfos.GetValueOrDefault(netId);

    public NetworkIdentity? GetSparedAI(int index) => sparedAIObjects.ElementAtOrDefault(index);

    public NetworkIdentity? GetSparedAI(uint netId) => sparedAIDict.GetValueOrDefault(netId);

    /// <summary>A copy of the player's list; null when he has none.</summary>
    public NetworkIdentity[]? GetPlayerAI(uint playerNetId) => AllAiWithPlayer.GetValueOrDefault(playerNetId)?.ToArray();

    public void AddPlayer(uint netId)
    {
        if (!playerIds.Contains(netId)) playerIds.Add(netId);
    }

    public void RemovePlayer(uint netId) => playerIds.Remove(netId);

    public uint GetPlayerID(int index) => playerIds[index];

    public void Clear()
    {
        aiObjects.Clear();
        aiInfos.Clear();
        AllAiWithPlayer.Clear();
    }

    /// <summary>A hidden bot is sent to no client, and its animator rests.</summary>
    public void SetVisibility(NetworkIdentity identity, bool visible)
    {
        if (GetAIInfo(identity.NetId) is not { } info) return;
        info.Visible = visible;
        onSetAIVisible?.Invoke(identity, visible);
        identity.SceneObject.GetInChildren<Animator>()?.Enabled = visible;
    }

    public void SetAllVisibility(bool visible)
    {
        foreach (var bot in aiObjects) SetVisibility(bot, visible);
    }

    void MakeSpare(NetworkIdentity bot)
    {
        AddSparedAi(bot);
        sparedAIDict[bot.NetId] = bot;
    }

    void TakeFromSpares(NetworkIdentity bot)
    {
        sparedAIObjects.Remove(bot);
        sparedAIDict.Remove(bot.NetId);
    }

    public sealed class AIInfo(NetworkIdentity identity)
    {
        public bool Visible { get; set; }

        /// <summary>A row of <c>AIConfig</c>.</summary>
        public int LevelID { get; set; }

        /// <summary>It has been given its weapons.</summary>
        public bool Equiped { get; set; }

        /// <summary>When it last came into a Survival battle.</summary>
        public double PlacedTime { get; set; }

        public NetworkIdentity Identity { get; } = identity;
    }
}
