using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Told the object on which it happened.</summary>
public delegate void VoidDelegate(SceneObject go);
