namespace Tavrin.Character;

/// <summary>A condition around a simulated character, and what happens when it begins, lasts and ends.</summary>
public interface ITriggerHandler
{
    bool IsTriggering { get; set; }

    bool Check(CharacterActor actor);

    void HandleEnter(CharacterActor actor);

    void HandleStay(CharacterActor actor);

    void HandleExit(CharacterActor actor);
}
