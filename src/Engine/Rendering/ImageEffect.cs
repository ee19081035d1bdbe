namespace Tavrin.Engine;

/// <summary>Beside a camera: works on its picture after it has drawn.</summary>
public abstract class ImageEffect : Component
{
    /// <summary>It has nothing to do just now. The camera then draws as if it were not there.</summary>
    public virtual bool IsIdle => false;

    /// <summary>The part of the picture that it can change, in shares from the lower left corner. Nothing else is copied or drawn for it.</summary>
    public virtual Rect AreaOf(Camera camera) => new(0, 0, 1, 1);

    /// <summary>Draws <paramref name="source"/>, changed, into <paramref name="target"/>.</summary>
    protected abstract void OnImage(RenderTexture source, RenderTexture target);

    /// <summary>The window calls this. After a failure the picture stays as it was.</summary>
    public bool Run(RenderTexture source, RenderTexture target)
    {
        try
        {
            OnImage(source, target);
            return true;
        }
        catch (Exception error)
        {
            EngineLog.Error(error, this);
            return false;
        }
    }
}
