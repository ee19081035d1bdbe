using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Character;

public sealed partial class CharacterActor
{
    const float UpperLayerRate = 10;
    const float IkWeightBlendSpeed = 10;
    /// <summary>The values of "weaponTypeFloat" for what is no weapon.</summary>
    const float GrenadeHold = 99;
    const float EmptyHands = -1;
    const float AimWalkFadeSeconds = 0.2f;
    /// <summary>The aim or the shot must have played this far before the weapon begins to sway.</summary>
    const float AimWalkStart = 0.95f;
    /// <summary>How far ahead the head looks: of the camera for a player, of the head for a bot.</summary>
    const float PlayerLookMetres = 9.5f;
    const float BotLookMetres = 10;

    static readonly (CharacterBonePartType Part, float Weight)[] aimChain =
    [
        (CharacterBonePartType.Pelvis, 0.02f),
        (CharacterBonePartType.Spine, 0.02f),
        (CharacterBonePartType.Spine1, 0.4f),
        (CharacterBonePartType.Neck, 0.1f),
    ];

    /// <summary>Where the upper body aims. A bot sets it; the player's follows the camera.</summary>
    public Vector3 ikDirection;

    float upperLayerWeigth;
    float IkWeight = 1;

    public Animator? m_Animator { get; private set; }

    public AimIk? aimIK { get; private set; }

    /// <inheritdoc cref="ikDirection"/>
    public Vector3 IkDirection
    {
        get => ikDirection;
        set => ikDirection = value;
    }

    public void PlayAnimation(string state, int layer, float normalizedTime = 0)
    {
        if (m_Animator.IsAlive()) m_Animator.Play(state, layer, normalizedTime);
    }

    public void SetAimIKState(bool isOn)
    {
        if (aimIK.IsAlive()) aimIK.Enabled = isOn;
    }

    void SetAimIKPosition(Vector3 point) => aimIK?.Target = point;

    void SetIKWeight(float weight) => aimIK?.Weight = weight;

    void updateAnimatorParam()
    {
        if (m_Animator is not { } animator) return;
        var isOnlyShown = (IsRealPlayer && !IsLocalPlayer) || Over;
        if (isOnlyShown) PoseState = Server_PoseState;
        else WriteMovement(animator);

        var hasFreeArms = PoseState is not (eActorState.Prone or eActorState.Swimming or eActorState.Weak);
        upperLayerWeigth = Maths.Lerp(upperLayerWeigth, hasFreeArms ? 1 : 0, FrameBlend.AtRate(UpperLayerRate, Time.Delta));
        animator.SetLayerWeight(AnimHelper.UpperLayer, upperLayerWeigth);
        if (isOnlyShown) return;
        animator.SetFloat(AnimHelper.weaponTypeFloatHashId, CurrentHold());
        // Who fires as he lies down first gets there.
        animator.SetInt(ProneArms.ParameterHash, PoseState == eActorState.Prone && !isChangingState ? ProneArms.Of(animator) : ProneArms.AtRest);
    }

    void WriteMovement(Animator animator)
    {
        animator.SetBool(AnimHelper.isGroundHashId, IsGrounded);
        animator.SetBool(AnimHelper.isJumpAnimHashId, IsJumping);
        // Nobody stands or runs while an updraft throws him up.
        animator.SetBool(AnimHelper.isFallAnimHashId, IsFalling || IsUpSkilling);
        animator.SetFloat(AnimHelper.speedAnimHashId, MoveSpeed);
        animator.SetBool(AnimHelper.runningHashId, Running);
        animator.SetBool(AnimHelper.superJumpHashId, isSuperJumping);
        animator.SetFloat(AnimHelper.moveXAnimHashId, moveX);
        animator.SetFloat(AnimHelper.moveZAnimHashId, moveZ);
        animator.SetBool(AnimHelper.isOnMountHashId, Core.CharDataOwner.isMounting);
        animator.SetBool(AnimHelper.isDeadHashId, Died);
        animator.SetInt(AnimHelper.poseStateAnimHashId, (int)PoseState);
    }

    float CurrentHold()
    {
        if (m_WeaponsManger?.GetActiveWeapon() is { } weapon) return BattleHelper.GetWeaponAnim(weapon.ConfigId);
        return m_WeaponsManger?.ActiveGrenade != null ? GrenadeHold : EmptyHands;
    }

    /// <summary>Lets the aimed weapon sway with the steps.</summary>
    void PlayMoveAnimation()
    {
        if (!IsAim || m_WeaponsManger?.GetActiveWeapon() is not { m_Animator: { } animator } weapon) return;
        var state = animator.CurrentState();
        if (!AnimHelper.IsWeaponAimAnim(state) && !AnimHelper.IsWeaponAttackAnim(state)) return;
        weapon.SetWeaponWalkSpeed();
        if (state.NormalizedTime <= AimWalkStart || AnimHelper.IsWeaponWalkAnim(animator.NextState())) return;
        var walk = playerController is { HasMultipyScope: true } ? AnimHelper.Walk_Scope : AnimHelper.Walk_Aim;
        animator.ForceCrossFade(walk, AimWalkFadeSeconds, layer: 0, normalizedTime: 0);
    }

    void StopAimWalkAnimation()
    {
        if (m_WeaponsManger?.CurrentCanAim() != true || m_WeaponsManger.GetActiveWeapon()?.m_Animator is not { } animator) return;
        var state = AnimHelper.IsWeaponWalkAnim(animator.NextState()) ? animator.NextState() : animator.CurrentState();
        if (!AnimHelper.IsWeaponWalkAnim(state)) return;
        var rest = state.Is(AnimHelper.Walk_Aim) ? AnimHelper.Weapon_Aim : AnimHelper.Weapon_ScopeAim;
        animator.ForceCrossFade(rest, AimWalkFadeSeconds, layer: 0, normalizedTime: 1);
    }

    void initIKSystem()
    {
        aimIK = AvatarRoot?.Get<AimIk>();
        if (aimIK == null) return;
        var links = aimChain.Where(link => CharBone.GetBone(link.Part) != null).ToArray();
        aimIK.FixTransforms = true;
        aimIK.Axis = Vector3.UnitY;
        aimIK.Aimed = CharBone.GetBone(CharacterBonePartType.Head);
        aimIK.Bones = Array.ConvertAll(links, link => CharBone.GetBone(link.Part)!);
        aimIK.Weights = Array.ConvertAll(links, link => link.Weight);
    }

    void UpdateIK()
    {
        if (aimIK == null || !playerController.IsAlive()) return;
        var looksAround = !IsLocalAI && playerController.m_CamControl?.IsFreeViewing() == true;
        IkWeight = Maths.Lerp(IkWeight, WantsToAim() && !looksAround ? 1 : 0, FrameBlend.AtRate(IkWeightBlendSpeed, Time.Delta));
        SetIKWeight(IkWeight);

        if (IsLocalAI)
        {
            if (aimIK.Aimed.IsAlive()) SetAimIKPosition(aimIK.Aimed.Position + ikDirection * BotLookMetres);
        }
        else if (IsLocalPlayer && playerController.m_FpCamera is { Transform: var camera })
        {
            ikDirection = camera.Forward;
            var point = camera.Position + ikDirection * PlayerLookMetres;
            SetAimIKPosition(playerController.isBaffleControl ? new Vector3(-point.X, point.Y, -point.Z) : point);
        }
    }

    bool WantsToAim()
    {
        if (IsJumping || isSuperJumping || IsInState(EStateType.FallDown) || IsInState(EStateType.Died)) return false;
        var inHand = m_WeaponsManger?.CurWeaponType ?? CurWeaponType.Riot;
        return IsLocalAI ? inHand == CurWeaponType.Gun && MoveSpeed <= 0 : inHand != CurWeaponType.Riot;
    }
}
