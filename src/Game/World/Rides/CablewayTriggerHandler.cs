using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Offers a cable that hangs up to ten metres overhead: once a visit, and again a moment after a ride, when he stands.</summary>
public sealed class CablewayTriggerHandler() : RideTrigger(ELayer.Cableway, new Vector3(0, 5, 0), new Vector3(1, 5, 1))
{
    /// <summary>Whoever presses the key to get off just after the cable has put him down does not mean to ride back.</summary>
    const float PauseSeconds = 1;

    bool isEnter;
    double lastRideTime;

    public override void HandleEnter(CharacterActor actor)
    {
        EngineLog.Info("Enter Cableway");
        EnterCableway(actor);
    }

    public override void HandleStay(CharacterActor actor)
    {
        if (actor.IsOnCableway)
        {
            isEnter = false;
            lastRideTime = Time.Now;
        }
        else if (actor.Controller is { IsGrounded: true } && Time.Now >= lastRideTime + PauseSeconds) EnterCableway(actor);
    }

    public override void HandleExit(CharacterActor actor)
    {
        EngineLog.Info("Exit Cableway");
        EventCenter.fire(Events.TRIGER_EXIT_CABLEWAY);
        isEnter = false;
    }

    void EnterCableway(CharacterActor actor)
    {
        if (isEnter) return;
        isEnter = true;
        if (FindRide(actor) is MeshCollider { Mesh: { } mesh } cable) actor.Core.GetNetComponent<SceneInteraction>()?.CheckCableway(cable.Transform, mesh.Name);
        EventCenter.fire(Events.TRIGER_ENTER_CABLEWAY);
    }
}
