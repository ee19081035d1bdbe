using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>A box on the local player that feels for one kind of ride.</summary>
/// <param name="offset">Its centre, in the character's space.</param>
public abstract class RideTrigger(ELayer layer, Vector3 offset, Vector3 halfExtents) : ITriggerHandler
{
    readonly int layerMask = LayerHelper.GetLayerMask(layer);

    public bool IsTriggering { get; set; }

    public bool Check(CharacterActor actor) => Physics.OverlapBox(actor.Transform.TransformPoint(offset), halfExtents, actor.Transform.Rotation, layerMask);

    public abstract void HandleEnter(CharacterActor actor);

    public virtual void HandleStay(CharacterActor actor) { }

    public abstract void HandleExit(CharacterActor actor);

    /// <summary>What the box touches.</summary>
    protected Collider? FindRide(CharacterActor actor)
    {
        const float Nudge = 0.01f;
        var hits = new RayHit[1];
        var count = Physics.BoxCastAll(actor.Transform.TransformPoint(offset), halfExtents, actor.Transform.Rotation, Vector3.UnitY, hits, Nudge, layerMask);
        return count > 0 ? hits[0].Collider : null;
    }
}
