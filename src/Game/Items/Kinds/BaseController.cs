using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Items;

/// <summary>What the tables say of one item, and its model where it has one.</summary>
public class BaseController(int configId)
{
    public int ConfigId = configId;

    /// <summary>In the language that the player has chosen last.</summary>
    public string Name => ItemConfigUtils.GetItemConfigDisplayName(ConfigId) ?? "";

    /// <summary>Reads the rows of <see cref="ConfigId"/>.</summary>
    public virtual void DataInit() { }

    /// <summary>Takes over the loaded model.</summary>
    public virtual void RenderInit(SceneObject model) { }

    public void SetId(int itemId) => ConfigId = itemId;
}
