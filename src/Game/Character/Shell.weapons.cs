/*
 * Holds the flags and references that weapons share with the actor and its controller, along with
 * animation names and the attack action. The properties are mostly plain storage without side
 * effects, so whoever sets one must also bring about what should follow from it. The methods are
 * empty or give a fixed answer.
 */
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Character;

// Shell: what the weapons ask of the actor, its rig and its actions. Delete this file when the real classes come.
public sealed partial class CharacterActor
{
    /// <summary>
    /// Reads through the hub, so it throws until Core is set and the hub has found its
    /// CharacterData.
    /// </summary>
    public bool IsRealPlayer => Core.CharData.IsRealPlayer;
    public bool Over { get; set; }
    public bool IsJumping { get; set; }
    public bool isSuperJumping { get; set; }
    public bool OnBarrier { get; set; }
    public bool NearWall { get; set; }
    public bool Running { get; set; }
    public bool ChangeWeapon { get; set; }
    public bool ActionChangeWeapon { get; set; }
    /// <summary>
    /// Separate from clientHasLoaderOver, which is the flag that CharStateSyncComp checks before it
    /// applies a record.
    /// </summary>
    public bool ClientHasLoadOver { get; set; }
    public float MoveSpeed { get; set; }
    public BoxCollider[]? charColliders { get; set; }
    /// <summary>
    /// Made with the actor and never replaced, so a reference to it may be kept.
    /// </summary>
    public CharacterBone CharBone { get; } = new();
    public void ResetSpeed() { }
    public void PlayAnimation(string state, int layer, float normalizedTime) { }
    public void AvatarChanged() { }
    public void AvatarChangedAndAction(Action action) { }
}

public sealed partial class CharaController : Component
{
    public bool IsFireDown { get; set; }
    public bool NeedManualReload { get; set; }
    public bool HasMultipyScope { get; set; }
    public float CameraAngle { get; set; }
    public Transform? CameraNode { get; set; }
    public Camera? m_FpCamera { get; set; }
    public CameraController? m_CamControl { get; set; }
    /// <summary>
    /// Callers have to handle null, which is what comes back here.
    /// </summary>
    public WeaponBase? GetWeaponLogic() => null;
    public void SetIsAim(bool isAim, WeaponController weapon) { }
}

public static partial class AnimHelper
{
    public const string Attack_Aim = "AttackAim";
    public const string Pistol_SingleAttack_Aim = "SingleAttackAim";
    public const string Attack_Scope = "AttackScope";
    public const string Attack_Scope_Small = "Attack_Scope_Small";
    public static readonly int weaponTypeFloatHashId = Animator.Hash("weaponTypeFloat");
    public static bool IsWeaponWalkAnim(StateInfo state) => false;
}

public partial class AgentActionFactory
{
    public enum AgentActionType { Attack }
    public static bool CanFire(AgentState state) => true;
    /// <summary>
    /// Typed as object, so the caller must cast before SetId or Excute. Each call makes another
    /// action, and an id set on one does not reach the next.
    /// </summary>
    public static object GetAction(AgentActionType type) => new AgentActionAttack();
}

public sealed class AgentActionAttack
{
    public void SetId(int id) { }
    public void Excute(CharacterActor actor) { }
}

public sealed class CharScreenEffect(string effectPath)
{
    public string Path => effectPath;
    public void OnPlay() { }
    public void OnRemove() { }
}
