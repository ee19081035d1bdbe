using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Draws the graphic beside it in grey while it is enabled.</summary>
public sealed class Gray : MeshEffect;
