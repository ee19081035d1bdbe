using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Shows some objects while the toggle beside it is on, and others while it is off.</summary>
public sealed class ToggleObjects : Component
{
    public List<SceneObject>? activeObjects, deactiveObjects;

    Toggle? toggle;

    public void OnToggleValueChanged(bool isOn)
    {
        // What appears comes first, so that no frame is empty.
        Show(isOn ? activeObjects : deactiveObjects, true);
        Show(isOn ? deactiveObjects : activeObjects, false);
    }

    protected override void OnCreated() => toggle = Get<Toggle>();

    protected override void OnEnabled() => toggle?.Changed.Add(OnToggleValueChanged);

    protected override void OnStart()
    {
        if (toggle.IsAlive()) OnToggleValueChanged(toggle.IsOn);
    }

    protected override void OnDisabled() => toggle?.Changed.Remove(OnToggleValueChanged);

    static void Show(List<SceneObject>? objects, bool isShown)
    {
        foreach (var o in objects ?? [])
            if (o.IsAlive()) o.Active = isShown;
    }
}
