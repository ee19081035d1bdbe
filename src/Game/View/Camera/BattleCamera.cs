using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.View;

/// <summary>The camera through which the player sees the battle. It is looked up at first use, and again whenever it is gone.</summary>
public sealed class BattleCamera
{
    const int SeenLayers = Physics.DefaultLayers & ~(1 << (int)ELayer.PoisonCircle);

    readonly RayHit[] hits = new RayHit[32];
    Camera? camera;

    public Camera? Current => camera.IsAlive() ? camera : camera = Scenes.FindByTag(ETag.FpCamera)?.Get<Camera>();

    /// <summary>The nearest thing under the crosshair, from the player on. His own figure and unseen zones are not in the way.</summary>
    public bool LooksAt(out RayHit nearest)
    {
        nearest = default;
        if (Current is not { } eye) return false;
        var player = CharacterManager.GetLocalCharacter()?.Transform;
        foreach (var hit in hits.AsSpan(0, Physics.RaycastAll(eye.SightStart, eye.Transform.Forward, hits, layers: SeenLayers)))
        {
            var isOwn = player != null && (hit.Collider.Transform == player || hit.Collider.Transform.IsBelow(player));
            if (!isOwn && IsSeen(hit.Collider) && (nearest.IsEmpty || hit.Distance < nearest.Distance)) nearest = hit;
        }
        return !nearest.IsEmpty;
    }

    static bool IsSeen(Collider collider) =>
        !collider.IsTrigger || collider.SceneObject.Layer is ELayer.Water or ELayer.Damageable || collider.SceneObject.GetInParents<ICanCheck>() != null;
}
