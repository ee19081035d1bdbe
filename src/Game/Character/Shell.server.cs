/*
 * Gives the actor, its controller and the client states plain storage and methods with empty
 * bodies. Setting a pose or a flag here only stores the value; nothing is animated, shown or sent
 * by it.
 */
using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Character;

// Shell: what the player's components ask of the actor and the client's states. Delete this file when the real classes come.
public enum MoveDirection { Forward, Back, Flank }

/// <summary>
/// Adds nothing to its base; the type itself matters, since the hub finds the component by it.
/// </summary>
public sealed class EffectSyncComp : CharacterNetCompoentBase;

public static partial class AnimHelper
{
    public static readonly int isOnMountHashId = Animator.Hash("IsOnMount");
}

public sealed partial class CharaController
{
    public bool isBaffleControl;
}

public sealed partial class CharacterActor
{
    public bool IsOnMount { get; set; }
    public bool clientHasLoaderOver { get; set; }
    public eActorState PoseState { get; set; }
    /// <summary>
    /// Stored apart from PoseState: setting one leaves the other as it was.
    /// </summary>
    public eActorState Server_PoseState { get; set; }
    public Animator? m_Animator { get; set; }
    public CharaController? playerController { get; set; }
    public WeaponsManger? m_WeaponsManger => wpMgr;
    public void SetRenderable(bool isShown) { }
    public void SetRenderAlpha(float alpha) { }
    public void ChangePoseState(eActorState pose) { }
}

public class ClientStateBase : CharStateBase
{
    public ESubStateType CurSubStateType { get; set; }
    public void onClientCreateOver() { }
    public void ChangeSubState(ESubStateType type, bool success) { }
    /// <summary>
    /// A new object at each call, whatever the type. CharStateSyncComp casts the result for Display
    /// to ClientSubStateDisplay, so that type must come back there.
    /// </summary>
    public ClientSubStateBase getSubStateIns(ESubStateType type) => new ClientSubStateDisplay();
}

public class ClientSubStateBase : CharSubStateBase;

public sealed class ClientSubStateDisplay : ClientSubStateBase
{
    public int DisplayId;
    public void RefreshDisplayAction() { }
}

public static partial class CharStateData
{
    public static ClientStateBase? GetNewClientStateByType(EStateType type) => new();
}
