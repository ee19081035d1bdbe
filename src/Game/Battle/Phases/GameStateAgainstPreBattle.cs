namespace Tavrin.Battle;

/// <summary>The warm-up of a battle of two teams.</summary>
// Shell: lacks all its work.
public sealed partial class GameStateAgainstPreBattle : GameStateBase;
