using System.Collections;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Skills;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Character;

// What his hands are busy with, as a client knows it.
public sealed partial class CharacterActor
{
    /// <summary>How long the server may take to let an action begin.</summary>
    const float AnswerSeconds = 1;

    /// <summary>Null on a dedicated server.</summary>
    public SkillExpressionComp? Skill => Core.GetNetComponent<SkillRoleSyncComp>()?.GetClientSkillExpressionComp();

    /// <summary>A portal carries the local player off: he is nowhere, and sees nothing.</summary>
    public bool IsCarriedOff { get; internal set; }

    /// <summary>He has let a grenade go, and it has not left his hand yet, or what follows the last one is not there.</summary>
    public bool IsThrowing => m_WeaponsManger is { IsThrowing: true };

    /// <summary>His skill is about to give back what it has taken out of his hand, or takes as soon as the server has heard of it.</summary>
    public bool AwaitsWeapon => Skill is { AwaitsWeapon: true } skill
        && (m_WeaponsManger is { CurWeaponType: CurWeaponType.Riot } || skill.m_ClientCurProgressStateType == SkillExpressionProgressStateType.CHECK_STATE);

    /// <summary>He has asked for medicine, and the server has not let him begin yet.</summary>
    public bool AwaitsMedicine => AgentState == AgentState.UseItem && !Core.StateComp.CheckCurSubState(ESubStateType.UseItem);

    /// <summary>The server has begun an action, for which he puts a pin back. Whoever is being thrown about is not on his feet again for that.</summary>
    public void BeginAction(AgentState action)
    {
        if (AgentState == AgentState.Hold) m_WeaponsManger?.StopThrowGrenade();
        if (AgentState != AgentState.Repelled) AgentState = action;
        ActionCenter?.OnActionBegun();
    }

    /// <summary>He has asked the server for an action. He is busy with it from now on, so that nothing that happens by itself, as a reload, comes before it.</summary>
    public void ExpectAction(AgentState action)
    {
        BeginAction(action);
        StartRoutine(AwaitAnswer());

        IEnumerator AwaitAnswer()
        {
            var giveUp = Time.Now + AnswerSeconds;
            while (AgentState == action && CommonTool.GetAgentState(Core.StateComp.CurSubStateType) != action && ActionCenter is not { HasBrokenOff: true } && Time.Now < giveUp) yield return null;
            EndAction(action);
            // It never began, but may have broken off the reload of an empty gun.
            if (AgentState != action) Core.TellPlayer(Events.ReloadAction);
        }
    }

    /// <summary>The blow that he has struck last.</summary>
    internal AgentActionAttack? Blow { get; set; }

    /// <summary>An action is over, if it is still the one that he is busy with. What the server still runs goes on.</summary>
    public void EndAction(AgentState action)
    {
        if (AgentState == action) AgentState = CommonTool.GetAgentState(Core.StateComp.CurSubStateType);
    }

    /// <summary>A blast or a trap throws him about. He cannot hold a pin or a string meanwhile.</summary>
    public void BeginPush()
    {
        if (AgentState is AgentState.Hold or AgentState.Charge) ActionCenter?.ShutDownCurrent();
        AgentState = AgentState.Repelled;
    }

    /// <summary>He has slipped as far as he does, or has landed. The other of the two may still hold him.</summary>
    public void EndPush()
    {
        if (TrapState != TrapState.None || Get<MotionBlast>() != null) return;
        EndAction(AgentState.Repelled);
        // His gun may have run empty just before.
        Core.TellPlayer(Events.ReloadAction);
    }

    /// <summary>His hands are needed to keep him up: whatever he held, aimed or was busy with ends.</summary>
    public void LetGo()
    {
        playerController?.DropPress();
        if (IsLocalPlayer) EventCenter.fire(Events.HUD_TIME_TWEEN_ON_CLICK_CANCEL);
        LeaveAim();
        EventCenter.targetFire(this, Events.ACTION_CHARGE, false);
    }
}
