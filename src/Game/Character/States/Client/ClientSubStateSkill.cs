/*
 * Stands for the Skill sub-state on a client and adds nothing to its base class.
 */
namespace Tavrin.Character;

public sealed class ClientSubStateSkill : ClientSubStateBase;
