using Tavrin.App;
using Tavrin.Character;

namespace Tavrin.Battle;

/// <summary>In Against a player who quits leaves his place to a bot.</summary>
public sealed class AgainstActiveQuiteHandler : IActiveQuiteHandler
{
    public void ActiveQuiteHandle() => Context.GetArgs<CharacterActor>(HandlerEvent.ActiveQuite)?.AgainstActiveQuit();
}
