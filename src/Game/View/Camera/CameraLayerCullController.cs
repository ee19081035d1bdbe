/*
 * Rewrites a camera's per-layer cull distances: the public methods differ only in the test they
 * hand to Change, which gives the new distance to layers that pass it.
 */
using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>Sets how far a camera sees the objects of each layer.</summary>
public static class CameraLayerCullController
{
    const int Layers = 32;

    public static void SetDefaultCullingDistance(Camera? camera, float distance) => Change(camera, _ => true, distance);

    public static void ChangeLayerCullingDistance(Camera? camera, ELayer layer, float distance) => Change(camera, each => each == layer, distance);

    public static void ChangeOtherLayerCullingDistance(Camera? camera, ELayer layer, float distance) => Change(camera, each => each != layer, distance);

    static void Change(Camera? camera, Func<ELayer, bool> isMeant, float distance)
    {
        if (camera == null) return;
        var distances = new float[Layers];
        // A layer that fails the test keeps its old distance, or gets 0 where the camera's former
        // array was too short to hold it.
        for (var i = 0; i < Layers; i++) distances[i] = isMeant((ELayer)i) ? distance : camera.LayerCullDistances.ElementAtOrDefault(i);
        camera.LayerCullDistances = distances;
    }
}
