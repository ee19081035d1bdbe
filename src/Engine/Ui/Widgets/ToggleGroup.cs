namespace Tavrin.Engine;

/// <summary>Toggles of which one is on at a time.</summary>
public sealed class ToggleGroup : Component
{
    readonly List<Toggle> toggles = [];

    /// <summary>The one that is on can be turned off.</summary>
    [Saved] public bool AllowsNone { get; set; }

    /// <summary>The toggle that is on.</summary>
    public Toggle? Current => toggles.Find(static t => t.IsOn);

    internal void Add(Toggle toggle)
    {
        if (toggles.Contains(toggle)) return;
        toggles.Add(toggle);
        if (toggle.IsOn) TurnOffOthers(toggle);
    }

    internal void Remove(Toggle toggle) => toggles.Remove(toggle);

    internal bool MayTurnOff(Toggle toggle) => AllowsNone || !toggles.Contains(toggle) || toggles.Exists(t => t != toggle && t.IsOn);

    internal void TurnOffOthers(Toggle on)
    {
        // Listeners may change the group.
        for (var i = toggles.Count - 1; i >= 0 && i < toggles.Count; i--)
            if (toggles[i] != on) toggles[i].IsOn = false;
    }
}
