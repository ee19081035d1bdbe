using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Character;

// Shell: has no body.
/// <summary>A character as it stands in the world.</summary>
public sealed partial class CharacterActor : CharacterNetCompoentBase
{
    public AgentActionFactory.AgentState AgentState;
    public bool IsAim;
    public WeaponsManger? wpMgr;
    /// <summary>A blast has thrown the character to the ground.</summary>
    public bool IsRepelledGround;
    /// <summary>Motions move the character through it.</summary>
    public CharacterController? m_Controller;
}
