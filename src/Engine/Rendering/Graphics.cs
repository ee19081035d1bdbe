using System.Numerics;
using System.Runtime.InteropServices;

namespace Tavrin.Engine;

/// <summary>Drawing without scene objects. What is asked for lasts one frame; without a window nothing happens.</summary>
public static class Graphics
{
    static readonly List<DrawRequest> requests = [];
    static readonly List<Matrix4x4> matrices = [];

    static int keptFrame;

    static Graphics() => Statics.OnReset(static () =>
    {
        ClearRequests();
        keptFrame = 0;
    });

    /// <summary>The window; null where there is none.</summary>
    public static IGraphicsDevice? Device { get; set; }

    /// <summary>The window goes on showing the last frame in place of this one.</summary>
    public static bool KeepsPicture => keptFrame == Time.Frame;

    /// <summary>What the main thread has computed so far to draw and show frames, with the driver's share.</summary>
    public static double BusyMilliseconds { get; set; }

    /// <summary>What was asked for this frame, and the matrices of all copies.</summary>
    public static ReadOnlySpan<DrawRequest> Requests => CollectionsMarshal.AsSpan(requests);
    public static ReadOnlySpan<Matrix4x4> Matrices => CollectionsMarshal.AsSpan(matrices);

    /// <summary>For a frame that has nothing whole to show, as between two scenes.</summary>
    public static void KeepPicture() => keptFrame = Time.Frame;

    /// <summary>Draws a mesh once this frame, for one camera or for all of them.</summary>
    public static void DrawMesh(Mesh mesh, in Matrix4x4 matrix, Material? material, ELayer layer = ELayer.Default, Camera? camera = null,
        ShaderValues? overrides = null, bool castsShadows = true, bool receivesShadows = true) =>
        DrawMeshes(mesh, new ReadOnlySpan<Matrix4x4>(in matrix), material, layer, camera, overrides, castsShadows, receivesShadows);

    /// <summary>Draws many copies of a mesh in one call, each at its own matrix.</summary>
    public static void DrawMeshes(Mesh mesh, ReadOnlySpan<Matrix4x4> copies, Material? material, ELayer layer = ELayer.Default, Camera? camera = null,
        ShaderValues? overrides = null, bool castsShadows = true, bool receivesShadows = true)
    {
        if (Device == null || copies.IsEmpty) return;
        var bounds = mesh.Bounds.Transform(copies[0]);
        foreach (ref readonly var copy in copies) bounds = bounds.With(mesh.Bounds.Transform(copy));
        requests.Add(new DrawRequest(mesh, material, matrices.Count, copies.Length, layer, camera, overrides, castsShadows, receivesShadows, bounds));
        matrices.AddRange(copies);
    }

    /// <summary>Draws one pass of a material over the whole of a picture, with <paramref name="source"/> as "_MainTex". No material copies it.</summary>
    public static void Blit(Texture? source, RenderTexture target, Material? material = null, int pass = 0) => Device?.Blit(source, target, material, pass);

    /// <summary>Draws renderers, as the current camera sees them, into a picture that is black before.</summary>
    public static void DrawRenderers(IReadOnlyList<Renderer> renderers, Material material, int pass, RenderTexture target) =>
        Device?.DrawRenderers(renderers, material, pass, target);

    /// <summary>The window calls this when the frame is drawn.</summary>
    public static void ClearRequests()
    {
        requests.Clear();
        matrices.Clear();
    }
}
