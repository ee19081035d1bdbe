namespace Tavrin.Character;

/// <summary>Looks up characters of the running battle.</summary>
public static class CharacterManager
{
    /// <summary>The local player's character; null outside a battle.</summary>
    public static CharacterNetCore? GetLocalCharacter() => null;
}
