namespace Tavrin.Character;

// Shell: what the items ask of the actor. Delete this file when the real members come.
public sealed partial class CharacterActor
{
    public void SetItemModelLoadOver(bool isOver) { }
}
