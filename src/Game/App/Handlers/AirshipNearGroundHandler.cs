/*
 * Answers the "AirshipNearGround" hook by logging its own class name.
 */
using Tavrin.Engine;

namespace Tavrin.App;

public sealed class AirshipNearGroundHandler : HandlerBase
{
    public override void Execute(object? data) => EngineLog.Info(nameof(AirshipNearGroundHandler));
}
