using Tavrin.Character;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>An amber ring round the feet of this client's own player, so that he finds himself: before the battle, and as he starts into it.</summary>
public sealed class OwnRing : Component
{
    const string Path = "Assets/GameAssets/Effect/Body/OwnRing.prefab";
    const float StartSeconds = 3;

    public SceneObject Ring = null!;

    CharacterActor? actor;
    double endsAt;

    public static void AddTo(CharacterActor actor)
    {
        if (ResHelper.LoadGameObject(Path)?.Get<OwnRing>() is not { } ring) return;
        ring.actor = actor;
        ring.Transform.SetParent(actor.Transform, keepLocal: true);
    }

    protected override void OnLateFrame()
    {
        if (actor == null) return;
        // From either of these he comes to life.
        if (actor.Core.StateComp.CurStateType is EStateType.Ready or EStateType.Died) endsAt = Time.Now + StartSeconds;
        Ring.Active = Time.Now < endsAt && !actor.Died && actor.clientAvatarRenderable && BlobShadow.LayOnGround(Ring.Transform, Transform.Position);
    }
}
