using Tavrin.Engine;

namespace Tavrin.Tools;

/// <summary>Empty, for whoever wants to try something out.</summary>
public sealed class Test3 : Component;
