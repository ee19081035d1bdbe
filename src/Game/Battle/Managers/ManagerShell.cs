using Tavrin.Net;

namespace Tavrin.Battle;

/// <summary>
/// The base of a manager that a mode spawns but that does no work yet. It stays out of the registry, so that whoever
/// looks for it goes on without it. A manager that works derives from <see cref="NetBehaviourSingleBase"/> instead.
/// </summary>
public abstract class ManagerShell : NetBehaviourSingleBase
{
    public sealed override void onCommonInit() { }

    public sealed override void onCommonClear() { }
}
