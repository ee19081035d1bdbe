using System.Runtime.CompilerServices;

namespace Tavrin.Battle.Tests;

public sealed class LeftoverTests
{
    /// <summary>Whoever remembered it would keep its whole world, of some forty megabytes, for as long as the tests run.</summary>
    [Fact]
    public void Once_the_next_has_begun_nothing_remembers_a_battle()
    {
        var player = Play();
        GameWorld.Restart();
        Play();
        GC.Collect();
        Assert.False(player.IsAlive);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference Play() => new(TestBattle.Survival().Begin().Player);
}
