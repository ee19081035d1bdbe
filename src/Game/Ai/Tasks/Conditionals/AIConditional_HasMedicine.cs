/*
 * Holds when the search of StateAITreatment finds a medicine for the bot's character.
 */
namespace Tavrin.Ai;

public sealed class AIConditional_HasMedicine : AIConditionalBase
{
    protected override bool Holds() => StateAITreatment.FindMedicine(actor) != null;
}
