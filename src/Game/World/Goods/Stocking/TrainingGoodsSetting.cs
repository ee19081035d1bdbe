using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>A place on the range where one kind of goods always lies, turned as this object is.</summary>
public sealed class TrainingGoodsSetting : Component
{
    /// <summary>The config id of the goods.</summary>
    public int Id;
    /// <summary>Marks the place for whoever builds the map, and is hidden in the game. The first child, unless set.</summary>
    public SceneObject? modelObj;
    /// <summary>The signs that are to show the name of the goods.</summary>
    public Text[] Labels = [];

    protected override void OnEnabled()
    {
        NameLabels();
        EventCenter.register(Events.LANGUAGE_CHANGE, NameLabels);
    }

    protected override void OnDisabled() => EventCenter.unRegister(Events.LANGUAGE_CHANGE, NameLabels);

    void NameLabels()
    {
        if (Id == 0) return;
        foreach (var label in Labels) label.Value = ItemConfigUtils.GetItemConfigDisplayName(Id) ?? "";
    }
}
