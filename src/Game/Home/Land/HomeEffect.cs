using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Home;

/// <summary>An effect from the pool and the sound that lasts as long. One that is removed while it loads is never seen.</summary>
/// <param name="offset">Its place below its parent.</param>
sealed class HomeEffect(string path, Vector3 offset)
{
    SceneObject? shown;
    int? playId;
    /// <summary>Counts the removals. What arrives for an earlier request goes back to the pool.</summary>
    int request;

    /// <summary>It is shown, or on its way.</summary>
    public bool IsWanted { get; private set; }

    /// <param name="playSound">Called when it appears. It gives the play id of a sound that is to end with it.</param>
    public void Show(Transform parent, Func<int?>? playSound = null)
    {
        if (IsWanted) return;
        IsWanted = true;
        var ownRequest = request;
        PoolHelper.LoadPrefabFromPoolAsync(path, effect =>
        {
            if (effect == null || ownRequest != request || !parent.IsAlive())
            {
                PoolHelper.RecylePrefabToPool(path, effect);
                return;
            }
            shown = effect;
            effect.Transform.SetParent(parent);
            effect.Transform.SetLocal(offset, Quaternion.Identity, Vector3.One);
            effect.Active = true;
            playId = playSound?.Invoke();
        });
    }

    public void Remove()
    {
        if (!IsWanted) return;
        IsWanted = false;
        request++;
        PoolHelper.RecylePrefabToPool(path, shown);
        shown = null;
        if (playId is { } id) AudioMgr.instance?.StopAudio(id);
        playId = null;
    }
}
