namespace Tavrin.App;

/// <summary>
/// The handler of the hook after which its class is named: <c>HP0Handler</c> for "HP0". Its public fields marked
/// <see cref="InjectAttribute"/> hold what <see cref="Context"/> binds to their types.
/// </summary>
public abstract class HandlerBase : IHandler
{
    protected HandlerBase()
    {
        Context.Injet(this);
        Context.AddHandler(this);
    }

    public abstract void Execute(object? data);

    public virtual void Reset() { }
}
