namespace Tavrin.Ai;

/// <summary>Takes the nearest enemy in sight as the one to fight. With none in sight, the bot keeps the one it has.</summary>
public sealed class AIAction_Retarget : AIActionBase
{
    /// <summary>With none in sight, it fights nobody any more.</summary>
    public bool Forgets;

    protected override void OnStart()
    {
        base.OnStart();
        controller.AttackTarget = controller.SearchNearest() ?? (Forgets ? null : controller.AttackTarget);
    }
}
