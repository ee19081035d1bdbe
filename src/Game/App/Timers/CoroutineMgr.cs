using System.Collections;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Hosts routines for code that is no component, on named cores, so that a group can be stopped by name.</summary>
public sealed class CoroutineMgr : MonoSingleton<CoroutineMgr>
{
    public const string DEFAULT_COROUTINEHELPER = "MainCoroutine";

    readonly Dictionary<string, CoroutineCore> _cores = [];
    SceneObject? _coroutineHelperObj;

    /// <summary>Makes the parent of the cores. It has run when somebody gets the manager.</summary>
    public void Init()
    {
        if (_coroutineHelperObj.IsAlive()) return;
        SceneObject.KeepAcrossScenes();
        _coroutineHelperObj = new SceneObject("CoroutinePoolTrs");
        _coroutineHelperObj.KeepAcrossScenes();
    }

    protected override void OnCreated() => Init();

    public Routine StartCoroutine(IEnumerator routine) => StartCoroutine(DEFAULT_COROUTINEHELPER, routine);

    /// <summary>Runs a routine on a core, which is made at its first use.</summary>
    public Routine StartCoroutine(string coreName, IEnumerator routine)
    {
        if (!_cores.TryGetValue(coreName, out var core))
            _cores[coreName] = core = new SceneObject(coreName, _coroutineHelperObj).Add<CoroutineCore>();
        return core.StartRoutine(routine);
    }

    public void StopCoroutine(Routine routine) => StopCoroutine(DEFAULT_COROUTINEHELPER, routine);

    public void StopCoroutine(IEnumerator routine) => StopCoroutine(DEFAULT_COROUTINEHELPER, routine);

    public void StopCoroutine(string coreName, Routine routine)
    {
        if (_cores.TryGetValue(coreName, out var core)) core.StopRoutine(routine);
        else EngineLog.Warning("you stopCoroutine with error coreName:" + coreName);
    }

    public void StopCoroutine(string coreName, IEnumerator routine)
    {
        if (_cores.TryGetValue(coreName, out var core)) core.StopRoutine(routine);
        else EngineLog.Error("you stopCoroutine with error coreName:" + coreName);
    }

    public void StopALLCoroutines(string coreName)
    {
        if (_cores.TryGetValue(coreName, out var core)) core.StopAllRoutines();
        else EngineLog.Error("Not have this coreName:" + coreName);
    }

    public void StopAllCoroutines()
    {
        foreach (var core in _cores.Values) core.StopAllRoutines();
    }

    /// <summary>Ends a core with its routines. A later start on its name makes a new one.</summary>
    public void DestroyCoroutineCore(string coreName)
    {
        if (_cores.Remove(coreName, out var core)) core.SceneObject.DestroyNow();
    }
}
