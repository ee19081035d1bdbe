using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Draws the graphic beside it in grey while it is enabled.</summary>
public sealed class Gray : MeshEffect
{
    const string ShaderPath = "Assets/GameAssets/shaders/UI/UIGray.shader";
    const string KEY_WORD_GRAY_SCALE_CHANNEL = "GRAY_SCALE_CHANNEL";

    /// <summary>All grey widgets share it, so that neighbours are drawn at once. Each corner says how grey it is.</summary>
    static Material? greyScaleMaterial;

    static Gray() => Statics.OnReset(() => greyScaleMaterial = null);

    /// <summary>From 0, its own colours, to 1.</summary>
    [Saved]
    public float grayScale
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (IsRunning) Graphic?.MarkMesh();
        }
    } = 1;

    protected override void ChangeMesh(UiMesh mesh)
    {
        foreach (ref var vertex in mesh.Vertices) vertex.Uv2 = new(grayScale);
    }

    protected override Material? ChangeMaterial(Material? material)
    {
        if (greyScaleMaterial != null) return greyScaleMaterial;
        if (Assets.Load<Shader>(ShaderPath) is not { } shader) return material;
        greyScaleMaterial = new Material(shader.Name);
        greyScaleMaterial.SetKeyword(KEY_WORD_GRAY_SCALE_CHANNEL, true);
        return greyScaleMaterial;
    }
}
