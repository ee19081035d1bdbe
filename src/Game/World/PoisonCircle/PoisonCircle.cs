using System.Numerics;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>
/// The circle that shrinks level by level onto a safe circle, and hurts whoever is outside it. The outer circle is the
/// current one, the inner the safe one. Their points count from the map's centre, with y for the world's z.
/// </summary>
public sealed partial class PoisonCircle : NetBehaviourSingleBase
{
    [Synced] public partial Vector2 mPoint_outer { get; set; }

    [Synced] public partial Vector2 mPoint_inner { get; set; }

    [Synced] public partial float mRadius_inner { get; set; }

    [Synced] public partial float mRadius_outer { get; set; }

    /// <summary>The level whose safe circle is the target.</summary>
    [Synced] public partial int LevelIndex { get; set; }

    /// <summary>Seconds until the circle shrinks.</summary>
    [Synced(nameof(OnUpdateSafeTime))] public partial int mPoisonSafeTime { get; set; }

    /// <summary>Seconds that are left of the shrinking. Between two of them it keeps its last value.</summary>
    [Synced(nameof(OnUpdatePoisonMoveTime))] public partial float remainCircleMoveTime { get; set; }

    [Synced] public partial float mCircleMoveTotalTime { get; set; }

    [Synced(nameof(OnStartBattle))] public partial bool isStartBattle { get; set; }

    [Synced(nameof(OnPoisoning))] public partial bool poisoning { get; set; }

    /// <summary>The level again, written last, so that its hook sees all of a change.</summary>
    [Synced(nameof(OnUpdateLevel))] public partial int UpdateLevel { get; set; }

    /// <summary>In metres.</summary>
    public Vector2 MapSize = new(IslandSize.Side);
    /// <summary>The current circle as an object: its local position is the centre, its local scale x and z the diameter.</summary>
    public Transform PoisonArea = null!;
    /// <summary>The same for the safe circle.</summary>
    public Transform SafeArea = null!;

    /// <summary>Stands at the map's centre.</summary>
    Transform poisonTransParent = null!;

    public PoisonCircleSetting PoisonCircleSetting { get; private set; } = new([]);

    /// <summary>Whether it hurts to be outside.</summary>
    public bool Poisoning => poisoning;

    /// <summary>In the world.</summary>
    public Vector3 OuterCenter => poisonTransParent.TransformPoint(OnGround(mPoint_outer));

    /// <summary>In the world.</summary>
    public Vector3 InnerCenter => poisonTransParent.TransformPoint(OnGround(mPoint_inner));

    public float OuterRadius => mRadius_outer;

    public float InnerRadius => mRadius_inner;

    PoisonCircleLevel[] poisonCircleLevels => PoisonCircleSetting.PoisonCircleLevels;

    /// <summary>Whether a point, counted from the map's centre, lies in the current circle or on its edge.</summary>
    bool CheckInSafe(Vector2 position) => Vector2.DistanceSquared(position, mPoint_outer) <= mRadius_outer * mRadius_outer;

    /// <summary>Whether a place in the world lies in the current circle. The edge counts as outside.</summary>
    public bool CalcInSafe(Vector3 worldPos) => Vector2.Distance(FromWorld(worldPos), mPoint_outer) < mRadius_outer;

    public override void onCommonInit()
    {
        base.onCommonInit();
        if (!IsServer) PoisonCircleSetting = PoisonCircleSetting.Read();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        poisonTransParent = PoisonArea.Parent!;
    }

    static Vector3 OnGround(Vector2 point) => new(point.X, 0, point.Y);

    static void Place(Transform circle, Vector2 centre, float radius)
    {
        circle.LocalPosition = OnGround(centre) with { Y = circle.LocalPosition.Y };
        circle.LocalScale = new Vector3(2 * radius, circle.LocalScale.Y, 2 * radius);
    }

    void PlaceCircles()
    {
        Place(PoisonArea, mPoint_outer, mRadius_outer);
        Place(SafeArea, mPoint_inner, mRadius_inner);
    }

    Vector2 FromWorld(Vector3 place) => place.XZ() - MapSize / 2;
}
