using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>An energy sword that waits to be drawn. It glows and sways, and tells the HUD whether the player can draw it: when that changes, and every second.</summary>
public sealed class EnergySwordGoodsBehaviour : OnGroundGoodsBehaviour
{
    const string fx_sword_2 = "Assets/GameAssets/Effect/Prefabs/Battle/fx_sword_2.prefab";
    const string fx_sword_3 = "Assets/GameAssets/Effect/Prefabs/Battle/fx_sword_3.prefab";
    /// <summary>In seconds.</summary>
    const float CheckInterval = 1;
    /// <summary>In metres.</summary>
    const float FoundDistance = 2;
    const float SwayMetres = 0.2f;
    const float SwayRadiansPerSecond = 1.5f;

    NetworkIdentity networkIdentity = null!;
    FloatingObj? floatingObj;
    float timer;
    bool isDrawing, wasOffered;

    PooledModel[] Effects => field ??= [new(Transform, TurnEffect) { Url = fx_sword_2 }, new(Transform, TurnEffect) { Url = fx_sword_3 }];

    /// <summary>Somebody begins or ceases to pull the sword out. Once touched it sways no more.</summary>
    public void SetDrawState(bool state)
    {
        isDrawing = state;
        if (state) floatingObj?.Stop();
    }

    public override void HostRecyleModelToPool()
    {
        // The model goes back to a pool from which the sword in hand comes too.
        if (floatingObj.IsAlive()) floatingObj.DestroyNow();
        base.HostRecyleModelToPool();
    }

    protected override void OnInit()
    {
        networkIdentity = Get<NetworkIdentity>()!;
        setModelUrl();
    }

    protected override void OnGameobjectLoaded(SceneObject model)
    {
        base.OnGameobjectLoaded(model);
        floatingObj = model.GetOrAdd<FloatingObj>();
        floatingObj.offset = Vector3.UnitX * SwayMetres;
        floatingObj.amplitude = SwayRadiansPerSecond;
        floatingObj.Play();
    }

    protected override void loadAndShowEffect()
    {
        if (hasDestory) return;
        foreach (var effect in Effects) effect.Show();
    }

    protected override void recyleEffect()
    {
        foreach (var effect in Effects) effect.Return();
    }

    protected override void OnFrame()
    {
        timer += Time.Delta;
        var isOffered = !isDrawing && CharacterManager.GetLocalCharacter() is { } player
            && Vector3.DistanceSquared(player.Transform.Position, Transform.Position) < FoundDistance * FoundDistance;
        if (isOffered == wasOffered && timer < CheckInterval) return;
        timer = 0;
        wasOffered = isOffered;
        EventCenter.fire(Events.FOUND_ENERGY_SWORD, networkIdentity, isOffered);
    }

    static void TurnEffect(SceneObject effect) => effect.Transform.LocalRotation = Maths.Euler(0, 0, 90);
}
