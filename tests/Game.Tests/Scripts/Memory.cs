using Tavrin.Scripting;

namespace Tavrin.Game.Tests.Scripts;

static class Memory
{
    /// <summary>Whether nobody holds an object any more. Make and destroy it in a method that is not inlined, so that the stack doesn't either.</summary>
    public static bool IsGone(ScriptState lua, WeakReference target)
    {
        // Scripts and program let go of each other's objects by turns.
        for (var i = 0; i < 10 && target.IsAlive; i++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
            GameWorld.RunFrames(3);
            lua.Run("collectgarbage()");
        }
        return !target.IsAlive;
    }
}
