namespace Tavrin.Character;

/// <summary>He has given up and left the battle.</summary>
public sealed class ServerStateOver : ServerStateBase;
