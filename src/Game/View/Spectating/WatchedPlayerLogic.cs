using Tavrin.Character;

namespace Tavrin.View;

// Shell: passes nothing on to the spectator's HUD.
/// <summary>The logic of the character that this client spectates.</summary>
public sealed class WatchedPlayerLogic(CharacterActor owner) : PlayerLogic(owner);
