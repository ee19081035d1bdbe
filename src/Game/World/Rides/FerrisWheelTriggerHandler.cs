using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Carries somebody along, upright, who stands on the wheel itself.</summary>
public sealed class FerrisWheelTriggerHandler() : RideTrigger(ELayer.FerrisWheel, new Vector3(0, -0.5f, 0), new Vector3(0.2f, 0.5f, 0.2f))
{
    public override void HandleEnter(CharacterActor actor)
    {
        EngineLog.Info("Enter FerrisWheel");
        if (actor.IsLocalPlayer) EventCenter.fire(Events.SWITCH_CHECK_CAMERA_FOLLOW, false);
        EnterWheel(actor);
    }

    public override void HandleStay(CharacterActor actor) => RideRules.StandUpright(actor.Transform);

    public override void HandleExit(CharacterActor actor)
    {
        EngineLog.Info("Exit FerrisWheel");
        if (actor.IsLocalPlayer) EventCenter.fire(Events.SWITCH_CHECK_CAMERA_FOLLOW, true);
        actor.Transform.SetParent(null);
        RideRules.StandUpright(actor.Transform);
    }

    void EnterWheel(CharacterActor actor)
    {
        if (FindRide(actor) is { } ferrisWheel) actor.Transform.SetParent(ferrisWheel.Transform);
    }
}
