using Tavrin.Battle;

namespace Tavrin.Skills;

/// <summary>Makes and keeps the objects of skills.</summary>
// Shell: lacks all its work.
public sealed partial class SkillMgr : ManagerShell;
