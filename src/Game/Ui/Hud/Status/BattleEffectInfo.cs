using Tavrin.Character;

namespace Tavrin.Ui;

/// <summary>An achievement of the local player that waits for its banner.</summary>
public sealed record BattleEffectInfo(BattleInfoEffectType m_Type, int m_Num);
