namespace Tavrin.Character;

/// <summary>Plays a character in the place of its player, a fixed step at a time.</summary>
public interface IActorBehaviour
{
    void update(CharaController controller, CharacterActor actor);
}
