using System.Numerics;
using System.Reflection;
using Tavrin.Engine;

namespace Tavrin.App;

public static partial class Util
{
    static readonly Assembly engine = typeof(Component).Assembly;

    /// <summary>The component of a type, by the type's name, on the object at a path below another.</summary>
    public static Component? GetChildComponent(SceneObject? parent, string path, string componentTypeName) =>
        FindChild(parent, path) is { } child && GetTypeFromAssembly(componentTypeName) is { } type ? child.Get(type) : null;

    /// <summary>The text, which may hold pictures, on the object at a path below another.</summary>
    public static Text? GetInlineTextFormObjChild(SceneObject? parent, string path) => FindChild(parent, path)?.Get<Text>();

    /// <summary>A type of the game or of the engine by its name.</summary>
    public static Type? GetTypeFromAssembly(string typeName) => GetTypeFromAssemblyGame(typeName) ?? GetTypeFromAssemblyEngine(typeName);

    /// <summary>Components go by their class name alone, other types by their full name.</summary>
    public static Type? GetTypeFromAssemblyGame(string typeName) =>
        ComponentType.Find(typeName)?.Type is { } type && type.Assembly != engine ? type : typeof(Util).Assembly.GetType(typeName);

    /// <inheritdoc cref="GetTypeFromAssemblyEngine"/>
    public static Type? GetTypeFromAssemblyEngineUI(string typeName) => GetTypeFromAssemblyEngine(typeName);

    /// <summary>With or without the namespace in front. Widgets are among them.</summary>
    public static Type? GetTypeFromAssemblyEngine(string typeName)
    {
        const string prefix = "Tavrin.Engine.";
        return engine.GetType(typeName.StartsWith(prefix, StringComparison.Ordinal) ? typeName : prefix + typeName);
    }

    public static Component AddComponent(SceneObject obj, string typeName) =>
        obj.Add(ComponentType.Of(GetTypeFromAssembly(typeName) ?? throw new ArgumentException($"There is no component named {typeName}.")));

    /// <summary>The object's component of a type, by the type's name; added when it has none.</summary>
    public static Component? AddMissingComponent(SceneObject obj, string typeName)
    {
        if (GetTypeFromAssembly(typeName) is { } type) return obj.Get(type) ?? obj.Add(ComponentType.Of(type));
        EngineLog.Error($"AddMissingComponent  {typeName}  can't find type");
        return null;
    }

    /// <summary>An object that has a box keeps the one that it has.</summary>
    public static void AddBoxCollider(SceneObject? target, Vector3 center, Vector3 size, bool isTrigger)
    {
        if (!target.IsAlive() || target.Get<BoxCollider>() != null) return;
        var box = target.Add<BoxCollider>();
        box.IsTrigger = isTrigger;
        box.Center = center;
        box.Size = size;
    }

    /// <summary>Gives an object the same collider as another, with the tag and, unless it keeps its own, the layer.</summary>
    /// <param name="triggerValue">Whether the copy is a trigger, where <paramref name="copyTriggerValue"/> is off.</param>
    public static void CopyCollider(SceneObject source, SceneObject target, bool keepLayer, bool copyTriggerValue, bool triggerValue)
    {
        if (source.Get<Collider>() is not { } from || CopyShape(from, target) is not { } copy) return;
        target.Tag = source.Tag;
        if (!keepLayer) target.Layer = source.Layer;
        copy.IsTrigger = copyTriggerValue ? from.IsTrigger : triggerValue;
    }

    static Collider? CopyShape(Collider from, SceneObject target)
    {
        switch (from)
        {
            case BoxCollider source:
                var box = target.Add<BoxCollider>();
                box.Center = source.Center;
                box.Size = source.Size;
                return box;
            case SphereCollider source:
                var sphere = target.Add<SphereCollider>();
                sphere.Center = source.Center;
                sphere.Radius = source.Radius;
                return sphere;
            case CapsuleCollider source:
                var capsule = target.Add<CapsuleCollider>();
                capsule.Center = source.Center;
                capsule.Radius = source.Radius;
                capsule.Height = source.Height;
                return capsule;
            case MeshCollider source:
                var mesh = target.Add<MeshCollider>();
                mesh.Mesh = source.Mesh;
                mesh.Convex = source.Convex;
                return mesh;
            default:
                return null;
        }
    }
}
