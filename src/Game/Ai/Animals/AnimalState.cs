using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>What an animal is doing, on the client that moves it.</summary>
public abstract class AnimalState(Animal animal, string name) : StateBase(name)
{
    float gravitySpeed;

    /// <summary>It has stood long enough, or has arrived.</summary>
    public bool Finished { get; protected set; }

    protected Animal Animal => animal;

    public override void OnEnter() => Finished = false;

    protected void Animate(AnimalStateMachine.MoveState state) => animal.animator?.SetInt(nameof(AnimalStateMachine.MoveState), (int)state);

    /// <summary>Takes a step and falls. True when there is ground below it.</summary>
    protected bool Move(Vector3 step)
    {
        var fallSpeed = gravitySpeed + Physics.Gravity.Y * Time.Delta * animal.GravityMultiplier;
        var fall = (gravitySpeed + fallSpeed) / 2 * Time.Delta;
        var isGrounded = (animal.Controller!.Move(step + Vector3.UnitY * fall) & ECollisionSides.Below) != 0;
        gravitySpeed = isGrounded ? 0 : fallSpeed;
        return isGrounded;
    }
}
