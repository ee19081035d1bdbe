using Tavrin.App;
using Tavrin.Character;

namespace Tavrin.Battle;

/// <summary>In Survival and Training a player who quits dies.</summary>
public sealed class SurvivalActiveQuiteHandler : IActiveQuiteHandler
{
    public void ActiveQuiteHandle() => Context.GetArgs<CharacterActor>(HandlerEvent.ActiveQuite)?.SurvivalActiveQuit();
}
