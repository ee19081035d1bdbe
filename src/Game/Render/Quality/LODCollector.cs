/*
 * Finds the LodGroups once, when battle loading ends or at the first use before that, and files
 * them under the LODMeshName that equals their object's name. Settings in applyArgs are chosen by
 * state or by index, and both ways end in ApplyLodArgs, which rebuilds the levels of the matching
 * groups from their children.
 */
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>Gathers a map's groups of detail by their names, for whoever tunes when they change.</summary>
public sealed class LODCollector : Component
{
    readonly Dictionary<LODMeshName, List<LodGroup>> mLODGroupDict = [];
    bool isInit;

    public List<ModifyLodArgs> applyArgs = [];
    /// <summary>Which of <see cref="applyArgs"/> <see cref="SetArgs"/> applies.</summary>
    public int setIndex;
    public string prefix = "";
    public LodState lodState;
    /// <summary>The heights that <see cref="SetSettingLodArgs"/> gives out.</summary>
    public List<float> setArgs = [];

    public IReadOnlyList<LodGroup> LODGroups { get; private set; } = [];

    public void onClientBattleLoadOver() => InitLODGroupDict();

    public void InitLODGroupDict()
    {
        // One scan per component: groups that appear later are not picked up.
        if (isInit) return;
        isInit = true;
        LODGroups = Scenes.FindComponents<LodGroup>();
        var byName = LODGroups.ToLookup(static group => group.SceneObject.Name);
        // Names without a matching object get an empty list, so the prefix search in
        // SetSettingLodArgs still sees them.
        foreach (var name in Enum.GetValues<LODMeshName>()) mLODGroupDict[name] = [.. byName[name.ToString()]];
    }

    public void ApplyLodArgs(ModifyLodArgs? modifyLodArgs)
    {
        if (modifyLodArgs == null) return;
        InitLODGroupDict();
        foreach (var entry in modifyLodArgs.LodArgs)
            foreach (var group in mLODGroupDict.GetValueOrDefault(entry.LodMeshName, []).TakeWhile(static group => group.IsAlive()))
                group.Levels = [.. group.Transform.Children.Select((child, i) => LevelOf(child, entry.Args, i))];
    }

    /// <summary>
    /// A state without settings gives null, which ApplyLodArgs ignores.
    /// </summary>
    public void SetLodArgs(LodState state) => ApplyLodArgs(applyArgs.Find(args => args.lodState == state));

    public void SetArgs()
    {
        if (setIndex >= 0 && setIndex < applyArgs.Count) ApplyLodArgs(applyArgs[setIndex]);
        else EngineLog.Error($"索引输入错误：{setIndex}");
    }

    /// <summary>Stores <see cref="setArgs"/> for a state and every name that contains the prefix, and applies it.</summary>
    public void SetSettingLodArgs(string prefix, LodState state)
    {
        InitLODGroupDict();
        if (!applyArgs.Exists(args => args.lodState == state)) applyArgs.Add(new ModifyLodArgs { lodState = state });
        // Holds at least one entry, because a missing state was added just before; the last index
        // below relies on that.
        var ofState = applyArgs.FindAll(args => args.lodState == state);
        foreach (var args in ofState)
        {
            foreach (var name in mLODGroupDict.Keys.Where(name => name.ToString().Contains(prefix, StringComparison.Ordinal)))
            {
                var entry = args.LodArgs.Find(other => other.LodMeshName == name);
                if (entry == null) args.LodArgs.Add(entry = new LodArgs { LodMeshName = name });
                // Each entry gets its own copy, so later edits to setArgs do not reach stored
                // settings.
                entry.Args = [.. setArgs];
            }
        }
        ApplyLodArgs(ofState[^1]);
    }

    protected override void OnCreated() => EventCenter.register(Events.ON_BATTLE_LOADING_OVER, onClientBattleLoadOver);

    protected override void OnDestroyed()
    {
        mLODGroupDict.Clear();
        EventCenter.unRegister(Events.ON_BATTLE_LOADING_OVER, onClientBattleLoadOver);
    }

    /// <summary>
    /// Child i takes height i. With heights 0.5 and 0.2 and three children, the third gets height 0
    /// and no renderers; surplus heights go unused.
    /// </summary>
    static LodLevel LevelOf(Transform child, List<float> heights, int index) =>
        index < heights.Count ? new LodLevel(heights[index], child.SceneObject.GetAllInChildren<Renderer>()) : new LodLevel(0, []);
}
