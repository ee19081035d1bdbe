namespace Tavrin.Engine;

/// <summary>Runs everything that animates, once a frame.</summary>
static class Animators
{
    static readonly List<IAnimated> running = [];
    static int next;

    static Animators() => Statics.OnReset(running.Clear);

    public static void Add(IAnimated animated) => running.Add(animated);

    public static void Remove(IAnimated animated)
    {
        var index = running.IndexOf(animated);
        if (index < 0) return;
        running.RemoveAt(index);
        // Somebody who leaves during the round makes nobody miss his turn.
        if (index < next) next--;
    }

    public static void Update()
    {
        AimIk.TakeBackAll();
        for (next = 0; next < running.Count;)
        {
            var animated = running[next++];
            try
            {
                animated.Animate();
            }
            catch (Exception error)
            {
                EngineLog.Error(error, animated);
            }
        }
        next = 0;
    }
}
