/*
 * Gets a mesh and a material in each frame in the way usingType names, and draws them in the way
 * drawType names; the buttons only set these two fields. The component's load type replaces the
 * game's at creation, before the resources are started, and OnDestroyed puts the game's back. Load
 * and Release work as a pair, with holdsAssets telling whether a load is outstanding, so that at
 * most one is held between frames.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.App;
using Tavrin.Content;

namespace Tavrin.Tools;

/// <summary>Draws one mesh in every frame, to compare the ways of loading it and of drawing it.</summary>
public sealed class TestingLoadFromAB_Or_AssetDatabase_And_DrawInstance : Component
{
    public Camera? cam;
    public Shader? replacingShader;
    public ResLoadType resLoadType;
    public eTestingDrawType drawType;
    public string meshPath = "Assets/GameAssets/Env/BattleScene/Trees/tree_11.FBX";
    public string materialPath = "Assets/GameAssets/Env/BattleSceneCommon/Materials/zw_02.mat";
    public string shaderPath = "Assets/GameAssets/shaders/Tree/Tree - Default.shader";
    public Mesh? directlyRefMesh;
    public Material? directlyRefMaterial;
    public eUsingType usingType;
    public Text? drawTypeTxt, usingTypeTxt;
    public Button? drawInstBtn, drawMeshBtn, fromLoadBtn, directlyRefObjBtn, newBtn;

    /// <summary>
    /// A single instance at the origin, so that both ways of drawing put the mesh in the same
    /// place.
    /// </summary>
    readonly Matrix4x4[] matrix_helper = [Matrix4x4.Identity];
    readonly ShaderValues matPropBlock = new();
    /// <summary>
    /// The first is the type chosen for this test at creation, the second the one the game had
    /// before.
    /// </summary>
    ResLoadType srcResLoadType, gameResLoadType;
    Mesh? newMesh;
    Material? newMaterial;
    bool holdsAssets;

    public void OnDrawInstBtnClick() => drawType = eTestingDrawType.Instanced;
    public void OnDrawMeshBtnClick() => drawType = eTestingDrawType.DrawMesh;
    public void OnFromLoadType() => usingType = eUsingType.FromLoad;
    public void OnDirectlyRefObjType() => usingType = eUsingType.DirectlyRefObj;
    public void OnNewType() => usingType = eUsingType.New;

    protected override void OnCreated()
    {
        gameResLoadType = ClientConst.resLoadType;
        ClientConst.resLoadType = srcResLoadType = resLoadType;
        // It starts the packs' manager too. In a running game it would make both forget what is in use.
        if (!ResManager.IsInit) ResManager.Init(null);

        drawInstBtn?.Clicked.Add(OnDrawInstBtnClick);
        drawMeshBtn?.Clicked.Add(OnDrawMeshBtnClick);
        fromLoadBtn?.Clicked.Add(OnFromLoadType);
        directlyRefObjBtn?.Clicked.Add(OnDirectlyRefObjType);
        newBtn?.Clicked.Add(OnNewType);
    }

    protected override void OnFrame()
    {
        // A change to the public field after creation is undone here, since the resources were set
        // up for the first choice.
        resLoadType = srcResLoadType;
        // Loads once and keeps the pair. If no mesh came back, the next frame tries again.
        if (usingType == eUsingType.New && newMesh == null) (newMesh, newMaterial) = Load();
        var (mesh, material) = usingType switch
        {
            eUsingType.FromLoad => Load(),
            eUsingType.DirectlyRefObj => (directlyRefMesh, directlyRefMaterial),
            _ => (newMesh, newMaterial),
        };
        // Without a mesh nothing is drawn, while a missing material is passed on as null.
        if (mesh != null) Draw(mesh, material);
        EngineLog.Info($"drawType : {drawType}, resLoadType : {resLoadType}");
        drawTypeTxt?.Value = drawType.ToString();
        usingTypeTxt?.Value = usingType.ToString();
    }

    protected override void OnDestroyed()
    {
        // The assets are handed back while the load type they were loaded under is still set.
        Release();
        ClientConst.resLoadType = gameResLoadType;
    }

    void Draw(Mesh mesh, Material? material)
    {
        if (drawType == eTestingDrawType.DrawMesh) Graphics.DrawMesh(mesh, Matrix4x4.Identity, material, ELayer.Default, cam, matPropBlock);
        else Graphics.DrawMeshes(mesh, matrix_helper, material, ELayer.Default, cam, matPropBlock);
    }

    /// <summary>The last load is handed back after this one, so that the pack stays open.</summary>
    (Mesh?, Material?) Load()
    {
        var pair = (ResHelper.Load<Mesh>(meshPath), ResHelper.LoadMaterial(materialPath));
        Release();
        // Set only after Release, or the first call would hand back what it has just loaded.
        holdsAssets = true;
        return pair;
    }

    /// <summary>
    /// Hands back by path, so the two paths must not change while a load is held. The flag may stay
    /// set, because Load takes a new hold before it calls this and OnDestroyed calls it last.
    /// </summary>
    void Release()
    {
        if (!holdsAssets) return;
        ResHelper.UnloadAsset(meshPath);
        ResHelper.UnloadAsset(materialPath);
    }
}
