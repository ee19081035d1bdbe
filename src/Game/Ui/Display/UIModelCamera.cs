using Tavrin.Engine;
using Tavrin.Render;

namespace Tavrin.Ui;

/// <summary>Stands beside the camera of a model preview, and keeps the darkness of the poison circle out of its picture.</summary>
public sealed class UIModelCamera : Component
{
    public Camera? targetCamera;

    bool record_EnableLightArea;

    protected override void OnStart()
    {
        targetCamera ??= Get<Camera>();
        if (targetCamera == null) Enabled = false;
    }

    protected override void OnBeforeRender()
    {
        record_EnableLightArea = TavrinLightingSettings.instance.EnableLighting;
        TavrinLightingSettings.instance.EnableLighting = false;
    }

    protected override void OnAfterRender() => TavrinLightingSettings.instance.EnableLighting = record_EnableLightArea;
}
