using Tavrin.Character;

namespace Tavrin.Ai;

/// <summary>The bot steps up to goods beside it and takes them. The battle's bots are given their gear, so their machine goes without it.</summary>
public sealed class StateAIPickup(CharacterActor actor, SurvivalAIController controller)
    : StateAITree(actor, controller, "Assets/GameAssets/Config/AIBehavior/Pickup.asset", repeats: false)
{
    public const string VARIABLE_ITEM_POSITION = "ItemPosition";

    public override void OnEnter()
    {
        base.OnEnter();
        behaviorTree.SetVariable(VARIABLE_ITEM_POSITION, (ConditionGoodsNear.FindGoods(actor)?.Transform ?? actor.Transform).Position);
    }
}
