using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Hosts the routines of one name; see <see cref="CoroutineMgr"/>.</summary>
public sealed class CoroutineCore : Component;
