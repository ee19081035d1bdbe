using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Gives where the bot believes its enemy. That is not where he is, once he has been hidden for a while.</summary>
public sealed class AIAction_GetEnemyPlace : AIActionBase
{
    public SharedVector3 Position = new();

    protected override void OnStart()
    {
        base.OnStart();
        Position.Value = controller.EnemyPlace;
    }
}
