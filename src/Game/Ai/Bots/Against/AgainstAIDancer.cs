using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>All that an Against bot does: it runs toward an enemy, fires a burst at the first that it sees, and roams for a moment.</summary>
public sealed partial class AgainstAIDancer : Component
{
    const float MoveSpeed = 1;
    const float FeelerMetres = 1;

    /// <summary>Above the soles, where the ground itself is not met.</summary>
    const float FeelerHeight = 0.3f;

    /// <summary>Who gets no farther than so many metres in so many seconds is stuck.</summary>
    const float StuckMetres = 0.2f, StuckSeconds = 0.3f;

    readonly List<Vector3> path = [];
    AIController controller = null!;
    CharacterActor actor = null!;
    Configs.AIagainstItem config = null!;
    List<CharacterNetCore> enemyCores = [];
    CharacterActor? curTarget;
    bool isBattleStart;
    int currentIndex = 1;
    Vector3 pathLastPos;
    double nextStuckCheck;

    bool HasCornerAhead => currentIndex < path.Count;

    bool FacesWall =>
        Physics.Raycast(Transform.Position + Vector3.UnitY * FeelerHeight, Transform.Forward, out _, FeelerMetres, LayerHelper.GetEnviromentLayerMask(), triggers: false);

    public void Init(Configs.AIagainstItem row)
    {
        config = row;
        actor = Get<CharacterActor>()!;
        controller = Get<AIController>()!;
        controller.SetAfterOneShootFunc(() => fireTime++);
        isBattleStart = true;
        GetTarget();
    }

    /// <summary>Sets out toward any one of the enemies.</summary>
    public void GetTarget()
    {
        if (enemyCores.RandomPick() is not { } enemy || !enemy.IsAlive())
        {
            UpdateEnemies();
            return;
        }
        curTarget = enemy.Actor;
        ClearPath();
        if (!controller.CalculatePath(curTarget.Transform.Position, path) && !actor.IsStandingStill) controller.StopMove();
    }

    public void OnDie()
    {
        ClearPath();
        controller.AttackTarget = curTarget = null;
        IsRest = false;
        fireTime = 0;
        lastAttackTime = 0;
    }

    protected override void OnFrame()
    {
        if (!isBattleStart) return;
        if (IsRest) Rest();
        else if (CheckEnemy()) AttackMove();
        else MoveWithPath();
    }

    protected override void OnLateFrame()
    {
        if (!isBattleStart) return;
        if (arriveCorner()) currentIndex++;
        var isFree = !IsRest && controller.AttackTarget == null;
        if (isFree && (curTarget == null || !HasCornerAhead)) GetTarget();
    }

    void UpdateEnemies() => enemyCores = CharacterManager.GetEnemyTeamPlayersByTeamId(actor.Core.CharData.TeamId) ?? enemyCores;

    void ClearPath()
    {
        path.Clear();
        currentIndex = 1;
        pathLastPos = Transform.Position;
        nextStuckCheck = Time.Now + StuckSeconds;
    }

    /// <summary>Straight at the corner: along the path's own line, each overshot corner would shift the bot into the next wall.</summary>
    void MoveWithPath()
    {
        if (!HasCornerAhead) return;
        Run(Maths.Normalize((path[currentIndex] - Transform.Position) with { Y = 0 }));
        if (FacesWall && Vector3.Distance(path[currentIndex], Transform.Position) > FeelerMetres) Jump();
    }

    /// <summary>A bot that is stuck jumps, and tries the next corner.</summary>
    bool arriveCorner()
    {
        if (!HasCornerAhead) return false;
        if (IsStuck())
        {
            Jump();
            return true;
        }
        return BotRules.HasPassed(Transform.Position, path[currentIndex - 1], path[currentIndex]);
    }

    bool IsStuck()
    {
        if (Time.Now < nextStuckCheck) return false;
        var isStuck = Vector3.Distance(Transform.Position, pathLastPos) < StuckMetres;
        pathLastPos = Transform.Position;
        nextStuckCheck = Time.Now + StuckSeconds;
        return isStuck;
    }

    void Run(Vector3 direction)
    {
        controller.LookDir(direction);
        controller.Move(0, MoveSpeed, isRun: true);
    }

    void Jump()
    {
        if (!actor.IsJumping) actor.Jump();
    }
}
