using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>
/// The client's index of what can be picked up, in cells of two metres. On goods it keeps their entry; on the local
/// player it announces what he can reach whenever that may have changed; on a bot it keeps a set of his own.
/// </summary>
public sealed class GoodsGridChecker : Component
{
    /// <summary>In Training and Team battle one reaches farther than BattleConfig 17 says.</summary>
    public const float ExtraReachMetres = 0.5f;

    const float resolution = 2;
    /// <summary>How far somebody walks before he looks again.</summary>
    const float stepDistance = 0.2f;
    const int ReachRow = 17;

    static readonly Grid2D<NetworkIdentity> grid = new();
    static readonly HashSet<NetworkIdentity> neighboursGoods = [];
    /// <summary>Scratch of one look around.</summary>
    static readonly List<NetworkIdentity> candidates = [];
    static readonly List<(float Metres, NetworkIdentity Goods)> inReach = [];
    static bool isDispatching;
    static bool mustDispatchAgain;

    /// <summary>The cell that holds its entry.</summary>
    GridCell? previous;
    Vector3 lastPosition;

    static GoodsGridChecker() => Statics.OnReset(ResetGrid);

    /// <summary>The object moves, so its entry follows it every frame, and a player who stands still learns when it comes or goes.</summary>
    public bool CheckMove
    {
        get;
        set
        {
            field = value;
            SleepIfIdle();
        }
    }

    /// <summary>Keeps <see cref="Neighbours"/> up to date, for a bot.</summary>
    public bool EnableCheckNeighbours
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Neighbours.Clear();
            if (value) CheckNeighbours();
            SleepIfIdle();
        }
    }

    /// <summary>What this character can reach, while <see cref="EnableCheckNeighbours"/> is set.</summary>
    public HashSet<NetworkIdentity> Neighbours => field ??= [];

    NetworkIdentity NetIdentity => field ??= SceneObject.GetOrAdd<NetworkIdentity>();

    bool isLocalPlayer => NetIdentity.IsLocalPlayer;

    /// <summary>How many cells away something may lie that can be reached.</summary>
    static int ReachCells => (int)MathF.Ceiling(MathF.Max(GoodsBehaviour.BaseCheckDistace, AirdropGoodsBehaviour.ReachMetres) / resolution);

    static Transform? LocalPlayer => CharacterManager.GetLocalCharacter() is { IsLocalPlayer: true } player ? player.Transform : null;

    /// <summary>The checker of an object, added and started if it has none.</summary>
    public static GoodsGridChecker Of(SceneObject o)
    {
        if (o.Get<GoodsGridChecker>() is { } checker) return checker;
        checker = o.Add<GoodsGridChecker>();
        checker.Init();
        return checker;
    }

    /// <summary>What a mode's goods manager does first on a client: an empty grid, and the mode's reach for all goods to come.</summary>
    public static void BeginBattle(float extraReachMetres)
    {
        ResetGrid();
        if (BattleConfigUtils.GetBattleConfigFloat(ReachRow) is [var metres]) GoodsBehaviour.BaseCheckDistace = metres + extraReachMetres;
    }

    public static void ResetGrid()
    {
        grid.Clear();
        neighboursGoods.Clear();
    }

    /// <summary>Announces the same set again, without a look around: that is <see cref="UpdateNeighbourGoods"/>. Listeners must not keep it.</summary>
    public static void UpdateNeighboursGoods() => EventCenter.fire(Events.UpdateNeighboursGoods, neighboursGoods);

    /// <summary>A stack has grown or shrunk, which matters only within the player's reach.</summary>
    public static void OnCountChanged(NetworkIdentity goods)
    {
        if (neighboursGoods.Contains(goods)) Dispatch();
    }

    /// <summary>Whoever adds the component calls this next. Goods that nobody carries enter the grid.</summary>
    public void Init()
    {
        lastPosition = Transform.Position;
        if (Get<ICanCheck>()?.OwnerId < 0) AddToGird();
        SleepIfIdle();
    }

    public void AddToGird()
    {
        UpdateGridPosition();
        if (previous is { } cell) UpdateGoods(cell);
    }

    public void RemoveFromGird()
    {
        if (previous is { } cell) grid.Remove(cell, NetIdentity);
        previous = null;
    }

    public void RemoveFromGirdAndUpdate()
    {
        if (previous is not { } cell) return;
        RemoveFromGird();
        UpdateGoods(cell);
    }

    /// <summary>Moves the entry to where the object is, and tells nobody.</summary>
    public void UpdateGridPosition()
    {
        if (isLocalPlayer) return;
        var cell = ProjectToGrid(Transform.Position);
        RemoveFromGird();
        grid.Add(cell, NetIdentity);
        previous = cell;
    }

    /// <summary>Looks around for the local player, if a place is near him.</summary>
    public void UpdateGoodsToNoMove(Vector3 canVector3) => UpdateGoods(ProjectToGrid(canVector3));

    /// <summary>Looks around for the local player, and announces what he can reach now.</summary>
    public void UpdateNeighbourGoods() => Dispatch();

    protected override void OnFrame()
    {
        if (CheckMove) FollowMove();
        if (Vector3.DistanceSquared(Transform.Position, lastPosition) <= stepDistance * stepDistance) return;
        lastPosition = Transform.Position;
        if (isLocalPlayer) Dispatch();
        if (EnableCheckNeighbours) CheckNeighbours();
    }

    protected override void OnDestroyed() => RemoveFromGirdAndUpdate();

    void FollowMove()
    {
        if (ProjectToGrid(Transform.Position) != previous) UpdateGridPosition();
        if (LocalPlayer is not { } player || Get<ICanCheck>() is not { OwnerId: <= 0 } goods) return;
        if (MetresInReach(goods, Transform.Position, player.Position).HasValue != neighboursGoods.Contains(NetIdentity)) Dispatch();
    }

    static GridCell ProjectToGrid(Vector3 position) => grid.ProjectToGrid(position, resolution);

    static void UpdateGoods(GridCell goodsSelf)
    {
        if (LocalPlayer is not { } player) return;
        var own = ProjectToGrid(player.Position);
        if (Math.Max(Math.Abs(goodsSelf.x - own.x), Math.Abs(goodsSelf.y - own.y)) <= ReachCells) Dispatch();
    }

    /// <summary>A listener may take or drop something. Then the set is filled again after the last listener has read it.</summary>
    static void Dispatch()
    {
        mustDispatchAgain = true;
        if (isDispatching) return;
        isDispatching = true;
        try
        {
            while (mustDispatchAgain && LocalPlayer is { } player)
            {
                mustDispatchAgain = false;
                FindReachable(player.Position, neighboursGoods);
                UpdateNeighboursGoods();
            }
        }
        finally
        {
            isDispatching = false;
        }
    }

    /// <summary>Fills a set with what is free and within reach, the nearest first: lists keep that order among equals.</summary>
    static void FindReachable(Vector3 from, HashSet<NetworkIdentity> reachable)
    {
        grid.GetWithNeighbours(ProjectToGrid(from), candidates, minRange: 0, ReachCells);
        foreach (var each in candidates)
        {
            if (!each.IsAlive() || each.Get<ICanCheck>() is not { } goods) continue;
            if (goods.OwnerId > 0) each.Get<GoodsGridChecker>()?.RemoveFromGird();
            else if (MetresInReach(goods, each.Transform.Position, from) is { } metres) inReach.Add((metres, each));
        }
        inReach.Sort(static (a, b) => (a.Metres, a.Goods.NetId).CompareTo((b.Metres, b.Goods.NetId)));
        reachable.Clear();
        foreach (var (_, goods) in inReach) reachable.Add(goods);
        candidates.Clear();
        inReach.Clear();
    }

    /// <summary>How far away goods lie along the ground; null if they cannot be reached from there.</summary>
    static float? MetresInReach(ICanCheck goods, Vector3 place, Vector3 from)
    {
        var way = place - from;
        var metres = (way with { Y = 0 }).Length();
        return MathF.Abs(way.Y) <= goods.CheckHigh && metres <= goods.CheckDistace ? metres : null;
    }

    void CheckNeighbours() => FindReachable(Transform.Position, Neighbours);

    /// <summary>Goods at rest cost nothing a frame.</summary>
    void SleepIfIdle() => Enabled = CheckMove || EnableCheckNeighbours || isLocalPlayer;
}
