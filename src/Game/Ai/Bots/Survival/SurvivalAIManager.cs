namespace Tavrin.Ai;

/// <summary>Fills a Survival battle with bots.</summary>
// Shell: lacks all its work.
public sealed partial class SurvivalAIManager : AIManager;
