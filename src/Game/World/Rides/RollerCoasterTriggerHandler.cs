using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>To step on the coaster's track is to board, and to leave it is to get off.</summary>
public sealed class RollerCoasterTriggerHandler() : RideTrigger(ELayer.RollerCoaster, new Vector3(0, -0.2f, 0), new Vector3(0.65f, 0.2f, 0.65f))
{
    public override void HandleEnter(CharacterActor actor) => EventCenter.fire(Events.GO_UP_ROLLER);

    public override void HandleExit(CharacterActor actor) => EventCenter.fire(Events.GO_DOWN_ROLLER);
}
