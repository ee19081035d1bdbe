using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A line of the <see cref="BindingTable"/>.</summary>
/// <param name="Keys">Any of them will do; hints show the first.</param>
/// <param name="Targets">Paths below the HUD; "*/name" is looked for on all screens. The first usable one wins.</param>
public sealed record Binding(EBinding Name, EKey[] Keys, ESituation When, EManner Manner, params string[] Targets)
{
    public bool WasPressed => Array.Exists(Keys, Input.WasPressed);

    public bool IsDown => Array.Exists(Keys, Input.IsDown);
}
