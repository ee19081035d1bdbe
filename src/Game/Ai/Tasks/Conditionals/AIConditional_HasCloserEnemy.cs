using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Somebody other than the bot's enemy is so close that he comes first. It looks around for him only now and then.</summary>
public sealed class AIConditional_HasCloserEnemy : AIConditionalBase
{
    const float LookSeconds = 0.3f;

    double nextLook;

    protected override bool Holds()
    {
        if (Time.Now < nextLook) return false;
        nextLook = Time.Now + LookSeconds;
        return controller.HasCloserEnemy;
    }
}
