using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>The upper layer plays on unseen while a figure lies. This tells the base layer what to show in its place.</summary>
static class ProneArms
{
    public const int AtRest = 0, Firing = 1, Busy = 2;

    public static readonly int ParameterHash = Animator.Hash(nameof(ProneArms));

    static readonly int fireState = Animator.Hash("Fire");
    static readonly int[] restingStates = [.. ((string[])["Empty", "Carry", "Barrier", "Limp"]).Select(static state => Animator.Hash(state))];

    public static int Of(Animator animator)
    {
        var state = animator.NextState(AnimHelper.UpperLayer);
        if (state == default) state = animator.CurrentState(AnimHelper.UpperLayer);
        foreach (var resting in restingStates)
        {
            if (state.Is(resting)) return AtRest;
        }
        return state.Is(fireState) ? Firing : Busy;
    }
}
