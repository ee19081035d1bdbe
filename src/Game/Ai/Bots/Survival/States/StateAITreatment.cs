using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Ai;

/// <summary>The bot takes its medicine until it is well or has none left, or something else calls it away.</summary>
public sealed class StateAITreatment(CharacterActor actor, SurvivalAIController controller) : StateAIBase(actor, controller)
{
    /// <summary>The server begins the action, and its answer takes a moment.</summary>
    const float AnswerSeconds = 0.5f;
    /// <summary>With less of its health it takes medicine.</summary>
    const float HurtShare = 0.5f;

    double answerDue;

    /// <summary>The medicine was asked for just now, or is in use.</summary>
    public bool IsTaking => Time.Now < answerDue || actor.AgentState == AgentState.UseItem;

    public bool IsNeeded => BotRules.HealthShare(actor.Core.CharData) < HurtShare;

    /// <summary>The first medicine or energy drink in a bot's bag that it may use.</summary>
    public static CharItemBase? FindMedicine(CharacterActor actor)
    {
        var data = actor.Core.CharDataOwner;
        var bag = data.bagItemData;
        for (var i = 0; i < bag.Count; i++)
        {
            var type = (BattleItemType?)Configs.Battle_Bag.GetValueOrDefault(bag[i].ItemID)?.Type;
            if (type is BattleItemType.Power or BattleItemType.Drug && data.GetItemUseByType(type.Value)) return bag[i];
        }
        return null;
    }

    public override void OnEnter() => Ask();

    /// <summary>A blast may have broken it off.</summary>
    public override void OnUpdate()
    {
        if (!IsTaking && IsNeeded) Ask();
    }

    void Ask()
    {
        answerDue = Time.Now + AnswerSeconds;
        if (FindMedicine(actor) is { } medicine) actor.Core.SyncNetComp.Cmd_UseItem(medicine.NetID);
    }

    public override void OnExit()
    {
        if (actor.HasAuthority && actor.AgentState == AgentState.UseItem) actor.Core.SyncNetComp.Cmd_CancelAction(AgentState.UseItem);
    }
}
