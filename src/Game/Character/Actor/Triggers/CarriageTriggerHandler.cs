/*
 * Hangs a character under the transform of a carriage, so that he moves along with it, and lets
 * him go when the carriage is no longer felt. Check only answers whether the box touches one, and
 * HandleEnter casts the same box to learn which. Enter and exit also fire the camera follow switch
 * for the local player.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Lets a character ride along with the carriage that it stands in.</summary>
public sealed class CarriageTriggerHandler : ITriggerHandler
{
    /// <summary>The box under the feet that feels for a carriage.</summary>
    static readonly Vector3 offset = new(0, -0.5f, 0);
    /// <summary>
    /// Half sizes: centred 0.5 m below the pivot, the box reaches from the pivot down to 1 m under
    /// it.
    /// </summary>
    static readonly Vector3 halfExtents = new(0.2f, 0.5f, 0.2f);
    static readonly int layerMask = LayerHelper.GetLayerMask(ELayer.Carriage);

    readonly RayHit[] hits = new RayHit[8];

    public bool IsTriggering { get; set; }

    public bool Check(CharacterActor actor) => Physics.OverlapBox(Feeler(actor), halfExtents, actor.Transform.Rotation, layerMask);

    public void HandleEnter(CharacterActor actor)
    {
        EngineLog.Info("Enter Cableway");
        SwitchCameraLag(actor, isOn: false);
        // The array is reused, so only the count tells whether its first entry belongs to this
        // cast.
        var count = Physics.BoxCastAll(Feeler(actor), halfExtents, actor.Transform.Rotation, actor.Transform.Forward, hits, halfExtents.Z, layerMask);
        if (count == 0) return;
        actor.Transform.SetParent(hits[0].Collider.Transform);
        EngineLog.Info("Enter carriage");
    }

    public void HandleStay(CharacterActor actor) { }

    public void HandleExit(CharacterActor actor)
    {
        EngineLog.Info("Exit carriage");
        SwitchCameraLag(actor, isOn: true);
        actor.Transform.SetParent(null);
    }

    static Vector3 Feeler(CharacterActor actor) => actor.Transform.TransformPoint(offset);

    static void SwitchCameraLag(CharacterActor actor, bool isOn)
    {
        if (actor.IsLocalPlayer) EventCenter.fire(Events.SWITCH_CHECK_CAMERA_FOLLOW, isOn);
    }
}
