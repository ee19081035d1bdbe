namespace Tavrin.Character;

/// <summary>On one's feet and busy with nothing that the server times.</summary>
public sealed class ClientSubStateNormal : ClientSubStateBase;
