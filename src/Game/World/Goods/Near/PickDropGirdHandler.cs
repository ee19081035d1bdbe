using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>What the handlers of all modes share.</summary>
public class PickDropGirdHandler : Component, IPickDropGirdHandler
{
    /// <summary>Found at its first use too: hidden goods are not created.</summary>
    protected GoodsGridChecker goodsGridChecker => field ??= GoodsGridChecker.Of(SceneObject);

    public virtual void PickUp() { }

    public virtual void PutDown() { }

    public void UpdatePosition() => goodsGridChecker.AddToGird();

    protected override void OnCreated() => GoodsGridChecker.Of(SceneObject);
}
