using System.Numerics;

namespace Tavrin.Ui;

/// <summary>Gives a row another place than its own.</summary>
public delegate Vector2 ScrollViewPosDelegate();
