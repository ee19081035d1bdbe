/*
 * Keeps shader inputs by name in three dictionaries: vectors, which also carry floats and colours,
 * textures, and matrices, whose dictionary is made on first use. Changes raise Version, so a
 * reader that remembers the number can tell whether to read again. Setting a vector or texture to
 * the value it already has leaves Version alone.
 */
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Named numbers and textures that shaders read: of a material, of one renderer, or of everything drawn.</summary>
public sealed class ShaderValues
{
    readonly Dictionary<string, Vector4> vectors = [];
    readonly Dictionary<string, Texture?> textures = [];
    Dictionary<string, Matrix4x4>? matrices;

    /// <summary>Grows with each change.</summary>
    public int Version { get; private set; }

    public IReadOnlyDictionary<string, Vector4> Vectors => vectors;
    public IReadOnlyDictionary<string, Texture?> Textures => textures;
    public bool IsEmpty => vectors.Count == 0 && textures.Count == 0;

    public bool Has(string name) => vectors.ContainsKey(name);

    public float GetFloat(string name) => vectors.GetValueOrDefault(name).X;

    public void SetFloat(string name, float value) => SetVector(name, new Vector4(value, 0, 0, 0));

    public Vector4 GetVector(string name) => vectors.GetValueOrDefault(name);

    public void SetVector(string name, Vector4 value)
    {
        // Equality alone is not enough: a first value of zero equals the default in old, yet must
        // be stored for Has to find it.
        if (vectors.TryGetValue(name, out var old) && old == value) return;
        vectors[name] = value;
        Version++;
    }

    /// <summary>White when it was never set.</summary>
    public Color GetColor(string name) =>
        vectors.TryGetValue(name, out var v) ? new Color(v.X, v.Y, v.Z, v.W) : Color.White;

    public void SetColor(string name, Color color) => SetVector(name, color.AsVector);

    /// <summary>The identity when it was never set.</summary>
    public Matrix4x4 GetMatrix(string name) => matrices?.GetValueOrDefault(name, Matrix4x4.Identity) ?? Matrix4x4.Identity;

    /// <summary>Shaders read matrices from <see cref="Shaders.Globals"/> alone.</summary>
    public void SetMatrix(string name, in Matrix4x4 matrix)
    {
        (matrices ??= [])[name] = matrix;
        Version++;
    }

    public Texture? GetTexture(string name) => textures.GetValueOrDefault(name);

    public void SetTexture(string name, Texture? texture)
    {
        // Null is a value too: the first null adds an entry and raises Version, a second one
        // changes nothing.
        if (textures.TryGetValue(name, out var old) && old == texture) return;
        textures[name] = texture;
        Version++;
    }

    public void Clear()
    {
        vectors.Clear();
        textures.Clear();
        matrices = null;
        Version++;
    }

    /// <summary>
    /// Merges: names that only this set has stay, shared names take the other's value, and matrices
    /// are left out.
    /// </summary>
    public void CopyFrom(ShaderValues other)
    {
        foreach (var (name, value) in other.vectors) vectors[name] = value;
        foreach (var (name, texture) in other.textures) textures[name] = texture;
        Version++;
    }
}
