namespace Tavrin.Character;

public sealed class ClientStateFallDown : ClientStateBase;
