using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>On the swimming state of the body's animator: the hands splash in step with the strokes.</summary>
public sealed class Swimming : StateBehaviour
{
    const int SplashMilliseconds = 1000;

    public Vector3 offsetLeft;
    public Vector3 offsetRight;
    public bool allowForward = true;
    /// <summary>When each hand meets the water, in seconds into the loop; 0 for never.</summary>
    public float forwardLeftTime;
    public float forwardRightTime;
    public bool allowBack;
    public float backLeftTime;
    public float backRightTime;
    public Vector3 eulerAngles = new(-90, 0, 0);

    float m_LastTime;
    CharacterActor? actor;

    public override void OnEnter(Animator animator, int layer) => m_LastTime = 0;

    public override void OnUpdate(Animator animator, int layer)
    {
        var state = animator.CurrentState(layer);
        var now = state.Length * Maths.Repeat(state.NormalizedTime, 1);
        var before = m_LastTime > now ? 0 : m_LastTime;
        m_LastTime = now;

        var ahead = animator.GetFloat(AnimHelper.moveZAnimHashId);
        if (!(ahead > 0 ? allowForward : ahead < 0 && allowBack)) return;
        if (HasPassed(ahead > 0 ? forwardLeftTime : backLeftTime)) Splash(animator, CharacterBonePartType.LeftHand, offsetLeft);
        if (HasPassed(ahead > 0 ? forwardRightTime : backRightTime)) Splash(animator, CharacterBonePartType.RightHand, offsetRight);

        bool HasPassed(float moment) => before < moment && moment <= now;
    }

    void Splash(Animator animator, CharacterBonePartType hand, Vector3 offset)
    {
        actor ??= animator.Transform.Parent?.Get<CharacterActor>();
        if (actor is not { IsClient: true } || actor.CharBone.GetBone(hand) is not { } bone) return;
        BattleEffectManager.PlayBattleEffect(BATTLE_EFFECT.SWIMING_VFX, bone.Position + offset, Maths.Euler(eulerAngles), SplashMilliseconds);
    }
}
