namespace Tavrin.Ai;

/// <summary>An animal starts up and runs: not away from the hunter, but to any point of its circle.</summary>
public sealed class StateEscape(Animal animal) : AnimalWalkState(animal, "Escape")
{
    float accuDamageVal;

    public override void OnEnter()
    {
        accuDamageVal = 0;
        Animal.NetAnimator?.SetTrigger("Scared");
        Animal.PlaySelfAudio(Animal.ScaredAudioID, Animal.ScaredAudioPath, changeRate: 1);
        Animate(AnimalStateMachine.MoveState.Run);
        PickTarget();
    }

    public override void OnUpdate()
    {
        if (Animal.animator?.IsInState("Run") == true) Walk(Animal.EscapeSpeed);
    }

    /// <summary>Hits that add up make it turn.</summary>
    public void OnDamaged(float damage)
    {
        accuDamageVal += damage;
        if (accuDamageVal < Animal.EscapeSwitchDamage) return;
        accuDamageVal = 0;
        PickTarget();
    }
}
