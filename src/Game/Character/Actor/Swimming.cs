using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Runtime.CompilerServices;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>On the swimming state of the body's animator: the hands splash in step with the strokes.</summary>
public sealed class Swimming : StateBehaviour
{
    const int SplashMilliseconds = 1000;

    /// <summary>When each hand meets the water, in seconds into the clip's loop. Swimming backward makes no splash.</summary>
    const float forwardLeftTime = 0.02f;
    const float forwardRightTime = 0.57f;

    /// <summary>The splash flies along its z.</summary>
    static readonly Quaternion upward = Maths.Euler(-90, 0, 0);

    float m_LastTime;
    CharacterActor? actor;

    /// <summary>Known by its name as early as the components are, in every program that loads the game.</summary>
    [ModuleInitializer, SuppressMessage("Usage", "CA2255", Justification = "Controllers name it, and no code runs before all of them.")]
    internal static void Register() => Register<Swimming>();

    public override void OnEnter(Animator animator, int layer) => m_LastTime = 0;

    public override void OnUpdate(Animator animator, int layer)
    {
        var state = animator.CurrentState(layer);
        var now = state.Length * Maths.Repeat(state.NormalizedTime, 1);
        var before = m_LastTime > now ? 0 : m_LastTime;
        m_LastTime = now;

        if (animator.GetFloat(AnimHelper.moveZAnimHashId) <= 0) return;
        if (HasPassed(forwardLeftTime)) Splash(animator, CharacterBonePartType.LeftHand);
        if (HasPassed(forwardRightTime)) Splash(animator, CharacterBonePartType.RightHand);

        bool HasPassed(float moment) => before < moment && moment <= now;
    }

    void Splash(Animator animator, CharacterBonePartType hand)
    {
        actor ??= animator.Transform.Parent?.Get<CharacterActor>();
        if (actor is not { IsClient: true } || actor.CharBone.GetBone(hand) is not { } bone) return;
        BattleEffectManager.PlayBattleEffect(BATTLE_EFFECT.SWIMING_VFX, bone.Position, upward, SplashMilliseconds);
    }
}
