using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>How much ammunition a bot gets. The table counts it in hundredths of a stack, and calls them bullets.</summary>
public static class BotLoadout
{
    const int BulletsPerStack = 100;
    const int UsualLeast = 100, UsualMost = 200;

    /// <param name="bounds">The least, and one more than the most. Either may be missing.</param>
    public static int DrawBullets(int[] bounds) => Randoms.Range(bounds is [var least, ..] ? least : UsualLeast, bounds is [_, var most, ..] ? most : UsualMost);

    /// <summary>Whole stacks as 1, then the share that is left over.</summary>
    public static IEnumerable<float> AmmoStacks(int bullets)
    {
        for (; bullets > 0; bullets -= BulletsPerStack) yield return Math.Min(bullets, BulletsPerStack) / (float)BulletsPerStack;
    }

    public static int StackCount(float fraction, int wholeStack) => Math.Max(1, (int)(fraction * wholeStack));
}
