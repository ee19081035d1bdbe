using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Looks up characters of the running battle.</summary>
public static class CharacterManager
{
    static CharacterNetCore? localCharacter;

    static CharacterManager() => Statics.OnReset(() => localCharacter = null);

    /// <summary>The local player's character; null outside a battle.</summary>
    public static CharacterNetCore? GetLocalCharacter() => localCharacter.IsAlive() ? localCharacter : null;

    /// <summary>The character says that it is the local player's.</summary>
    public static void SetLocalCharacter(CharacterNetCore? character) => localCharacter = character;
}
