using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Skills;

/// <summary>Makes and keeps the objects of skills.</summary>
// Shell: lacks all its work.
public sealed partial class SkillMgr : ManagerShell
{
    public Material? getBoxChangeMaterialByType(BoxLevel level) => null;

    public Material? getBoxDefaultMaterialByType(BoxLevel level) => null;
}
