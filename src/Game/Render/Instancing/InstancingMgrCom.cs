/*
 * Each late frame picks a camera, sets the batches' distances, then culls and draws the batches
 * one after another. OnStart must come first: it builds each batch's culling data, finds missing
 * meshes and sizes two scratch arrays that the batches share. Culling leaves indices in a batch's
 * usingIdx; DrawLevel turns them into matrices in the shared array and sends these off before the
 * next level or batch overwrites them.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Render;

/// <summary>Draws grass, flowers and the like without scene objects: culls each batch for the battle's camera, then draws what is left.</summary>
public sealed partial class InstancingMgrCom : Component
{
    public const int NORMAL_API_INST_MAX_COUNT = 1023;

    const float WindowMetres = 100;
    // What the window's OpenGL 3.3 offers.
    const bool canSupportInstanced = true;
    const bool canSupportComputeShader = false;

    readonly List<QTAABB> camAABBs = [];
    Matrix4x4[] matrix_arr_max_helper = [];
    int[] cullingGroupQueryRet = [];

    public InstancingAllCfgInfo? instancingCfg;
    /// <summary>Culls by a sphere for each copy, at any distance. Otherwise by the quadtree, within 100 m.</summary>
    public bool useNewCulling = true;
    public bool enabledGPUInstance = true;
    public bool enabledComputeShader;
    /// <summary>Into how many boxes the view is cut for the quadtree.</summary>
    public int frustumAABBLevel = QTAABB.DEFAULT_GET_CAM_FRUSTUM_TO_AABB_LEVEL;
    public float frustumHorPadding = 5;

    public Camera? usingDrawCam { get; private set; }

    /// <summary>How the last batch was drawn.</summary>
    public eDrawType showDrawType { get; private set; }

    /// <summary>Counts drawn frames up to the number of batches, and begins again.</summary>
    public int cullingUpdateIdx { get; private set; }

    /// <summary>
    /// Without a config this is an empty list, so the loops over it do nothing.
    /// </summary>
    List<InstancingSingleBatchingInfos> Batches => instancingCfg?.list ?? [];

    /// <summary>
    /// Overwrites whatever distances the config stored, on each drawn frame. Only the quadtree path
    /// reads them here.
    /// </summary>
    public void UpdateLODCullingDistanceByCam(Camera cam)
    {
        foreach (var batch in Batches)
        {
            batch.startDistance = 0;
            batch.endDistance = WindowMetres;
        }
    }

    public void DrawAllInfo(Camera cam)
    {
        var culledHidden = cam.CullsHidden;
        cam.CullsHidden = true;
        foreach (var batch in Batches)
            if (batch.drawing) _DrawPerInfo(batch, cam);
        // With 3 batches it runs 0, 1, 2, 3 and then 0 again.
        cullingUpdateIdx = cullingUpdateIdx < Batches.Count ? cullingUpdateIdx + 1 : 0;
        cam.CullsHidden = culledHidden;
    }

    /// <summary>Leaves the copies to draw in the batch's <see cref="InstancingSingleBatchingInfos.usingIdx"/>.</summary>
    public void UpdateValidatedDrawCount(InstancingSingleBatchingInfos info, Camera cam)
    {
        info.usingIdx.Clear();
        // Only as many entries of the shared array as the query returns belong to this batch; the
        // rest are left from earlier ones. Before PrepareCulling there are no spheres, and nothing
        // is drawn.
        if (!useNewCulling) CullByQuadtree(info, cam);
        else if (info.cullingGroup is { } spheres) info.usingIdx.AddRange(cullingGroupQueryRet.AsSpan(0, spheres.QueryVisible(cam, cullingGroupQueryRet)));
    }

    protected override void OnCreated()
    {
        EngineLog.Info($"{nameof(InstancingMgrCom)} support Instance : {canSupportInstanced}, supports ComputeShader : {canSupportComputeShader}");
        EventCenter.register(Events.ON_BATTLE_LOADING_OVER, OnBattleLoadingOver);
    }

    protected override void OnStart()
    {
        var most = 0;
        foreach (var batch in Batches)
        {
            // Builds the tree and the spheres alike, so useNewCulling can be switched while
            // running.
            batch.PrepareCulling();
            if (batch.sharedMeshObj == null) _GetMeshAndMaterial(batch.sharedMeshPath, batch.sharedMaterialPath, out batch.sharedMeshObj, out batch.sharedMaterialObj);
            most = Math.Max(most, batch.matrixWholeArray.Length);
        }
        // Sized for the largest batch, since in one level each copy takes at most one slot. A
        // batch that grows after this would overrun it.
        matrix_arr_max_helper = new Matrix4x4[most];
        cullingGroupQueryRet = new int[most];
        EngineLog.Info($"{nameof(InstancingMgrCom)}.Start matrix_arr_max_helper.Length = {most}");
    }

    protected override void OnLateFrame()
    {
        if (instancingCfg == null || Graphics.Device == null) return;
        // May leave no camera; GetCamera then falls back to the one at the config's path.
        usingDrawCam = CameraHelper.GetCurrentCamera();
        if (GetCamera() is not { } cam) return;
        UpdateLODCullingDistanceByCam(cam);
        DrawAllInfo(cam);
    }

    protected override void OnDestroyed()
    {
        // The batches live in the config asset, so what was built for drawing has to be dropped
        // here.
        foreach (var batch in Batches) batch.Dispose();
        EventCenter.unRegister(Events.ON_BATTLE_LOADING_OVER, OnBattleLoadingOver);
    }

    void OnBattleLoadingOver() => usingDrawCam = CameraHelper.GetCurrentCamera();

    /// <summary>
    /// As canSupportComputeShader is false, the choice is between instanced calls and one call per
    /// copy.
    /// </summary>
    eDrawType _CertainDrawType() =>
        !enabledGPUInstance || !canSupportInstanced ? eDrawType.T3_DRAW_MESH
        : enabledComputeShader && canSupportComputeShader ? eDrawType.T1_DRAW_INST_PLUS_CS
        : eDrawType.T2_DRAW_INST;

    void _DrawPerInfo(InstancingSingleBatchingInfos info, Camera cam)
    {
        showDrawType = _CertainDrawType();
        if (showDrawType == eDrawType.T1_DRAW_INST_PLUS_CS || info.sharedMeshObj is not { } mesh) return;
        info.matPropBlock ??= new ShaderValues();
        UpdateValidatedDrawCount(info, cam);
        // A model may say that it is too small to be seen from some distance on: its last level is empty.
        for (var level = mesh; level is { Triangles.Length: > 0 }; level = level.Far) DrawLevel(info, cam, mesh, level);
    }

    /// <summary>
    /// Runs once per level and picks the copies whose distance from the eye selects that level, so
    /// a copy is drawn in one level only. A mesh without a Far level takes them all and skips the
    /// distance.
    /// </summary>
    void DrawLevel(InstancingSingleBatchingInfos info, Camera cam, Mesh mesh, Mesh level)
    {
        var count = 0;
        var eye = cam.Transform.Position;
        var view = cam.Frustum;
        foreach (var index in info.usingIdx)
        {
            // The quadtree gives whole branches, much of which lies beside the view.
            if (!info.castShadows && !view.Touches(info.boxBoundsList[index])) continue;
            ref readonly var place = ref info.matrixWholeArray[index];
            if (mesh.Far == null || mesh.At(Vector3.Distance(place.Translation, eye)) == level) matrix_arr_max_helper[count++] = place;
        }
        var perCall = showDrawType == eDrawType.T2_DRAW_INST ? NORMAL_API_INST_MAX_COUNT : 1;
        // 2500 instanced copies go out as 1023, 1023 and 454.
        for (var start = 0; start < count; start += perCall)
        {
            var copies = matrix_arr_max_helper.AsSpan(start, Math.Min(perCall, count - start));
            Graphics.DrawMeshes(level, copies, info.sharedMaterialObj, (ELayer)info.layerIdx, cam, info.matPropBlock, info.castShadows, info.receiveShadows);
        }
    }

    void CullByQuadtree(InstancingSingleBatchingInfos info, Camera cam)
    {
        var orignalPos = cam.Transform.Position.XZ();
        QTAABB.GetCameraAABBs(cam, camAABBs, info.endDistance, frustumAABBLevel, frustumHorPadding);
        info.quadtree?.Select(new MultiAABBSelectInfo<int>(camAABBs, info.selectIdxs, info.endDistance, orignalPos, moreActually: false));
        foreach (var index in info.selectIdxs)
        {
            // The tree was asked for whole branches, so distance is tested here, on the ground and
            // in squares: at 60 m, 3600 is below 10000 and stays; at 120 m, 14400 is dropped.
            var squared = Vector2.DistanceSquared(info.boundsList[index].center, orignalPos);
            if (info.startDistance * info.startDistance < squared && squared < info.endDistance * info.endDistance) info.usingIdx.Add(index);
        }
    }
}
