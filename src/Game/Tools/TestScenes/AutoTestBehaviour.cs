/*
 * Picks the character's actions in each update by the current play mode. In survival mode he runs
 * towards the safe area and jumps, in against mode he only jumps, and in other modes, or without a
 * network manager, he does nothing. The jumps come in pairs, timed by testJumpLastTime and
 * firstJump, which carry over from one update to the next.
 */
using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.View;
using Tavrin.World;

namespace Tavrin.Tools;

/// <summary>Plays the local character by itself, so that an unattended client keeps a server busy.</summary>
public sealed class AutoTestBehaviour : IActorBehaviour
{
    /// <summary>When he jumps, counted from the last second jump.</summary>
    const float FirstJumpSeconds = 2.5f, SecondJumpSeconds = 3;

    public float testJumpLastTime;
    public bool firstJump;
    public List<IAimed> enemies = [];

    public void update(CharaController controller, CharacterActor actor)
    {
        switch (TavrinNetworkManager.Instance?.curPlayMode)
        {
            case EPlayMode.SurvivalMode:
                RunToSafeArea(actor);
                JumpWhenDue(controller);
                break;
            case EPlayMode.AgainstMode:
                updateAgainstBehv(controller, actor);
                break;
        }
    }

    public void updateAgainstBehv(CharaController controller, CharacterActor actor) => JumpWhenDue(controller);

    static void RunToSafeArea(CharacterActor actor)
    {
        if (BattleHelper.GetNetManager<PoisonCircle>() is not { } circle) return;
        var body = actor.Transform;
        // The height is dropped so that the way is level. The dot products below turn it into
        // shares to the right and forward: a body that already faces the area gets 0 and 1.
        var way = Maths.Normalize((circle.SafeArea.Position - body.Position) with { Y = 0 });
        actor.Move(Vector3.Dot(way, body.Right), Vector3.Dot(way, body.Forward), isRun: true);
    }

    void JumpWhenDue(CharaController controller)
    {
        // If the last second jump was at 10 s, he jumps just after 12.5 s and again just after 13
        // s, and the count restarts there. Between the two, firstJump keeps the first from
        // repeating in each update.
        var seconds = Time.Now - testJumpLastTime;
        if (!firstJump && seconds > FirstJumpSeconds)
        {
            controller.OnJumpHandler();
            firstJump = true;
        }
        if (seconds > SecondJumpSeconds)
        {
            controller.OnJumpHandler();
            testJumpLastTime = (float)Time.Now;
            firstJump = false;
        }
    }
}
