using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Somebody other than the bot's enemy comes first, since he is close or fires at it. It looks around for him only now and then.</summary>
public sealed class AIConditional_HasUrgentEnemy : AIConditionalBase
{
    const float LookSeconds = 0.3f;

    double nextLook;

    protected override bool Holds()
    {
        if (Time.Now < nextLook) return false;
        nextLook = Time.Now + LookSeconds;
        return controller.HasUrgentEnemy;
    }
}
