using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Skills;

/// <summary>Which skill a character has, and how far its use has come.</summary>
/// <param name="m_UseState">A <see cref="SkillExpressionUseStateType"/>.</param>
/// <param name="m_ProgressState">A <see cref="SkillExpressionProgressStateType"/>.</param>
[WireFormat(typeof(NetworkWriterExtensions), typeof(NetworkReaderExtensions))]
public readonly record struct SkillExpressionData(int m_RoleSkillID, int m_SkillID, int m_ActiveTime, int m_UseState, int m_ProgressState);
