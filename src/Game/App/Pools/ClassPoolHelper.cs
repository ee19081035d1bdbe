namespace Tavrin.App;

/// <summary>Takes back plain objects that <see cref="PoolHelper.GetClassInsByCreateFunc"/> gave.</summary>
public static class ClassPoolHelper
{
    /// <summary>Keeps an object for the next who asks. Where nobody has asked under this tag yet, it is dropped.</summary>
    public static void RecyleClassInsToPool<T>(string tag, T? ins) where T : class => Pool.Recover(PoolHelper.sign + tag, ins);
}
