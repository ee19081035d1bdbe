namespace Tavrin.Ai;

/// <summary>An animal strolls from one point of its circle to the next.</summary>
public sealed class StatePatrol(Animal animal) : AnimalWalkState(animal, "Patrol")
{
    public override void OnEnter()
    {
        Animate(AnimalStateMachine.MoveState.Walk);
        PickTarget();
    }

    public override void OnUpdate()
    {
        if (Finished) PickTarget();
        Walk(Animal.PatrolSpeed);
    }
}
