using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>A length that has its own wish and gives way to walls, each at a pace of its own. Metres a second.</summary>
public sealed class YieldingLength(float shrinkSpeed, float growSpeed, float growDelay = 0)
{
    float wish, missing, wait;

    public float Metres => MathF.Max(0, wish - missing);

    /// <summary>The length without walls, on its way to a new wish. Ask how much room there is for it, then call <see cref="Fit"/>.</summary>
    public float Wish(float metres, float speed, float seconds)
    {
        var former = wish;
        wish = Maths.MoveTowards(wish, metres, speed * seconds);
        // A shorter wish first uses up what walls have taken.
        missing = MathF.Max(0, missing - MathF.Max(0, former - wish));
        return wish;
    }

    public void Fit(float room, float seconds)
    {
        var lacking = wish - room;
        // Also while a wall stays where it is: the delay counts from the last moment that it was in the way.
        if (lacking >= missing)
        {
            missing = MathF.Min(lacking, missing + shrinkSpeed * seconds);
            wait = growDelay;
        }
        else if ((wait -= seconds) <= 0)
        {
            missing = MathF.Max(lacking, missing - growSpeed * seconds);
        }
    }
}
