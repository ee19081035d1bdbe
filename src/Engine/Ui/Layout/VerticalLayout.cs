namespace Tavrin.Engine;

/// <summary>Children in a column, from top to bottom.</summary>
public sealed class VerticalLayout() : LinearLayout(1);
