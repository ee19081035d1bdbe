using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A mark on a widget; it does nothing.</summary>
public sealed class EventPenetrate : Component;
