/*
 * Feeds the copies listed in a TemplateInstanceSet to the cameras' InstanceManagers, which do the
 * drawing. RebuildPrototypes makes one InstancePrototype for each different prefab;
 * EnablePrefabManager hands these to a manager with their matrices, and DisablePrefabManager takes
 * them out again. The managers lie in the static prefabManagers, which all renderers share, and
 * onAddCamera tells enabled renderers of cameras that come later. Options are copied into the
 * prototypes, which the managers read at each draw.
 */
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>Shows a set of templates, without scene objects, to every camera that was given to <see cref="AddRenderCamera"/>.</summary>
public sealed partial class RuntimeTemplateSetRenderer : Component
{
    /// <summary>In the order of their creation.</summary>
    public static readonly List<RuntimeTemplateSetRenderer> allRenderers = [];

    // For templates to set. Code uses the properties, which act on a change.
    public TemplateInstanceSet? _DataSet;
    public bool forceRenderingOff;
    public bool useOriginalShaderForShadow = true;
    public float minDistance;
    /// <summary>
    /// Replaces the prototype's own default, which has no upper limit.
    /// </summary>
    public float maxDistance = 100;
    public bool cullShadows = true;
    public bool isOcclusionCulling;
    public bool isFrustumCulling = true;

    readonly Dictionary<SceneObject, InstancePrototype> prototypes = [];
    TemplateInstanceSet? dataSet;

    static RuntimeTemplateSetRenderer() => Statics.OnReset(() =>
    {
        allRenderers.Clear();
        prefabManagers.Clear();
        onAddCamera = onRemoveCamera = null;
    });

    public TemplateInstanceSet? DataSet
    {
        get => dataSet;
        set
        {
            // Giving the same set again does nothing; after a change to its list,
            // RebuildPrototypes has to be called.
            if (dataSet == value) return;
            dataSet = value;
            RebuildPrototypes();
        }
    }

    public bool ForceRenderingOff
    {
        get => forceRenderingOff;
        set
        {
            if (forceRenderingOff == value) return;
            forceRenderingOff = value;
            // OnEnabled looks at the field itself, so a value set before then still counts.
            if (!IsRunning) return;
            if (value) DisableAllPrefabManager();
            else EnableAllPrefabManager();
        }
    }

    public bool UseOriginalShaderForShadow { get => useOriginalShaderForShadow; set => SetOption(ref useOriginalShaderForShadow, value); }
    public float MinDistance { get => minDistance; set => SetOption(ref minDistance, value); }
    public float MaxDistance { get => maxDistance; set => SetOption(ref maxDistance, value); }
    public bool CullShadows { get => cullShadows; set => SetOption(ref cullShadows, value); }
    public bool IsOcclusionCulling { get => isOcclusionCulling; set => SetOption(ref isOcclusionCulling, value); }
    public bool IsFrustumCulling { get => isFrustumCulling; set => SetOption(ref isFrustumCulling, value); }

    public void RebuildPrototypes()
    {
        // Has to come before the prototypes are cleared: managers know copies by their prototype,
        // and those of forgotten ones could no longer be taken out and would go on being drawn.
        DisableAllPrefabManager();
        prototypes.Clear();
        foreach (var record in dataSet?.instancesSet ?? [])
        {
            if (record.prefab is { } prefab && !prototypes.ContainsKey(prefab)) prototypes.Add(prefab, GeneratePrototype(prefab));
        }
        if (IsRunning && !forceRenderingOff) EnableAllPrefabManager();
    }

    public void RefreshPrototypes()
    {
        foreach (var prototype in prototypes.Values) ResetPrototype(prototype);
    }

    /// <summary>Gives a prototype this renderer's options.</summary>
    public void ResetPrototype(InstancePrototype? prototype)
    {
        if (prototype == null) return;
        // The managers hold this same object, so new values count from the next draw without
        // handing it over again.
        prototype.UseOriginalShaderForShadow = useOriginalShaderForShadow;
        prototype.MinDistance = minDistance;
        prototype.MaxDistance = maxDistance;
        prototype.CullShadows = cullShadows;
        prototype.IsOcclusionCulling = isOcclusionCulling;
        prototype.IsFrustumCulling = isFrustumCulling;
    }

    public InstancePrototype GeneratePrototype(SceneObject prefab)
    {
        var prototype = new InstancePrototype(prefab);
        ResetPrototype(prototype);
        return prototype;
    }

    /// <summary>Of two entries with one template, the later counts.</summary>
    public void EnablePrefabManager(InstanceManager? mgr)
    {
        if (!mgr.IsAlive() || dataSet == null) return;
        foreach (var record in dataSet.instancesSet)
        {
            // Entries added to the set since the last RebuildPrototypes have no prototype yet and
            // are passed over.
            if (record.prefab == null || !prototypes.TryGetValue(record.prefab, out var prototype)) continue;
            // The manager reads this very array, so matrices changed within it show at the next
            // draw, while a new array in the record needs another call.
            mgr.SetInstances(prototype, record.matrixs);
            mgr.SetInstanceCount(prototype, record.matrixs.Length);
        }
    }

    public void DisablePrefabManager(InstanceManager? mgr)
    {
        if (!mgr.IsAlive()) return;
        // Goes by this renderer's own prototypes, so what others have given to the manager stays.
        foreach (var prototype in prototypes.Values) mgr.RemovePrototype(prototype);
    }

    public void EnableAllPrefabManager()
    {
        foreach (var manager in prefabManagers.Values) EnablePrefabManager(manager);
    }

    public void DisableAllPrefabManager()
    {
        foreach (var manager in prefabManagers.Values) DisablePrefabManager(manager);
    }

    public void OnAddCamera(Camera? cam)
    {
        if (!forceRenderingOff) EnablePrefabManager(GetPrefabManager(cam));
    }

    public void OnRemoveCamera(Camera? cam) => DisablePrefabManager(GetPrefabManager(cam));

    protected override void OnCreated()
    {
        // Set past the property, since the rebuild below is wanted in any case. It also brings the
        // options that a template wrote into the public fields to the prototypes.
        dataSet = _DataSet;
        RebuildPrototypes();
        allRenderers.Add(this);
    }

    protected override void OnEnabled()
    {
        if (!forceRenderingOff) EnableAllPrefabManager();
        // Subscribed even while rendering is forced off, since that may end later; OnAddCamera
        // checks the flag for itself.
        onAddCamera += OnAddCamera;
        onRemoveCamera += OnRemoveCamera;
    }

    protected override void OnDisabled()
    {
        DisableAllPrefabManager();
        onAddCamera -= OnAddCamera;
        onRemoveCamera -= OnRemoveCamera;
    }

    protected override void OnDestroyed() => allRenderers.Remove(this);

    void SetOption<T>(ref T option, T value) where T : IEquatable<T>
    {
        if (option.Equals(value)) return;
        option = value;
        // When MaxDistance goes from 100 to 60, each prototype gets 60, and a copy 80 metres away
        // is left out from the next draw on.
        RefreshPrototypes();
    }
}
