using Tavrin.Net;

namespace Tavrin.Battle;

/// <summary>A phase of a battle. Its template bears the name of its <see cref="eGameState"/>.</summary>
public abstract class GameStateBase : NetWorkBehaviourBase;
