/*
 * Keeps whether the program has focus, is paused or has quit, and tells components of each change.
 * The setters and Quit store the new state first, then Notify calls those components whose type
 * has the callback.
 */
namespace Tavrin.Engine;

/// <summary>Passes what happens to the whole program to the components that listen.</summary>
public static class Application
{
    static bool hasQuit;

    static Application() => Statics.OnReset(() =>
    {
        IsFocused = true;
        IsPaused = false;
        hasQuit = false;
    });

    public static bool IsFocused { get; private set; } = true;
    public static bool IsPaused { get; private set; }

    public static void SetFocus(bool focused)
    {
        // Only a change is told, so setting the same value again is silent.
        if (IsFocused == focused) return;
        IsFocused = focused;
        Notify(ECallbacks.ApplicationFocus, c => c.OnApplicationFocus(focused));
    }

    public static void SetPaused(bool paused)
    {
        if (IsPaused == paused) return;
        IsPaused = paused;
        Notify(ECallbacks.ApplicationPause, c => c.OnApplicationPause(paused));
    }

    /// <summary>The last notice, once.</summary>
    internal static void Quit()
    {
        if (hasQuit) return;
        // Set before the notice, so that a callback which quits again returns at once.
        hasQuit = true;
        Notify(ECallbacks.ApplicationQuit, static c => c.OnApplicationQuit());
    }

    static void Notify(ECallbacks callback, Action<Component> call)
    {
        // Asked right before the call, since an earlier callback may have destroyed this
        // component.
        foreach (var component in Scenes.FindComponents<Component>())
            if ((component.Type.Callbacks & callback) != 0 && component.IsAlive()) Guard.Run(() => call(component), component);
    }
}
