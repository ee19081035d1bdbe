namespace Tavrin.Ai;

/// <summary>An animal cries out and lies still, until the server takes it away.</summary>
public sealed class StateDied(Animal animal) : AnimalState(animal, "Died")
{
    public override void OnEnter()
    {
        base.OnEnter();
        Animal.animator?.SetBool("Died", true);
        Animal.PlaySelfAudio(Animal.DiedAudioID, Animal.DiedAudioPath, changeRate: 1);
    }
}
