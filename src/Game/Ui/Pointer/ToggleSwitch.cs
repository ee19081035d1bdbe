using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A toggle with an object for each of its states. They follow from its first change on.</summary>
public sealed class ToggleSwitch : Toggle
{
    public SceneObject? active, deActive;

    public void UpdateState(bool isOn)
    {
        if (active.IsAlive()) active.Active = isOn;
        if (deActive.IsAlive()) deActive.Active = !isOn;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Changed.Add(UpdateState);
    }
}
