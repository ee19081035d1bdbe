using Tavrin.App;
using Tavrin.Engine;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Ai;

/// <summary>Asks for a reload, and runs while it lasts.</summary>
public sealed class AIAction_Reload : AIActionBase
{
    /// <summary>The server begins the reload, and its answer takes a moment.</summary>
    const float AnswerSeconds = 0.5f;

    double answerDue;

    protected override void OnStart()
    {
        base.OnStart();
        answerDue = Time.Now + AnswerSeconds;
        if (!IsReloading(actor.AgentState)) EventCenter.targetFire(actor, Events.ACTION_RELOAD);
    }

    protected override ETaskStatus OnUpdate()
    {
        if (!IsReloading(actor.AgentState)) return RunningUntil(Time.Now >= answerDue);
        answerDue = 0;
        return ETaskStatus.Running;
    }
}
