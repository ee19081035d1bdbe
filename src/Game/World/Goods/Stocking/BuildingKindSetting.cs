using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>What the groups of goods, boxes and food tables share: each describes one kind of building.</summary>
public abstract class BuildingKindSetting : Asset
{
    /// <summary>The kind, as <see cref="BuildingSetting.Name"/> has it. The name of the file does not count.</summary>
    public new string Name = "";
    /// <summary>Decides which share of its points opens.</summary>
    public RefreshEnable RefreshEnable = RefreshEnable.E;
}
