namespace Tavrin.App;

/// <summary>The name of an event, whatever arguments it has. Its listeners are of one type.</summary>
public abstract class EventNameBase<TCallBack>(string text) where TCallBack : Delegate
{
    public string Text => text;
}
