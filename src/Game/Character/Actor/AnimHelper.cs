using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>The names of the parameters and states in the animators of bodies and weapons.</summary>
public static class AnimHelper
{
    public const int BaseLayer = 0;
    public const int UpperLayer = 1;
    public const int OverrideLayer = 4;

    public const string Empty = "Empty";
    public const string Head_Attack = "Head_Attack";
    public const string ShakeHead_Attack = "ShakeHead_Attack";
    public const string Energy_Burst = "Melee_Attack03_02";
    public const string Eat_Prepare = "EatPulling";
    public const string Eat_Execute = "Eat";
    public const string Attack_Aim = "AttackAim";
    public const string Pistol_SingleAttack_Aim = "SingleAttackAim";
    public const string Attack_Scope = "AttackScope";
    public const string Attack_Scope_Small = "Attack_Scope_Small";
    public const string Walk_Aim = "WalkAim";
    public const string Walk_Scope = "WalkScope";
    public const string Weapon_Aim = "Aim";
    public const string Weapon_ScopeAim = "ScopeAim";
    public const string Weapon_Walk_Speed = "WalkSpeed";

    public const string BASE_LAYER_DEAD = "Base Layer.Dead";
    public const string UPPER_LAYER_EMPTY = "Upper Layer.Empty";
    public const string UPPER_LAYER_NORMAL_RELOAD = "Upper Layer.ReloadState.Reload_Normal";
    public const string UPPER_LAYER_QUICK_RELOAD = "Upper Layer.ReloadState.Reload_Quick";
    public const string UPPER_LAYER_Reload_Single_Keep = "Upper Layer.ReloadState.Reload_Single_Keep";
    public const string UPPER_LAYER_Reload_Single_End = "Upper Layer.ReloadState.Reload_Single_End";
    public const string UPPER_LAYER_Launcher_Reload = "Upper Layer.ReloadState.Launcher_Reload";
    public const string UPPER_LAYER_MANUAL_RELOAD = "Upper Layer.ReloadState.ManualReload";
    public const string ATTACK_LAYER_MELEE_ATTACK = "Upper Layer.Attack.MeleeAttack";
    public const string ATTACK_LAYER_SHAKEHEAD_ATTACK = "Upper Layer.Attack.ShakeHead_Attack";
    public const string ATTACK_LAYER_FIST_ATTACK1 = "Upper Layer.Attack.Attack_LeftRun";
    public const string ATTACK_LAYER_FIST_ATTACK2 = "Upper Layer.Attack.Attack_RightRun";
    public const string ATTACK_LAYER_FIST_ATTACK3 = "Upper Layer.Attack.Attack_Left";
    public const string ATTACK_LAYER_FIST_ATTACK4 = "Upper Layer.Attack.Attack_Right";
    public const string UPPER_LAYER_BANDAGE_BOOM_ATTACK_1 = "Upper Layer.Attack.Boom_Attack1";
    public const string UPPER_LAYER_BANDAGE_BOOM_ATTACK_2 = "Upper Layer.Attack.Boom_Attack2";
    public const string OVERRIDE_LAYER_EMPTY = "Base Override Layer.Empty";
    public const string OVERRIDE_LAYER_MELEE_ATTACK03_01 = "Base Override Layer.Melee_Attack03_02";

    public static readonly int moveXAnimHashId = Animator.Hash("moveX");
    public static readonly int moveZAnimHashId = Animator.Hash("moveZ");
    public static readonly int speedAnimHashId = Animator.Hash("Speed");
    public static readonly int isJumpAnimHashId = Animator.Hash("IsJump");
    public static readonly int isFallAnimHashId = Animator.Hash("IsFall");
    public static readonly int isProneAnimHashId = Animator.Hash("IsProne");
    public static readonly int isSquatAnimHashId = Animator.Hash("IsSquat");
    public static readonly int isGroundHashId = Animator.Hash("IsGround");
    public static readonly int poseStateAnimHashId = Animator.Hash("poseState");
    public static readonly int weaponTypeFloatHashId = Animator.Hash("weaponTypeFloat");
    public static readonly int meleeTypeFloatHashId = Animator.Hash("meleeTypeFloat");
    public static readonly int superJumpHashId = Animator.Hash("SuperJump");
    public static readonly int superJumpFloatHashId = Animator.Hash("SuperJumpFloat");
    public static readonly int barrierHitHashId = Animator.Hash("BarrierHit");
    public static readonly int reloadSpeedHashId = Animator.Hash("ReloadSpeed");
    public static readonly int attackSpeedHashId = Animator.Hash("MeleeAttackSpeed");
    public static readonly int startChargeHashId = Animator.Hash("StartCharge");
    public static readonly int chargeTypeHashId = Animator.Hash("ChargeType");
    public static readonly int chargeSpeedHashId = Animator.Hash("ChargeSpeed");
    public static readonly int weaponTypeHashId = Animator.Hash("weaponType");
    public static readonly int rescueHashId = Animator.Hash("Rescuing");
    public static readonly int runningHashId = Animator.Hash("IsRun");
    public static readonly int reloadTypeHashId = Animator.Hash("ReloadType");
    public static readonly int isOnMountHashId = Animator.Hash("IsOnMount");
    public static readonly int isDeadHashId = Animator.Hash("Died");
    public static readonly int deathTypeHashId = Animator.Hash("DeathType");
    public static readonly int isEatEndHashId = Animator.Hash("IsEatEnd");
    public static readonly int eatTypeHashId = Animator.Hash("EatType");
    public static readonly int useBandageHashId = Animator.Hash("UseBandage");

    const float FadeSeconds = 0.1f;

    static readonly int[] eatStates = Hashes(Eat_Prepare, Eat_Execute);
    static readonly int[] attackStates = Hashes(Attack_Aim, Pistol_SingleAttack_Aim, Attack_Scope, Attack_Scope_Small);
    static readonly int[] aimStates = Hashes(Weapon_Aim, Weapon_ScopeAim);
    static readonly int[] walkStates = Hashes(Walk_Aim, Walk_Scope);

    /// <summary>In the order of the controller's "DeathType", from 1 on.</summary>
    static readonly int[][] statesNotOnFoot =
    [
        Hashes("Prone_Idle", "Prone_Fire", "Prone_Busy", "Prone_Move", "Prone_Run"),
        Hashes("Weak_Idle", "Weak_Move", "Weak_Run"),
        Hashes("Squat_Idle", "Squat_Move", "Squat_Run", "Rescue"),
        Hashes("Tread", "Swimming"),
        Hashes("Move_SlipUp"),
    ];

    static readonly int[] moves =
    [
        speedAnimHashId, moveXAnimHashId, moveZAnimHashId, runningHashId, isJumpAnimHashId, isFallAnimHashId, superJumpHashId,
        rescueHashId, useBandageHashId, barrierHitHashId, startChargeHashId, ProneArms.ParameterHash,
    ];

    public static bool IsEatAnim(StateInfo state) => eatStates.Contains(state.ShortHash);

    public static bool IsWeaponAttackAnim(string name) => IsWeaponAttackAnim(Animator.Hash(name));

    public static bool IsWeaponAttackAnim(int hash) => attackStates.Contains(hash);

    public static bool IsWeaponAttackAnim(StateInfo state) => IsWeaponAttackAnim(state.ShortHash);

    public static bool IsWeaponAimAnim(StateInfo state) => aimStates.Contains(state.ShortHash);

    public static bool IsWeaponWalkAnim(StateInfo state) => walkStates.Contains(state.ShortHash);

    /// <summary>Ends these states on a layer at once. What it already blends over to begins from rest.</summary>
    public static void LeaveStates(this Animator animator, int layer, params ReadOnlySpan<string> states)
    {
        var next = animator.NextState(layer);
        var blendsIntoOne = IsAny(next, states);
        if (!blendsIntoOne && !IsAny(animator.CurrentState(layer), states)) return;
        animator.Play(Empty, layer);
        if (!blendsIntoOne && next.FullHash != 0) animator.CrossFade(next.FullHash, FadeSeconds, layer, next.NormalizedTime);
    }

    /// <summary>From what a body sinks down: 0 from its feet, otherwise the place of its state in <see cref="statesNotOnFoot"/>.</summary>
    public static float DeathTypeOf(Animator animator) => MathF.Max(DeathTypeOf(animator, BaseLayer), DeathTypeOf(animator, OverrideLayer));

    static float DeathTypeOf(Animator animator, int layer)
    {
        var state = animator.NextState(layer) is { FullHash: not 0 } next ? next : animator.CurrentState(layer);
        return 1 + Array.FindIndex(statesNotOnFoot, states => states.Contains(state.ShortHash));
    }

    /// <summary>Lets a body stand, crouch or lie still, with what it holds.</summary>
    public static void EndMoves(this Animator animator)
    {
        foreach (var move in moves) animator.SetFloat(move, 0);
        animator.SetBool(isGroundHashId, true);
        animator.Play(Empty, UpperLayer);
        animator.Play(Empty, OverrideLayer);
    }

    static bool IsAny(StateInfo state, ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            if (state.Is(name)) return true;
        return false;
    }

    static int[] Hashes(params string[] names) => Array.ConvertAll(names, Animator.Hash);
}
