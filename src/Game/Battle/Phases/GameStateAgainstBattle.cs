namespace Tavrin.Battle;

/// <summary>The fight of two teams.</summary>
// Shell: lacks all its work.
public sealed partial class GameStateAgainstBattle : GameStateBase;
