/*
 * Shows a button that opens a grid of named menus and runs the drawer of the chosen one in each
 * GUI pass. Other code may register menus through AddMenu; OnStart adds the one for instancing.
 * That menu turns the drawing on and off, and swaps instanced drawing for real scene objects and
 * back. While the grid is open the UiEventSystem is disabled, so that clicks do not reach the
 * widgets as well.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Render;

namespace Tavrin.Tools;

/// <summary>A menu of switches that change what a frame costs.</summary>
public sealed class TestPerformence : Component
{
    const string InstancingMenu = "GPUInstance";
    const float MarginXPixels = 200, MarginYPixels = 100;
    const float ButtonWidthPixels = 200, ButtonHeightPixels = 30;

    readonly List<string> menus = [];
    readonly Dictionary<string, Action> menuDrawer = [];
    /// <summary>The root of the copies, while scene objects are drawn.</summary>
    readonly List<SceneObject> list = [];
    UiEventSystem? uiEventSystem;
    bool isOpen;
    int currentMenuIndex = -1;
    Rect drawArea;
    bool active = true;
    bool useGameObject;

    /// <summary>
    /// The first drawer under a name stays, and a second call with that name changes nothing. Both
    /// collections must hold the same names, since a drawer is looked up by the name in the list.
    /// </summary>
    public void AddMenu(string name, Action drawer)
    {
        if (!menus.Contains(name)) menus.Add(name);
        menuDrawer.TryAdd(name, drawer);
    }

    public void RemoveMenu(string name)
    {
        menus.Remove(name);
        menuDrawer.Remove(name);
    }

    public void SetUIEventActive(bool isActive)
    {
        // The object may not have been found, or may have gone with its scene.
        if (uiEventSystem.IsAlive()) uiEventSystem.Enabled = isActive;
    }

    protected override void OnStart()
    {
        uiEventSystem = Scenes.FindObject("Root/EventSystem")?.Get<UiEventSystem>();
        AddMenu(InstancingMenu, DrawInstancingMenuPanel);
    }

    protected override void OnDebugGui()
    {
        drawArea = new Rect(MarginXPixels, MarginYPixels, Screen.Width - 2 * MarginXPixels, Screen.Height - 2 * MarginYPixels);
        using var area = GuiPixels.Area(drawArea);
        if (Button(isOpen ? "Close Performance Test" : "Open Performance Test"))
        {
            isOpen = !isOpen;
            SetUIEventActive(!isOpen);
        }
        if (!isOpen || menus.Count == 0) return;

        // Clamp needs an upper bound of at least 1, which the return above ensures. A window 1280
        // pixels wide leaves 880, so across is 4, and six menus then give a height of two rows, or
        // 60 pixels.
        var across = Math.Clamp((int)(drawArea.Width / ButtonWidthPixels), 1, menus.Count);
        var height = MathF.Ceiling((float)menus.Count / across) * ButtonHeightPixels;
        currentMenuIndex = DebugGui.Grid(currentMenuIndex, menus, menus.Count, GuiPixels.Length(across * ButtonWidthPixels), GuiPixels.Length(height));
        // The index is -1 until a menu is chosen, and may lie past the end after RemoveMenu.
        if (currentMenuIndex >= 0 && currentMenuIndex < menus.Count) menuDrawer[menus[currentMenuIndex]]();
    }

    void DrawInstancingMenuPanel()
    {
        DebugGui.Tint = UiLook.Foe;
        DebugGui.Box("------------------ 开启/关闭 ------------------");
        if (Button(active ? "关闭" : "开启")) SwitchActive();
        DebugGui.Box("------------------ 绘制方式 ------------------");
        DebugGui.Box(useGameObject ? $"当前绘制方式:{nameof(SceneObject)}" : $"当前绘制方式:{InstancingMenu}");
        if (Button("切换绘制方式")) SwitchWayOfDrawing();
        // The tint is shared, so without this it would also colour what is drawn later.
        DebugGui.Tint = Color.White;
    }

    void SwitchActive()
    {
        active = !active;
        // An InstancingTestCamera notices the change in its next frame and adds or removes its
        // camera at the renderer.
        foreach (var camera in InstancingCamera.allInstancingCameras) camera.Enabled = active;
        if (list is [var root, ..]) root.Active = active;
    }

    void SwitchWayOfDrawing()
    {
        useGameObject = !useGameObject;
        if (list is [var old, ..]) old.Destroy();
        list.Clear();
        // The new root takes over the current state, so a switch made while drawing is off does
        // not bring the copies into view.
        if (useGameObject) list.Add(new SceneObject("Copies") { Active = active });
        foreach (var renderer in RuntimeTemplateSetRenderer.allRenderers)
        {
            // The list has a root only in scene object mode, and the test of useGameObject comes
            // first to guard list[0].
            if (useGameObject && renderer.DataSet is { } set) PlaceCopies(set, list[0]);
            renderer.Enabled = !useGameObject;
        }
    }

    static void PlaceCopies(TemplateInstanceSet set, SceneObject root)
    {
        foreach (var record in set.instancesSet)
        {
            if (record.prefab == null) continue;
            foreach (var matrix in record.matrixs)
            {
                // A transform takes its parts separately, so the instance's matrix is split before
                // the copy is placed under the root.
                Matrix4x4.Decompose(matrix, out var scale, out var rotation, out var position);
                record.prefab.Instantiate(root).Transform.SetLocal(position, rotation, scale);
            }
        }
    }

    static bool Button(string text) => DebugGui.Button(text, GuiPixels.Length(ButtonWidthPixels), GuiPixels.Length(ButtonHeightPixels));
}
