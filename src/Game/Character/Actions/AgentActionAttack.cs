using System.Collections;
using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Character;

/// <summary>One melee blow: it lands half way through its time.</summary>
public sealed class AgentActionAttack() : AgentAction(AgentActionType.Attack)
{
    const string WeaponBlow = "MeleeAttack";

    int meleeId;

    /// <summary>He has raised his arm, and has not hit yet.</summary>
    public bool IsToLand { get; private set; }

    /// <summary>The value of "meleeTypeFloat" for a kind of weapon.</summary>
    public static int GetMeleeAttackType(MeleeType type) => type == MeleeType.Rake ? 1 : 0;

    /// <summary>The row of <c>MeleeWeapon</c> to strike with.</summary>
    public void SetId(int id) => meleeId = id;

    public override void Excute(CharacterActor actor)
    {
        actor.Blow = this;
        if (!Configs.MeleeWeapon.TryGetValue(meleeId, out var weapon))
        {
            Finish(actor);
            return;
        }

        var state = WeaponBlow;
        if (meleeId == Const.RiotId) state = Randoms.Range(0, 2) == 1 ? AnimHelper.ShakeHead_Attack : AnimHelper.Head_Attack;
        else actor.m_Animator?.SetFloat(AnimHelper.meleeTypeFloatHashId, GetMeleeAttackType((MeleeType)weapon.WeaponMeleeType));
        actor.m_Animator?.SetFloat(AnimHelper.attackSpeedHashId, 1 / weapon.FireRate);
        actor.PlayAnimation(state, AnimHelper.UpperLayer);
        IsToLand = true;
        actor.StartRoutine(Strike(actor, weapon.FireRate / 2));
    }

    IEnumerator Strike(CharacterActor actor, float halfSeconds)
    {
        yield return Wait.Seconds(halfSeconds);
        var (eye, way) = actor.playerController?.Sight ?? (actor.Transform.Position, actor.Transform.Forward);
        actor.Core.SyncNetComp.CmdAttack(eye, way, meleeId);
        IsToLand = false;
        actor.Core.TellPlayer(Events.MSG_GUIDE_FIRE);
        yield return Wait.Seconds(halfSeconds);
        Finish(actor);
    }

    void Finish(CharacterActor actor)
    {
        // With another weapon he may strike again already.
        if (actor.Blow == this) actor.EndAction(AgentState.Attack);
        End();
    }
}
