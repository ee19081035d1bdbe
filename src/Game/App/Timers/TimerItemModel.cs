namespace Tavrin.App;

/// <summary>One scheduled timer, counted in milliseconds or in frames.</summary>
public sealed class TimerItemModel
{
    public int delay;
    /// <summary>What has passed since it was added or last fired.</summary>
    public int during;
    public bool isFrame;
    public bool isLoop;
    public required CallBack callBack;
    /// <summary>Dead; it leaves the list with the next tick.</summary>
    public bool removeFlag;
}
