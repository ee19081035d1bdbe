using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Knows the map's markers: where players wait, and where this battle opens.</summary>
public sealed partial class MapManager : NetBehaviourSingleBase
{
    const float ElbowRoomMetres = 1;

    static readonly List<Transform> readyPositions = [];
    static readonly List<Transform> startPositions = [];
    static readonly Dictionary<int, NetworkIdentity> readyIndex2Player = [];
    static readonly Dictionary<NetworkIdentity, int> player2ReadyIndex = [];

    static MapManager() => Statics.OnReset(() =>
    {
        readyPositions.Clear();
        startPositions.Clear();
        ClearReadySlots();
    });

    /// <summary>Which start marker this battle uses; −1 when the map has none.</summary>
    [Synced(nameof(OnSetStartTransform))] public partial int StartPositionIndex { get; set; } = -1;

    /// <summary>Where the battle opens; null when the map has no start marker.</summary>
    public Transform? StartPoint
    {
        // A client may hear the index before its logic scene has loaded.
        get => field ??= startPositions.ElementAtOrDefault(StartPositionIndex);
        private set;
    }

    public static void RegisterReadyPosition(Transform marker) => Register(readyPositions, marker);

    public static void UnRegisterReadyPosition(Transform marker) => readyPositions.Remove(marker);

    public static void RegisterStartPosition(Transform marker) => Register(startPositions, marker);

    public static void UnRegisterStartPosition(Transform marker) => startPositions.Remove(marker);

    /// <summary>On the server: moves a player to his ready slot, if the map has any.</summary>
    public void SetPlayerToReadyPosition(NetworkIdentity player) => Place(player, ServerGetReadyPosition(player));

    /// <summary>The marker of a player's slot, which he keeps. Those who find no free one share the last.</summary>
    public Transform? ServerGetReadyPosition(NetworkIdentity player)
    {
        Prune(readyPositions);
        if (readyPositions.Count == 0) return null;
        if (!player2ReadyIndex.TryGetValue(player, out var slot))
        {
            slot = Randoms.Range(0, readyPositions.Count);
            while (readyIndex2Player.ContainsKey(slot)) slot++;
            readyIndex2Player[slot] = player;
            player2ReadyIndex[player] = slot;
        }
        return readyPositions[Math.Min(slot, readyPositions.Count - 1)];
    }

    /// <summary>On a client: moves the local player to any ready marker.</summary>
    public void SetPlayerReadyPosition()
    {
        if (NetworkClient.IsActive) Place(NetworkClient.LocalPlayer, ClientGetReadyPosition());
    }

    /// <summary>
    /// The marker on which the server has put him, or another one if somebody stands there. Friends come at the same moment,
    /// and would not see each other on a place that they have chosen themselves.
    /// </summary>
    public Transform? ClientGetReadyPosition()
    {
        Prune(readyPositions);
        var choices = readyPositions.FindAll(IsVacant) is { Count: > 0 } vacant ? vacant : readyPositions;
        if (choices.Count == 0) return null;
        var any = choices[Randoms.Range(0, choices.Count)];
        return choices.Find(static marker => NetworkClient.LocalPlayer is { } player && IsAt(player.Transform, marker)) ?? any;
    }

    static bool IsVacant(Transform marker) =>
        CharacterManager.GetVisibleCharactersClient()?.Values.Any(other => other.IsAlive() && !other.IsLocalPlayer && IsAt(other.Transform, marker)) != true;

    static bool IsAt(Transform player, Transform marker) => Vector3.Distance(player.Position, marker.Position) < ElbowRoomMetres;

    public override void onServerInit()
    {
        Prune(startPositions);
        StartPositionIndex = startPositions.Count == 0 ? -1 : Randoms.Range(0, startPositions.Count);
    }

    public override void onServerAddListener() => EventCenter.register(Events.SERVER_ADD_PLAYER, OnServerAddPlayer);

    public override void onServerRemoveListener() => EventCenter.unRegister(Events.SERVER_ADD_PLAYER, OnServerAddPlayer);

    public override void onCommonClear()
    {
        base.onCommonClear();
        ClearReadySlots();
    }

    void OnServerAddPlayer(NetworkIdentity player, CreatePlayerMessage message)
    {
        var isTooLate = BattleHelper.GetNetManager<ParachutingManager>() is { HasLaunched: true } && player.Get<CharacterData>() is { IsRealPlayer: true };
        if (!isTooLate) SetPlayerToReadyPosition(player);
    }

    void OnSetStartTransform(int old, int now) => StartPoint = startPositions.ElementAtOrDefault(now) ?? StartPoint;

    [TargetCall]
    void OnTargetSetPlayerReadyPosition(Vector3 position, Vector3 eulerAngles) =>
        NetworkClient.LocalPlayer?.Transform.SetPositionAndRotation(position, Maths.Euler(eulerAngles));

    /// <summary>Markers stand in the order of their scene, so that an index means the same one on every side.</summary>
    static void Register(List<Transform> markers, Transform marker)
    {
        Prune(markers);
        var before = markers.FindLastIndex(other => other.SiblingIndex <= marker.SiblingIndex);
        markers.Insert(before + 1, marker);
    }

    static void Prune(List<Transform> markers) => markers.RemoveAll(static marker => !marker.IsAlive());

    static void Place(NetworkIdentity? player, Transform? marker)
    {
        if (player.IsAlive() && marker != null) player.Transform.SetPositionAndRotation(marker.Position, marker.Rotation);
    }

    static void ClearReadySlots()
    {
        readyIndex2Player.Clear();
        player2ReadyIndex.Clear();
    }
}
