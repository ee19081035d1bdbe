using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.World;
using static Tavrin.Ai.AIStateMachine;

namespace Tavrin.Ai;

/// <summary>Drives a Survival bot by an <see cref="AIStateMachine"/>, with the numbers of its row in <c>AIConfig</c>.</summary>
public sealed class SurvivalAIController : AIController
{
    const float RangeWithoutRow = 10;
    /// <summary>So long after a shot somebody still counts as fighting.</summary>
    const float FightSeconds = 6;

    Configs.AIConfigItem? config;

    /// <summary>Null while the bot decides nothing: before its model is there, while a skill holds it, and after its death.</summary>
    public AIStateMachine? stateMachine { get; private set; }

    public override void OnGranted(int level)
    {
        base.OnGranted(level);
        Target = CharacterManager.GetLocalCharacter()?.Actor;
        config = Configs.AIConfig.GetValueOrDefault(level) ?? Configs.AIConfig.GetValueOrDefault(AIDataManager.AI_LEVEL_ID_LOW);
        if (actor.clientHasLoaderOver) StartAI();
    }

    public override void OnRevoked()
    {
        base.OnRevoked();
        StopAI();
    }

    public override float GetAttackRange() => config?.AttackRange ?? RangeWithoutRow;

    /// <summary>The first in the client's list, not the nearest.</summary>
    public override CharacterActor? SearchTarget(SearchCompareFunc? func = null)
    {
        if (CharacterManager.GetVisibleCharactersClient() is not { } characters) return null;
        var range = GetAttackRange();
        foreach (var core in characters.Values)
        {
            if (!core.IsAlive() || core.Actor is not { Over: false } other || other == actor || IsTeammate(core)) continue;
            if (MetresTo(other) < range && func?.Invoke(other) != false && CanSee(other)) return other;
        }
        return null;
    }

    public void StartAI()
    {
        if (Running) return;
        Running = true;
        if (actor.Over) return;
        actor.IsLocalAI = true;
        // A host's bot still has the stick where its last grant left it.
        StopMove();
        CreateStateMachine();
        UpdateWeaponData();
        Get<GoodsGridChecker>()?.EnableCheckNeighbours = true;
    }

    public void StopAI()
    {
        DestroyStateMachine();
        actor.IsLocalAI = false;
        actor.LocalPlayerDestroyController();
        Running = false;
    }

    /// <summary>Does nothing for a bot that has one, or that is not ready to decide.</summary>
    public void CreateStateMachine()
    {
        if (stateMachine != null || !Running || actor.Over || config == null) return;
        stateMachine = new AIStateMachine(actor, this);
        stateMachine.OnEnter();
        WriteLevel(stateMachine, config);
        WriteWeapon();
    }

    public void DestroyStateMachine()
    {
        stateMachine?.OnExit();
        stateMachine = null;
    }

    /// <summary>Tells a new control rig of the weapon that the bot had in hand before.</summary>
    public void UpdateWeaponData()
    {
        if (actor.m_WeaponsManger?.GetActiveWeapon() is not { } inHand || GetCurrentWeapon() is not { } weapon) return;
        weapon.SetWeaponData(inHand.ConfigId);
        weapon.SwitchFireMode(inHand.CurFireType);
    }

    protected override bool IsTaken(CharacterActor enemy)
    {
        // Who does not fight back is everybody's prey.
        if (Time.Now - enemy.Core.SyncNetComp.LastShotTime > FightSeconds || CharacterManager.GetVisibleCharactersClient() is not { } characters) return false;
        foreach (var core in characters.Values)
        {
            if (core.IsAlive() && core.Actor is { Over: false } other && other != actor && !IsTeammate(core)
                && other.Get<SurvivalAIController>() is { } bot && bot.AttackTarget == enemy && bot.MetresTo(enemy) < bot.GetAttackRange()) return true;
        }
        return false;
    }

    protected override void OnLoadOver() => StartAI();

    protected override void OnDead()
    {
        base.OnDead();
        DestroyStateMachine();
    }

    protected override void OnSetWeapon() => WriteWeapon();

    protected override void OnFrame() => stateMachine?.OnUpdate();

    protected override void OnFixedStep()
    {
        Detour.Track(actor);
        stateMachine?.OnFixedUpdate();
    }

    /// <summary>A field that is missing or no whole number counts as 0.</summary>
    static void WriteFields(StateMachine machine, string text, params ReadOnlySpan<string> names)
    {
        var fields = text.Split('|');
        for (var i = 0; i < names.Length; i++) machine.SetFloat(names[i], NumberCell.OrZero<int>(fields.ElementAtOrDefault(i)));
    }

    bool IsTeammate(CharacterNetCore other) => !string.IsNullOrEmpty(other.CharData.TeamId) && other.CharData.TeamId == actor.Core.CharData.TeamId;

    void WriteLevel(StateMachine machine, Configs.AIConfigItem row)
    {
        machine.SetFloat(PARAMETERS_INTERVAL_MIN, row.IntervalMin);
        machine.SetFloat(PARAMETERS_INTERVAL_MAX, row.IntervalMax);
        machine.SetFloat(PARAMETERS_HIT_RATE, row.HitRate / 100f);
        machine.SetFloat(PARAMETERS_ATTACK_RANGE, GetAttackRange());
        machine.SetFloat(PARAMETERS_HIT_THRESHOLD, row.HitThreshold / 100f);
        machine.SetInt(PARAMETERS_HIT_MAX, row.HitMax);
        WriteFields(machine, row.EscapeParameter, PARAMETERS_ESCAPE_DISTANCE, PARAMETERS_ESCAPE_RATE, PARAMETERS_DOUBLE_JUMP_RATE);
        WriteFields(machine, row.PatrolWeight,
            PARAMETERS_PATROL_RATE_FIRE, PARAMETERS_PATROL_RATE_IDLE, PARAMETERS_PATROL_RATE_MOVE_TARGET, PARAMETERS_PATROL_RATE_MOVE_RANDOM);
    }

    void WriteWeapon()
    {
        if (GetCurrentWeapon()?.WeaponData is not { } weapon) return;
        stateMachine?.SetFloat(PARAMETERS_FIRE_INTERVAL, weapon.FireInterval);
        stateMachine?.SetFloat(PARAMETERS_FIRE_RATE, weapon.FireRate);
    }
}
