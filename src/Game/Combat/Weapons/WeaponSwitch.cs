using System.Collections;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Combat;

/// <summary>
/// A change of what a character holds, from the wish to the server's answer: he reaches for it, then the server is asked.
/// However it goes, it ends in <see cref="End"/>, and by itself when no answer comes.
/// </summary>
/// <param name="actor">The character.</param>
/// <param name="inHand">What he holds, as far as his client knows.</param>
sealed class WeaponSwitch(CharacterActor actor, Func<Grip> inHand)
{
    const string ReachAnimation = "ChangeWeapon";
    const float ReachSeconds = 0.3f;
    const float FadeSeconds = 0.1f;
    const float AnswerSeconds = 2;
    /// <summary>After a longer silence the line is lost.</summary>
    const float LongestCutSeconds = 10;

    Routine? routine;
    bool isSent;
    double reachesUntil;
    /// <summary>What the server was last asked for. It is also waited for by a newer wish, since to ask for what is in hand puts it away.</summary>
    Grip asked;
    double answerIsDueBy;

    /// <summary>What he wants to hold.</summary>
    public Grip Wish { get; private set; }

    /// <summary>He only gets back what he held before, and has not asked for it.</summary>
    public bool ComesBack { get; set; }

    public bool IsPending => isSent ? IsAnswerDue : Time.Now < reachesUntil;

    /// <summary>The server has not been asked yet, so that it can still be taken back.</summary>
    public bool IsReaching => IsPending && !isSent;

    /// <summary>What he holds once the server has answered.</summary>
    public Grip Outcome => IsAnswerDue ? asked : inHand();

    /// <summary>Over a line that was cut, the answer comes late.</summary>
    bool IsAnswerDue => Time.Now < answerIsDueBy + (NetworkClient.Connection is { SecondsSinceCut: < AnswerSeconds } ? LongestCutSeconds : 0);

    /// <summary>Begins anew, in place of what he was reaching for.</summary>
    public void Begin(Grip wish, bool comesBack = false)
    {
        End();
        Wish = wish;
        ComesBack = comesBack;
        reachesUntil = Time.Now + ReachSeconds + AnswerSeconds;
        routine = actor.StartRoutine(Run());
    }

    /// <summary>Something has come into his hands or left them.</summary>
    public void OnHandsChanged()
    {
        if (IsAnswerDue && inHand() == asked) OnAnswered();
    }

    /// <summary>The server has answered the last request.</summary>
    public void OnAnswered()
    {
        answerIsDueBy = 0;
        if (isSent) End();
    }

    /// <summary>He goes down, and all leaves his hands at once, also what the server is only just giving him.</summary>
    public void PutAllAway()
    {
        End();
        if (Outcome != Grip.Empty) Expect(Grip.Empty);
        actor.Core.ItemNetComp.Cmd_GetOffAllWeapon();
    }

    /// <summary>Something needs his hands now. What he reaches for counts as if he held it already, so that it is what comes back to him.</summary>
    public void Hurry()
    {
        if (!IsReaching) return;
        routine?.Stop();
        if (Outcome == Wish) End();
        else Ask();
    }

    public void End()
    {
        routine?.Stop();
        isSent = false;
        reachesUntil = 0;
    }

    void Expect(Grip answer)
    {
        asked = answer;
        answerIsDueBy = Time.Now + AnswerSeconds;
    }

    IEnumerator Run()
    {
        if (actor.PoseState is eActorState.Stand or eActorState.Squat or eActorState.Prone)
        {
            actor.m_Animator?.CrossFade(ReachAnimation, FadeSeconds, AnimHelper.UpperLayer);
            yield return Wait.Seconds(ReachSeconds);
        }
        // A blow counts only with the weapon that it was struck with.
        while (IsAnswerDue || actor is { AgentState: AgentActionFactory.AgentState.Attack, Blow.IsToLand: true }) yield return null;

        if (inHand() == Wish)
        {
            End();
            yield break;
        }
        Ask();
    }

    void Ask()
    {
        isSent = true;
        Expect(Wish);
        // To ask for what was in hand would take it out again, if a skill has put it away meanwhile.
        if (Wish == Grip.Empty) actor.Core.ItemNetComp.Cmd_GetOffAllWeapon();
        else if (Wish.GrenadeId != 0) actor.Core.SyncNetComp.Cmd_SwitchGrenade(Wish.GrenadeId);
        else actor.Core.SyncNetComp.Cmd_SwitchWeapon(Wish.Slot);
    }
}
