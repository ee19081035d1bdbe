using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.World;

/// <summary>A bunch on its way from the tree to the ground, where it leaves its bananas.</summary>
public sealed partial class FallBanana : NetWorkBehaviourBase
{
    const float FallSeconds = 1;
    const float LingerSeconds = 1;
    const float BananaGapMetres = 0.5f;

    Vector3 _fallPoint;
    int _count;
    SceneObject? model;

    /// <summary>Server, before it is spawned.</summary>
    public void Prepare(Vector3 fallPoint, int bananas)
    {
        _fallPoint = fallPoint;
        _count = bananas;
    }

    public override void onServerStart() => Tweens.Move(Transform, _fallPoint, FallSeconds).SetEase(EEase.InCubic).OnComplete(OnComplete);

    public override void onClientStart()
    {
        model = Add<ClientModelDisplay>().Display(BATTLE_RES_PATH.FALLBANANA_MODEL_URL);
        Show(hasLanded: false);
    }

    void OnComplete()
    {
        for (var i = 0; i < _count; i++)
            GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(DrugController.BananaId, Transform.Position + Vector3.UnitX * (i * BananaGapMetres), Vector3.Zero, count: 0);
        RpcFallEffect();
        After(LingerSeconds, () => NetworkServer.Destroy(SceneObject));
    }

    void Show(bool hasLanded)
    {
        if (!model.IsAlive()) return;
        var effect = model.Transform.Children[0];
        effect.SafeSetActive(hasLanded);
        model.Get<MeshRenderer>()!.Enabled = !hasLanded;
    }

    [ClientCall]
    void OnRpcFallEffect()
    {
        Show(hasLanded: true);
        AudioMgr.instance?.PlayAudioByVesk(AudioConst.BananaFall, Transform.Position);
    }
}
