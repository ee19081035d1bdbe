namespace Tavrin.Character;

// Shell: what the battle's frame asks of the actor. Delete this file when the real members come.
public interface ITriggerHandler
{
    bool IsTriggering { get; set; }
    bool Check(CharacterActor actor);
    void HandleEnter(CharacterActor actor);
    void HandleStay(CharacterActor actor);
    void HandleExit(CharacterActor actor);
}

public sealed partial class CharacterActor
{
    public float m_VelocityY { get; set; }
    public void SurvivalActiveQuit() { }
    public void AgainstActiveQuit() { }
}
