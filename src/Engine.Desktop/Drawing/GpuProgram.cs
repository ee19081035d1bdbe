using System.Numerics;
using System.Text;

namespace Tavrin.Engine.Desktop;

/// <summary>A linked shader program with the places of its values.</summary>
sealed unsafe class GpuProgram
{
    const int MaxTextures = 8;

    readonly Dictionary<string, int> locations = [];

    public GpuProgram(uint id)
    {
        Id = id;
        int count;
        Gl.GetProgram(id, Gl.ActiveUniforms, &count);
        var name = stackalloc byte[128];
        var fromMaterials = new List<MaterialValue>();
        var unit = 0;
        for (uint i = 0; i < count; i++)
        {
            int length, size, type;
            Gl.GetActiveUniform(id, i, 128, &length, &size, &type, name);
            var text = Encoding.ASCII.GetString(name, length).Replace("[0]", "");
            var location = Gl.GetUniformLocation(id, name);
            locations[text] = location;
            var isTexture = type == Gl.Sampler2D;
            if (text is ['_', ..] or DepthShadows.Texture or DepthShadows.Bias or DepthShadows.Color) fromMaterials.Add(new MaterialValue(text, location, isTexture ? unit++ : -1, type == Gl.Float));
        }
        MaterialValues = [.. fromMaterials];
        HasTextures = unit > 0;
    }

    public uint Id { get; }

    /// <summary>What it reads from materials: names that begin with an underline, and the values of <see cref="DepthShadows"/>.</summary>
    public MaterialValue[] MaterialValues { get; }

    /// <summary>It reads textures from materials.</summary>
    public bool HasTextures { get; }

    /// <summary>The view whose values it was given last.</summary>
    public int ViewStamp { get; set; }

    /// <summary>The material and overrides whose values it holds, in this view.</summary>
    public Material? Material { get; set; }
    public ShaderValues? Overrides { get; set; }

    public void Set(string name, in Matrix4x4 matrix)
    {
        if (!locations.TryGetValue(name, out var at)) return;
        fixed (Matrix4x4* start = &matrix) Gl.UniformMatrix4(at, 1, 0, (float*)start);
    }

    public void Set(string name, Vector4 value)
    {
        if (locations.TryGetValue(name, out var at)) Gl.Uniform4(at, 1, (float*)&value);
    }

    public void Set(string name, Vector3 value)
    {
        if (locations.TryGetValue(name, out var at)) Gl.Uniform3(at, 1, (float*)&value);
    }

    public void Set(string name, Vector2 value)
    {
        if (locations.TryGetValue(name, out var at)) Gl.Uniform2(at, 1, (float*)&value);
    }

    public void Set(string name, float value)
    {
        if (locations.TryGetValue(name, out var at)) Gl.Uniform1(at, 1, &value);
    }

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        if (!locations.TryGetValue(name, out var at)) return;
        fixed (Vector4* start = values) Gl.Uniform4(at, values.Length, (float*)start);
    }

    /// <summary>Binds a texture that is no material's, above all those that are.</summary>
    public void SetTexture(string name, uint texture)
    {
        if (!locations.TryGetValue(name, out var at)) return;
        Gl.ActiveTexture(Gl.Texture0 + MaxTextures);
        Gl.BindTexture(Gl.Texture2D, texture);
        Gl.Uniform1I(at, MaxTextures);
        Gl.ActiveTexture(Gl.Texture0);
    }
}
