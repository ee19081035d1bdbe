using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>The carrier of an airdrop: it flies to a point, lets its crate go, and flies on out of sight.</summary>
public sealed partial class Paradrop : NetWorkBehaviourBase
{
    const int OnwardMetres = 1500;

    /// <summary>It still holds its crate.</summary>
    [Synced(nameof(OnAirdropPointActiveChanged))] public partial bool airdropPointActive { get; set; } = true;

    /// <summary>Where the crate leaves it.</summary>
    public Transform airdropPoint = null!;

    int _speed = 1;
    int _dropSpeed = 1;
    int _effectShowTime;
    List<int> _goodsIs = [];

    PooledModel View => field ??= new PooledModel(Transform, _ => ShowCrate()) { Url = BATTLE_RES_NAME.RES_AIRDROP };

    /// <summary>Server: begins the flight. Speeds are metres a second, and above 0.</summary>
    /// <param name="effectShowTime">Seconds that the landed crate smokes.</param>
    public void MoveTo(Vector3 point, int speed, int dropSpeed, int effectShowTime, List<int> goodsIs)
    {
        _speed = speed;
        _dropSpeed = dropSpeed;
        _effectShowTime = effectShowTime;
        _goodsIs = goodsIs;
        var way = point - Transform.Position;
        if (way != Vector3.Zero) Transform.Rotation = Maths.LookRotation(way, Vector3.UnitY);
        Tweens.Move(Transform, point, way.Length() / speed).SetEase(EEase.Linear).OnComplete(OnComplete);
    }

    public override void onClientDreeUp() => View.Show();

    public override void onClientClear() => View.Return();

    void OnComplete()
    {
        Tweens.Move(Transform, Transform.Position + Transform.Forward * OnwardMetres, OnwardMetres / _speed).SetEase(EEase.Linear).OnComplete(OnFlyCompleted);
        if (BattleHelper.CreateResourcePrefab(RESOURCES_RES_NAME.COMMON_DECORATEAIRDROP, Transform.Parent)?.Get<DecorateAirdrop>() is not { } crate) return;
        crate.Transform.SetPositionAndRotation(airdropPoint.Position, Quaternion.Identity);
        NetworkServer.Spawn(crate.SceneObject);
        crate.ToGround(_dropSpeed);
        crate.HideEffectTime = _effectShowTime;
        crate.CreateGoods(_goodsIs);
        airdropPointActive = false;
    }

    void OnFlyCompleted() => NetworkServer.Destroy(SceneObject);

    void OnAirdropPointActiveChanged(bool old, bool now) => ShowCrate();

    void ShowCrate()
    {
        airdropPoint.SceneObject.Active = airdropPointActive;
        View.Shown?.Get<AirdropView>()?.GetAirdrop()?.SceneObject.Active = airdropPointActive;
    }
}
