/*
 * Creates a shadow caster along the main light's direction at the start, then lets it render or
 * clear in each late frame. The grid in OnDebugGui sets the shared index that OnLateFrame reads.
 * The light's own shadows are switched off, so that they do not mix with the caster's.
 */
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Render;

namespace Tavrin.Tools;

/// <summary>Lets a <see cref="ShadowCaster"/> throw the sun's shadows in every frame, with a switch for its modes.</summary>
public sealed class ShadowCasterTest : Component
{
    const int MapPixels = 2048;
    const float ReachMetres = 36;
    const float Bias = 0.002f;
    const string Off = "Off";

    static readonly Rect switchPixels = new(320, 20, 640, 30);
    /// <summary>
    /// Names come in the order of their values, so an index can be cast to ShadowMode as long as
    /// the values run from 0 without a gap. The extra entry comes last to leave those indices
    /// alone.
    /// </summary>
    static readonly string[] choices = [.. Enum.GetNames<ShadowMode>(), Off];

    ShadowCaster? caster;
    int choice;

    protected override void OnStart()
    {
        var sun = Light.Main!;
        sun.Shadows = EShadows.Off;
        caster = ShadowCaster.Create(Camera.Main, sun.Transform.Rotation, LayerHelper.GetLayerMask(ELayer.Default), ReachMetres, Color.Black, MapPixels, MapPixels);
        caster.ShadowBias = Bias;
    }

    protected override void OnLateFrame()
    {
        if (choices[choice] == Off)
        {
            caster?.ClearShadow();
            return;
        }
        ShadowCaster.ShadowMode = (ShadowMode)choice;
        caster?.RenderShadow();
    }

    protected override void OnDebugGui()
    {
        using var area = GuiPixels.Area(switchPixels);
        choice = DebugGui.Grid(choice, choices, choices.Length, GuiPixels.Length(switchPixels.Width), GuiPixels.Length(switchPixels.Height));
    }

    protected override void OnDestroyed()
    {
        // The mode is static and would outlive this component.
        ShadowCaster.ShadowMode = ShadowMode.Normal;
        caster?.ClearShadow();
    }
}
