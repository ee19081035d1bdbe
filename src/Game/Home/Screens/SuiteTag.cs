using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Home;

/// <summary>A pooled widget that floats over a slot. It begins hidden, beside its pattern.</summary>
public abstract class SuiteTag
{
    readonly string poolKey;

    protected SuiteTag(int index, string poolKey, SceneObject pattern)
    {
        this.index = index;
        this.poolKey = poolKey;
        var widget = PoolHelper.LoadPrefabFromPoolByCreateFunc(poolKey, () => pattern.Instantiate(pattern.Parent), pattern.Transform.Parent)!;
        widget.Name = $"{pattern.Name}{index}";
        widget.Active = false;
        tagRect = widget.Rect!;
        Util.ResetTransform(tagRect);
    }

    /// <summary>The slot.</summary>
    public int index { get; }
    public UiRect tagRect { get; }
    public bool isShow { get; private set; }

    public void Show(bool isShown)
    {
        if (isShown == isShow) return;
        tagRect.SceneObject.Active = isShow = isShown;
        OnShowChanged();
    }

    public virtual void Destroy() => PoolHelper.RecylePrefabToPool(poolKey, tagRect.SceneObject);

    protected virtual void OnShowChanged() { }
}
