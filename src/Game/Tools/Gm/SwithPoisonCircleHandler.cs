using Tavrin.App;

namespace Tavrin.Tools;

/// <summary>Client: asks the server to switch the poison's damage off, or on again.</summary>
public sealed class SwithPoisonCircleHandler : HandlerBase
{
    public override void Execute(object? data) => GMPlayerInteraction.Local?.CmdSwitchPoisonCircle();
}
