/*
 * Relies wholly on ClientStateBase; only the type tells it apart.
 */
namespace Tavrin.Character;

public sealed class ClientStateOver : ClientStateBase;
