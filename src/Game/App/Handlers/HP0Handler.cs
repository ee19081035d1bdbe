/*
 * Passes the "HP0" hook to the injected handler, if any.
 */
namespace Tavrin.App;

public sealed class HP0Handler : HandlerBase
{
    [Inject] public IHP0Handler? hP0Handler;

    public override void Execute(object? data) => hP0Handler?.HP0Handle();
}
