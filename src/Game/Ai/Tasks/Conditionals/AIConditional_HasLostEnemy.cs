namespace Tavrin.Ai;

/// <summary>The bot is where it believed its enemy, and he is not to be seen; or it has looked for him long enough.</summary>
public sealed class AIConditional_HasLostEnemy : AIConditionalBase
{
    protected override bool Holds() => controller.HasLostEnemy;
}
