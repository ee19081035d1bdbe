/*
 * Shows a poison effect on a character and logs when it starts or stops. Events on Owner drive it:
 * poison state and poison damage start it; the state's end, death and OnDestroy stop it. The field
 * poisoningEffect holds the one running effect, so the starting events may come in any order and
 * repeat.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>The logic of any character: it shows the poison on the body.</summary>
public class PlayerLogic(CharacterActor owner) : ActorLogicBase(owner)
{
    SceneObject? poisoningEffect;

    string OwnerText => $"玩家{Owner.name}(IsLocal:{Owner.IsLocal} IsAI:{Owner.IsLocalAI})";

    public override void OnDestroy()
    {
        // Listeners are cleared first, so no poison event can start the effect again after it
        // stops.
        base.OnDestroy();
        StopPoisonEffect();
    }

    protected override void OnAddActorEventListener()
    {
        base.OnAddActorEventListener();
        Listeners.Add(Owner, Events.ON_POISON_STATE_CHANGED, OnPoisonStateChanged);
        Listeners.Add(Owner, Events.ON_DEAD, OnDead);
        Listeners.Add(Owner, Events.ON_POISON_DAMAGE, OnPoisonDamage);
    }

    protected virtual void OnDead() => StopPoisonEffect();

    protected virtual void OnPoisonStateChanged(bool poisoning)
    {
        if (poisoning) PlayPoisonEffect();
        else StopPoisonEffect();
    }

    protected virtual void OnPoisonDamage() => PlayPoisonEffect();

    void PlayPoisonEffect()
    {
        if (Owner.Over || poisoningEffect != null) return;
        Log.log(OwnerText + "播放毒圈效果");
        // A null result leaves the field null, so the next poison event tries again.
        poisoningEffect = BattleEffectManager.PlayBattleEffect(BATTLE_EFFECT.FX_GHOST, Owner.Transform, -1);
        poisoningEffect?.Transform.LocalPosition = Vector3.Zero;
    }

    void StopPoisonEffect()
    {
        if (poisoningEffect == null) return;
        Log.log(OwnerText + "停止毒圈效果");
        BattleEffectManager.RecyleEffect(poisoningEffect);
        poisoningEffect = null;
    }
}
