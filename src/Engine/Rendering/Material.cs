/*
 * Holds a shader's name, values and keywords, and looks the shader up only when Kind is read.
 * Values live in a ShaderValues with a version of its own, while keyword changes are counted here.
 * Version adds the two, so a reader can compare it with an earlier number to notice such changes.
 */
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>How a surface is drawn: a shader by name with its values. <see cref="Shaders"/> lists the names.</summary>
public sealed class Material(string shader) : Asset
{
    readonly ShaderValues values = new();
    readonly HashSet<string> keywords = [];
    /// <summary>
    /// Counts changes to the keywords, not the keywords themselves.
    /// </summary>
    int keywordVersion;
    Shader? kind;

    /// <summary>A name that nobody knows is reported when it is first drawn, and drawn in magenta.</summary>
    public string Shader
    {
        get;
        set
        {
            field = value;
            // Drops the shader found for the old name, so that the next read of Kind looks again.
            kind = null;
        }
    } = shader;

    /// <summary>The shader behind the name.</summary>
    public Shader Kind
    {
        get
        {
            if (kind != null) return kind;
            kind = Shaders.Find(Shader);
            if (kind == null) EngineLog.Error($"There is no shader '{Shader}'{(ToString() is { Length: > 0 } name ? $", which {name} names" : "")}.");
            // The fallback is kept as well, so an unknown name is looked up and reported once,
            // until Shader is set again.
            return kind ??= Shaders.Unknown;
        }
    }

    public Color Color
    {
        get => GetColor("_Color");
        set => SetColor("_Color", value);
    }

    public Texture? MainTexture
    {
        get => GetTexture("_MainTex");
        set => SetTexture("_MainTex", value);
    }

    /// <summary>Grows with each change.</summary>
    public int Version => values.Version + keywordVersion;

    public IReadOnlyDictionary<string, Vector4> Values => values.Vectors;
    public IReadOnlyDictionary<string, Texture?> Textures => values.Textures;
    /// <summary>
    /// This is the live set, so later calls of SetKeyword show in it.
    /// </summary>
    public IReadOnlySet<string> Keywords => keywords;

    public float GetFloat(string name) => values.GetFloat(name);
    public void SetFloat(string name, float value) => values.SetFloat(name, value);
    public Vector4 GetVector(string name) => values.GetVector(name);
    public void SetVector(string name, Vector4 value) => values.SetVector(name, value);
    /// <summary>White when it was never set.</summary>
    public Color GetColor(string name) => values.GetColor(name);
    public void SetColor(string name, Color color) => values.SetColor(name, color);
    public Texture? GetTexture(string name) => values.GetTexture(name);
    public void SetTexture(string name, Texture? texture) => values.SetTexture(name, texture);

    public bool HasKeyword(string keyword) => keywords.Contains(keyword);

    public void SetKeyword(string keyword, bool on)
    {
        // Add and Remove tell whether the set changed: switching a keyword on twice raises the
        // count once.
        if (on ? keywords.Add(keyword) : keywords.Remove(keyword)) keywordVersion++;
    }

    /// <summary>
    /// The copy gets its own keyword set. Its keyword count starts at 0, since UnionWith goes past
    /// SetKeyword, so its Version can't be compared with this one's.
    /// </summary>
    public Material Copy()
    {
        var copy = new Material(Shader) { Name = Name };
        copy.values.CopyFrom(values);
        copy.keywords.UnionWith(keywords);
        return copy;
    }
}
