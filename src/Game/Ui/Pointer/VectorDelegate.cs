using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Told what the pointer does.</summary>
public delegate void VectorDelegate(PointerEvent eventData);
