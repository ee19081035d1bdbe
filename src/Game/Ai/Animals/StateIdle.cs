/*
 * Counts a spell of PatrolTime seconds in fixed steps, with one random moment for the leisure cue,
 * and starts over while the machine stays in idle.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>An animal stands for a spell, and pecks or grunts once in it.</summary>
public sealed class StateIdle(Animal animal) : AnimalState(animal, "Idle")
{
    float time;
    float leisureTime;
    bool isGrounded;

    public override void OnEnter()
    {
        Animate(AnimalStateMachine.MoveState.Idle);
        isGrounded = false;
        BeginSpell();
    }

    public override void OnFixedUpdate()
    {
        if (!isGrounded) isGrounded = Move(Vector3.Zero);
        // Finished outlasts the step that set it, so the transition to patrol can read it before a
        // new spell clears it.
        if (Finished) BeginSpell();
        var before = time;
        time += Time.Delta;
        // Only the step that crosses leisureTime passes: for 3 s, the one from 2.99 to 3.01.
        if (before < leisureTime && leisureTime <= time)
        {
            Animal.NetAnimator?.SetTrigger("Leisure");
            Animal.PlaySelfAudio(Animal.LeisureAudioID, Animal.LeisureAudioPath, changeRate: 1);
        }
        Finished = time > Animal.PatrolTime;
    }

    void BeginSpell()
    {
        time = 0;
        leisureTime = Randoms.Range(0, Animal.PatrolTime);
        Finished = false;
    }
}
