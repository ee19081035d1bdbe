/*
 * Picks the template path of goods by their config id through one shared GoodsTemplates, whose
 * constructor takes the paths by position, so their order matters.
 */
using static Tavrin.App.RESOURCES_RES_NAME;

namespace Tavrin.World;

/// <summary>The templates of goods in Survival and Training.</summary>
public static class SurvivalGoodsPrefabPath
{
    static readonly GoodsTemplates templates = new(
        COMMON_SURVIVAL_WEAPONGOODS, COMMON_SURVIVAL_EQUIPGOODS, COMMON_SURVIVAL_GRENADEGOODS, COMMON_SURVIVAL_WEAPONSLOTGOODS,
        COMMON_SURVIVAL_CLOTHESGOODS, COMMON_SURVIVAL_SPECIALSGOODS, COMMON_SURVIVAL_GOODS);

    public static string GetLoadPath(int configId) => templates.For(configId);
}
