namespace Tavrin.Buffs;

/// <summary>A change that lasts while the buff executes. One method makes it and takes it back, so the two cannot differ.</summary>
public abstract class LastingEffect : BufferEffectBase
{
    public override void OnBeginExecute(List<object>? args) => Apply(1);

    public override void OnStopExecute(List<object>? args) => Apply(-1);

    /// <param name="sign">1 to make the change, −1 to take it back.</param>
    protected abstract void Apply(int sign);
}
