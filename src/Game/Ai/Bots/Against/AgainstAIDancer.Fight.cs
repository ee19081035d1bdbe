using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ai;

// A burst at an enemy in sight, and the rest after it.
public sealed partial class AgainstAIDancer
{
    /// <summary>A miss passes so many metres beside the chest.</summary>
    const float MinOffset = 0.8f, MaxOffset = 1.5f;

    const float StrafeShare = 0.4f;

    /// <summary>Seconds to one side.</summary>
    const float attackMoveTime = 0.5f;

    /// <summary>After this squared distance a resting bot may jump and may turn, by these chances.</summary>
    const float randomDistance = 2, jumpRate = 0.2f, turnRate = 0.1f;

    const float WallMemorySeconds = 1;

    /// <summary>The shots of this burst.</summary>
    int fireTime;

    /// <summary>The milliseconds waited before the first shot.</summary>
    float lastAttackTime;

    bool canAttackMove;

    bool HasEmptyGun => controller.WeaponInHand is { IsGun: true, CurAmmo: < 1 };
    int shakeDirFactor;
    float attackMoveTimer;
    double restEnd, lastWallTime;
    Vector3 lastPos;

    /// <summary>Between two bursts.</summary>
    public bool IsRest { get; private set; }

    /// <summary>True while it fights. An enemy that it has chosen stays its target at any distance, as long as it sees him.</summary>
    bool CheckEnemy()
    {
        if (controller.AttackTarget is { } target)
        {
            var goesOn = target.IsAlive() && IsWorthAFight(target.Core) && SeesHead(target);
            if (goesOn) Attack(target);
            else controller.AttackTarget = null;
            return goesOn;
        }
        foreach (var enemy in enemyCores)
        {
            if (!enemy.IsAlive())
            {
                UpdateEnemies();
                return false;
            }
            var metres = Maths.LevelDistance(enemy.Transform.Position, Transform.Position);
            if (metres > controller.GetAttackRange() || !IsWorthAFight(enemy) || !SeesHead(enemy.Actor)) continue;
            PrepareToAttack(enemy.Actor);
            return true;
        }
        return false;
    }

    /// <summary>He lives, and his line has not broken.</summary>
    static bool IsWorthAFight(CharacterNetCore enemy) => !enemy.Actor.Died && enemy.CharData is not { IsRealPlayer: true, isOffline: true };

    bool SeesHead(CharacterActor other) =>
        actor.CharBone.GetBone(CharacterBonePartType.Head) is { } own
        && other.CharBone.GetBone(CharacterBonePartType.Head) is { } theirs
        && AIController.Sees(own.Position, theirs.Position, other);

    void PrepareToAttack(CharacterActor target)
    {
        controller.AttackTarget = target;
        controller.StopMove();
        ClearPath();
        fireTime = 0;
        lastAttackTime = 0;
        attackMoveTimer = 0;
        shakeDirFactor = Randoms.Range(0, 2) == 0 ? -1 : 1;
        canAttackMove = config.AttackmoveChance.GetIndex(0) >= Randoms.Range(1, 101);
    }

    void Attack(CharacterActor target)
    {
        controller.LookDir(Maths.Normalize(target.Transform.Position - Transform.Position));
        if (lastAttackTime <= config.FireDelay)
        {
            lastAttackTime += Time.Delta * 1000;
            return;
        }
        if (fireTime >= config.FireMax || HasEmptyGun) BeginRest();
        else controller.FireAt(target, CharacterBonePartType.Spine1, GetIsHit(target), MinOffset, MaxOffset);
    }

    bool GetIsHit(CharacterActor target) => Randoms.Range(0f, 100f) <= AgainstBotRules.HitChance(config, target.Core.CharData.currentHealth);

    void AttackMove()
    {
        if (IsRest || !canAttackMove) return;
        if (attackMoveTimer >= attackMoveTime)
        {
            attackMoveTimer = 0;
            shakeDirFactor = -shakeDirFactor;
            return;
        }
        controller.Move(MoveSpeed * StrafeShare * shakeDirFactor, 0, isRun: false);
        attackMoveTimer += Time.Delta;
    }

    void BeginRest()
    {
        ClearPath();
        lastWallTime = double.MinValue;
        lastPos = Transform.Position;
        restEnd = Time.Real + config.Interval;
        IsRest = true;
    }

    void Rest()
    {
        if (Time.Real < restEnd)
        {
            Roam();
            return;
        }
        IsRest = false;
        fireTime = 0;
        controller.StopMove();
        // An empty gun is reloaded by itself, unless somebody broke that off.
        if (HasEmptyGun) EventCenter.targetFire(actor, Events.ACTION_RELOAD);
    }

    void Roam()
    {
        if (FacesWall)
        {
            if (Time.Real - lastWallTime <= WallMemorySeconds) Jump();
            lastWallTime = Time.Real;
        }
        var direction = IsStuck() ? -Transform.Forward : Transform.Forward;
        if (Vector3.DistanceSquared(Transform.Position, lastPos) >= randomDistance)
        {
            if (Randoms.Range(0f, 1f) <= turnRate) direction = Maths.Normalize(new Vector3(Randoms.Range(-1f, 1f), 0, Randoms.Range(-1f, 1f)));
            if (Randoms.Range(0f, 1f) <= jumpRate) Jump();
            lastPos = Transform.Position;
        }
        Run(direction);
    }
}
