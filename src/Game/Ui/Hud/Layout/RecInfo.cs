using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A control on the screen with its place in the layout.</summary>
public sealed record RecInfo(UiRect rec, CustomSettInfo info);
