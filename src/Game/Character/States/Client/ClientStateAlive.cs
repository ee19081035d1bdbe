namespace Tavrin.Character;

public sealed class ClientStateAlive : ClientStateBase;
