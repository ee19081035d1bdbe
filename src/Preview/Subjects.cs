using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.Preview;

/// <summary>Puts assets into the scene, to be looked at.</summary>
sealed class Subjects(PreviewOptions options)
{
    /// <summary>The dressed figure that stands beside things and plays clips.</summary>
    public const string Hero = "Assets/GameAssets/Character/Cast/He.prefab";

    /// <summary>The bones that models hang on unless they name others.</summary>
    const string UsualSkeleton = "Assets/GameAssets/Character/Cast/Skeleton.prefab";

    /// <summary>A template without the game's code, which expects a battle around it.</summary>
    public SceneObject Template(string asset)
    {
        var template = Assets.Load<SceneObject>(asset) ?? throw new PreviewException($"'{asset}' cannot be loaded.");
        foreach (var component in template.GetAllInChildren<Component>(hidden: true))
            if (!options.IsLive && !IsEngines(component.GetType())) component.DestroyNow();
        foreach (var name in options.Shown) template.Transform.FindBelow(name)?.SceneObject.Active = true;
        return template;
    }

    /// <summary>A model or a template, at the origin.</summary>
    public SceneObject Show(string asset)
    {
        var mesh = MeshOf(asset);
        var subject = mesh == null ? Copy(asset) : mesh.BoneNames.Length > 0 ? Copy(SkeletonOf(asset) ?? UsualSkeleton) : new SceneObject("subject");
        if (mesh != null) Add(subject, asset);
        foreach (var worn in options.With.SelectMany(ContentTree.AssetsAt)) Add(subject, worn);
        foreach (var renderer in subject.GetAllInChildren<MeshRenderer>()) renderer.Mesh = renderer.Mesh?.At(options.FarMetres);
        foreach (var renderer in subject.GetAllInChildren<SkinnedMeshRenderer>()) renderer.Mesh = renderer.Mesh?.At(options.FarMetres);
        return subject;
    }

    public SceneObject Copy(string asset, SceneObject? parent = null)
    {
        var copy = Template(asset).Instantiate(parent);
        copy.Active = true;
        return copy;
    }

    /// <summary>What the text of a model, or of the one that it begins with, says under a name.</summary>
    static TextNode? Said(string asset, string name)
    {
        var file = ContentTree.SourceOf(asset);
        var text = TextNode.Parse(file, File.ReadAllText(file));
        return text[name] ?? (text["use"] is { IsText: true } used ? Said(used.Text, name) : null);
    }

    static string? SkeletonOf(string asset) => AssetFormats.Of(asset) is MeshFormat ? Said(asset, "skeleton")?.Text : null;

    /// <summary>A model's mesh, or that of a template which is one garment without bones of its own.</summary>
    Mesh? MeshOf(string asset)
    {
        if (AssetFormats.Of(asset) is MeshFormat) return Assets.Load<Mesh>(asset);
        var template = Template(asset);
        var mesh = template.GetInChildren<SkinnedMeshRenderer>(hidden: true)?.Mesh;
        return mesh is { BoneNames: [var bone, ..] } && template.Transform.FindBelow(bone) == null ? mesh : null;
    }

    void Add(SceneObject subject, string asset)
    {
        if (MeshOf(asset) is not { } mesh) Copy(asset, subject);
        else if (mesh.BoneNames.Length > 0) new SceneObject("garment", subject).Add<SkinnedMeshRenderer>().Mesh = mesh;
        else new SceneObject("model", subject).Add<MeshRenderer>().Mesh = mesh;
    }

    /// <summary>The game's own widgets and renderers count as the engine's: they are what there is to see.</summary>
    static bool IsEngines(Type? type) => type != null && type != typeof(Component) && (type.Assembly == typeof(Component).Assembly || IsEngines(type.BaseType));
}
