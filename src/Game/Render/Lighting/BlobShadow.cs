using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Render;

/// <summary>A dark spot below a character. Where no shadows are drawn, it alone tells where he stands and how high he jumps.</summary>
public sealed class BlobShadow : Component
{
    const string Path = "Assets/GameAssets/Effect/Body/BlobShadow.prefab";
    const float SeenMetres = 40;
    /// <summary>So high above the ground, he leaves no spot.</summary>
    const float FadeMetres = 4;
    const float RayLiftMetres = 0.5f;
    /// <summary>Paving and floors are drawn a little above what one walks on.</summary>
    const float SpotLiftMetres = 0.05f;

    public SceneObject Spot = null!;

    CharacterActor? actor;

    public static void AddTo(CharacterActor actor)
    {
        if (ResHelper.LoadGameObject(Path)?.Get<BlobShadow>() is not { } shadow) return;
        shadow.actor = actor;
        shadow.Transform.SetParent(actor.Transform, keepLocal: true);
    }

    protected override void OnLateFrame() => Spot.Active = IsWanted() && LayOnGround(Spot.Transform, Transform.Position);

    bool IsWanted()
    {
        if (Quality.Shadows != EShadows.Off) return false;
        // Outside a battle it is part of a figure's template.
        if (actor == null) return true;
        if (actor is not { clientAvatarRenderable: true, avatar.SceneObject.Active: true }) return false;
        if (actor.PoseState == eActorState.Swimming) return false;
        return CameraHelper.GetCurrentCamera() is { } camera && Vector3.Distance(camera.Transform.Position, Transform.Position) < SeenMetres;
    }

    /// <summary>Lays a flat thing below somebody's feet, the smaller the higher he is. False if there is no ground near them.</summary>
    internal static bool LayOnGround(Transform spot, Vector3 feet)
    {
        var from = feet + Vector3.UnitY * RayLiftMetres;
        if (!Physics.Raycast(from, -Vector3.UnitY, out var ground, FadeMetres, LayerHelper.GetEnviromentLayerMask(), triggers: false)) return false;
        spot.SetPositionAndRotation(ground.Point + ground.Normal * SpotLiftMetres, Maths.FromTo(Vector3.UnitY, ground.Normal));
        spot.LocalScale = new Vector3(Maths.InverseLerp(FadeMetres, RayLiftMetres, ground.Distance));
        return true;
    }
}
