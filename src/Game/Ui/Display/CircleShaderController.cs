using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A dark sheet over the screen with a round hole, which closes in on a widget.</summary>
public sealed class CircleShaderController : Component
{
    /// <summary>A hole of this radius, in canvas units, leaves the whole screen free.</summary>
    const float OpenRadius = 1500;
    const string RadiusValue = "_Slider";

    Material? _material;
    float _radius;
    float _currentRadius;
    float _shrinkTime = 0.5f;
    float _shrinkVelocity;

    /// <param name="time">About how many milliseconds the hole takes to get there.</param>
    public void RefreshMask(UiRect rectTransform, float radius, float time)
    {
        var centre = rectTransform.TransformPoint(new Vector3(rectTransform.Area.Center, 0));
        // The canvas is centred on the world's origin with a unit to a unit, so this is the point on the canvas too.
        _material?.SetVector("_Center", new Vector4(centre.X, centre.Y, 0, 0));
        _radius = radius;
        _shrinkTime = time / 1000;
    }

    /// <summary>Opens the hole at once.</summary>
    public void ResetMask()
    {
        _radius = _currentRadius = OpenRadius;
        _shrinkVelocity = 0;
        _material?.SetFloat(RadiusValue, OpenRadius);
    }

    protected override void OnCreated()
    {
        if (Get<Image>() is { } image) image.Material = _material = image.Material?.Copy() ?? new Material(Shaders.UiCircle);
        ResetMask();
    }

    protected override void OnFrame()
    {
        var radius = Maths.SmoothDamp(_currentRadius, _radius, ref _shrinkVelocity, _shrinkTime, Time.Delta);
        if (Maths.Approximately(radius, _currentRadius)) return;
        _currentRadius = radius;
        _material?.SetFloat(RadiusValue, radius);
    }
}
