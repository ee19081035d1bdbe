using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Marks what exists only until the battle begins, such as the warm-up deck.</summary>
public sealed class ScenesBronObj : Component
{
    static readonly List<SceneObject> sceneBornObjs = [];

    static ScenesBronObj() => Statics.OnReset(sceneBornObjs.Clear);

    public static void RegisterSceneBornObj(SceneObject obj) => sceneBornObjs.Add(obj);

    /// <summary>Destroys them all.</summary>
    public static void HideSceneBorn()
    {
        for (var i = sceneBornObjs.Count - 1; i >= 0; i--)
            if (sceneBornObjs[i].IsAlive()) sceneBornObjs[i].Destroy();
        sceneBornObjs.Clear();
    }

    protected override void OnCreated() => RegisterSceneBornObj(SceneObject);

    protected override void OnDestroyed() => sceneBornObjs.Clear();
}
