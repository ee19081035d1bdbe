namespace Tavrin.Engine;

/// <summary>Moves every running animator once a frame.</summary>
static class Animators
{
    static readonly List<Animator> running = [];

    static Animators() => Statics.OnReset(running.Clear);

    public static void Add(Animator animator) => running.Add(animator);

    public static void Remove(Animator animator) => running.Remove(animator);

    public static void Update()
    {
        for (var i = 0; i < running.Count; i++)
        {
            try
            {
                running[i].Update(Time.Delta);
            }
            catch (Exception error)
            {
                EngineLog.Error(error, running[i]);
            }
        }
    }
}
