/*
 * Adds nothing to ClientStateBase, which enters and leaves the sub-states itself.
 */
namespace Tavrin.Character;

public sealed class ClientStateDied : ClientStateBase;
