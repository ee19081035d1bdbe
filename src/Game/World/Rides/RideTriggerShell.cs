using Tavrin.Character;

namespace Tavrin.World;

// Shell: stands in for the handlers of the rides, and never finds one.
public abstract class RideTriggerShell : ITriggerHandler
{
    public bool IsTriggering { get; set; }

    public bool Check(CharacterActor actor) => false;

    public void HandleEnter(CharacterActor actor) { }

    public void HandleStay(CharacterActor actor) { }

    public void HandleExit(CharacterActor actor) { }
}
