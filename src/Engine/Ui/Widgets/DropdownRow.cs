namespace Tavrin.Engine;

/// <summary>One option in the open list of a drop-down.</summary>
public sealed class DropdownRow : Component
{
    [Saved] public Toggle? Toggle { get; set; }
    [Saved] public Text? Label { get; set; }

    /// <summary>The option that it stands for.</summary>
    public int Index { get; internal set; }
}
