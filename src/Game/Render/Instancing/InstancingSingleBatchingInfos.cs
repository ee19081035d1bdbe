using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>Copies of one mesh in one material. An index means the same copy in all its lists.</summary>
[Saved]
public sealed class InstancingSingleBatchingInfos : IDisposable
{
    public string sharedMeshPath = "";
    public string sharedMaterialPath = "";
    /// <summary>Loaded by its path when it is not set.</summary>
    public Mesh? sharedMeshObj;
    /// <summary>Loaded by its path when it is not set; without either, plain colours.</summary>
    public Material? sharedMaterialObj;
    public Matrix4x4[] matrixWholeArray = [];
    public List<Bounds> boxBoundsList = [];
    public bool drawing = true;
    public bool castShadows = true;
    public bool receiveShadows = true;
    public int layerIdx;
    public float startDistance;
    public float endDistance;
    public float fadeTransitionWidth;
    public float startScreenRelativeTransitionHeight;
    public float endScreenRelativeTransitionHeight;

    /// <summary>The ground below each of <see cref="boxBoundsList"/>.</summary>
    public List<QTAABB> boundsList => field ??= boxBoundsList.ConvertAll(static bounds => (QTAABB)bounds);

    /// <summary>The ground that the quadtree covers; all that lies below the copies, unless it was set.</summary>
    public QTAABB whileBounds { get; private set; }

    public QuadTree<int>? quadtree { get; private set; }

    /// <summary>The copies that the last cull left.</summary>
    public List<int> usingIdx { get; } = [];

    public int validatedInstCount => usingIdx.Count;

    internal List<int> selectIdxs { get; } = [];
    internal CullingGroup? cullingGroup { get; private set; }
    internal ShaderValues? matPropBlock { get; set; }

    public string GetKey() => $"{sharedMeshPath}_{sharedMaterialPath}";

    public override string ToString() => sharedMeshPath != "" && sharedMaterialPath != "" ? GetKey() : nameof(InstancingSingleBatchingInfos);

    public void AddBounds(Bounds bounds)
    {
        boundsList.Add(bounds);
        boxBoundsList.Add(bounds);
    }

    public void UpdateWhileBounds(QTAABB aabb)
    {
        whileBounds = aabb;
        if (quadtree != null) EngineLog.Warning("Instancing batching while bounds 更新了, 单 quad tree 本身已经创建了, 请 reconstruct 重构 quad tree");
    }

    public void Dispose()
    {
        matPropBlock = null;
        cullingGroup = null;
        quadtree?.Dispose();
        quadtree = null;
        selectIdxs.Clear();
        usingIdx.Clear();
    }

    /// <summary>Builds what both ways of culling need.</summary>
    internal void PrepareCulling()
    {
        if (whileBounds.IsZero() && boxBoundsList.Count > 0) whileBounds = boxBoundsList.Aggregate(static (all, one) => all.With(one));
        quadtree = new QuadTree<int>(whileBounds);
        for (var i = 0; i < boundsList.Count; i++) quadtree.Insert(i, boundsList[i]);
        cullingGroup = new CullingGroup([.. boxBoundsList.Select(SphereAround)]);
    }

    /// <summary>Generous: its radius is the longest side.</summary>
    static Vector4 SphereAround(Bounds bounds) => new(bounds.Center, MathF.Max(bounds.Size.X, MathF.Max(bounds.Size.Y, bounds.Size.Z)));
}
