using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>The model of an airdrop's crate: its parachute folds as it nears the ground, and its smoke rises however it lies.</summary>
public sealed class DecorateAirdropView : Component
{
    const float FoldsBelowMetres = 2.5f;
    const float FoldSeconds = 1;
    /// <summary>The search for the ground begins inside the crate, whose own collider it so passes over.</summary>
    const float InsideMetres = 0.6f;
    /// <summary>A crate that is on the ground when it is first seen has long lost its parachute.</summary>
    const float JustShownSeconds = 0.5f;

    /// <summary>The smoke.</summary>
    public SceneObject objEffet = null!;
    public SceneObject Parachute = null!;

    double shownAt;
    bool isFolding;

    protected override void OnEnabled()
    {
        shownAt = Time.Now;
        isFolding = false;
        Parachute.Active = true;
        Parachute.Transform.LocalScale = Vector3.One;
    }

    protected override void OnLateFrame()
    {
        if (objEffet.Active) objEffet.Transform.Rotation = Quaternion.Identity;
        if (Parachute.Active) FoldNearTheGround();
    }

    void FoldNearTheGround()
    {
        isFolding = isFolding || objEffet.Active
            || Physics.Raycast(Transform.Position + Vector3.UnitY * InsideMetres, -Vector3.UnitY, FoldsBelowMetres, LayerHelper.GetLandLayerMask());
        if (!isFolding) return;
        var size = Time.Now - shownAt < JustShownSeconds ? 0 : Parachute.Transform.LocalScale.X - Time.Delta / FoldSeconds;
        if (size > 0) Parachute.Transform.LocalScale = new Vector3(size, size * size, size);
        else Parachute.Active = false;
    }
}
