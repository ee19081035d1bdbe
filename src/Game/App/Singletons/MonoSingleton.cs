using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>A component of which the process has one: found in the loaded scenes, or made at its first use.</summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>, new()
{
    static T? mInstance;

    static MonoSingleton() => Statics.OnReset(() => mInstance = null);

    public static T instance
    {
        get
        {
            if (mInstance.IsAlive()) return mInstance;
            mInstance = Scenes.FindComponent<T>();
            if (mInstance != null) return mInstance;

            // Kept before the component is added, so that what it makes in OnCreated sees its final place.
            var holder = new SceneObject(typeof(T).FullName!);
            holder.KeepAcrossScenes();
            return mInstance = holder.Add<T>();
        }
    }
}
