/*
 * Finds the path of a goods template in Against by passing the config id to one shared
 * GoodsTemplates.
 */
using static Tavrin.App.RESOURCES_RES_NAME;

namespace Tavrin.World;

/// <summary>The templates of goods in Against.</summary>
public static class AgainstGoodsPrefabPath
{
    /// <summary>
    /// Matched by position: swapping two paths would swap their templates.
    /// </summary>
    static readonly GoodsTemplates templates = new(
        COMMON_AGINST_WEAPONGOODS, COMMON_AGINST_EQUIPGOODS, COMMON_AGINST_GRENADEGOODS, COMMON_AGINST_WEAPONSLOTGOODS,
        COMMON_AGINST_CLOTHESGOODS, COMMON_AGINST_SPECIALSGOODS, COMMON_AGINST_GOODS);

    public static string GetLoadPath(int configId) => templates.For(configId);
}
