using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>Marks the root of a script's screen.</summary>
public sealed class LuaView : Component;
