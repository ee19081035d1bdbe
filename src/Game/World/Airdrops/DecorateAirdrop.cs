using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>The crate of an airdrop. It sinks to the ground with its goods below it in the tree, and smokes for a while.</summary>
public sealed partial class DecorateAirdrop : NetWorkBehaviourBase, ICanCheck
{
    const float GroundSearchMetres = 1000;
    /// <summary>This last stretch is left to physics, which fits the crate to the ground.</summary>
    const float FreeFallMetres = 1;
    const float Kilograms = 200;
    const float _drag = 10;
    const float SinkSeconds = 0.1f;

    /// <summary>Seconds of smoke.</summary>
    [Synced] public partial int HideEffectTime { get; set; } = 60;

    [Synced(nameof(ShowEffect))] public partial bool IsShowEffect { get; set; }

    public Type ClientBehaviourType => typeof(DecorateAirdrop);

    public int OwnerId => -1;

    public int ThrowId => -1;

    string ICanCheck.Name => "";

    public float CheckDistace { get; set; } = AirdropGoodsBehaviour.ReachMetres;

    public float CheckHigh { get; set; } = AirdropGoodsBehaviour.ReachHeightMetres;

    /// <summary>Client: null until the model has loaded.</summary>
    public DecorateAirdropView? decorateAirdropDisplay => View.Shown?.Get<DecorateAirdropView>();

    PooledModel View => field ??= new PooledModel(Transform, _ => ShowEffect(false, IsShowEffect)) { Url = BATTLE_RES_NAME.RES_DECORATEAIRDROPVIEW };

    /// <summary>Server: begins to sink. Over nothing it stays where it is.</summary>
    /// <param name="speed">Metres a second.</param>
    public void ToGround(float speed)
    {
        if (Physics.Raycast(Transform.Position, -Vector3.UnitY, out var hit, GroundSearchMetres, LayerHelper.GetLandLayerMask()))
            Tweens.Move(Transform, hit.Point + Vector3.UnitY * FreeFallMetres, hit.Distance / speed).SetEase(EEase.Linear).OnComplete(OnComplete);
        else FallGroundMovement.LogNoGround(Transform.Position);
    }

    /// <summary>Server: puts goods into it.</summary>
    public void CreateGoods(List<int> goodsIs)
    {
        foreach (var id in goodsIs) GoodsCreator.SpawnGoods<AirdropGoodsBehaviour>(id, Identity, count: 0);
    }

    public override void onClientInit() => GoodsGridChecker.Of(SceneObject).CheckMove = true;

    public override void onClientStart() => View.Show();

    public override void onClientClear() => View.Return();

    protected override void OnTriggerEnter(Collider other)
    {
        if (IsServer && other.SceneObject.Layer == ELayer.Water) After(SinkSeconds, StopGravityDelay);
    }

    void OnComplete()
    {
        IsShowEffect = true;
        After(HideEffectTime, HideEffect);
        var body = Add<RigidBody>();
        body.Mass = Kilograms;
        body.Drag = _drag;
    }

    void HideEffect() => IsShowEffect = false;

    void StopGravityDelay() => Get<RigidBody>()?.IsKinematic = true;

    void ShowEffect(bool old, bool now) => decorateAirdropDisplay?.objEffet.Active = now;
}
