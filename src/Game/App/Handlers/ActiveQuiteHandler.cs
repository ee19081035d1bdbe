/*
 * Passes the "ActiveQuite" hook to the injected handler, if any.
 */
namespace Tavrin.App;

public sealed class ActiveQuiteHandler : HandlerBase
{
    [Inject] public IActiveQuiteHandler? handler;

    public override void Execute(object? data) => handler?.ActiveQuiteHandle();
}
