using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Tells of a point or a direction of a stick.</summary>
public sealed class JoystickEvent
{
    readonly Signal<Vector2> signal = new();

    public void AddListener(Action<Vector2> listener) => signal.Add(listener);

    public void RemoveListener(Action<Vector2> listener) => signal.Remove(listener);

    public void Invoke(Vector2 value) => signal.Invoke(value);
}
