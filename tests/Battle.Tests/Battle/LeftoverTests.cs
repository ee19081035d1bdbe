using System.Runtime.CompilerServices;
using Tavrin.Content;

namespace Tavrin.Battle.Tests;

public sealed class LeftoverTests
{
    const int Megabyte = 1 << 20;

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

    [Fact]
    public void A_client_that_plays_on_and_on_holds_no_more_after_each_battle()
    {
        // What the first ones load stays for the others.
        PlayAndLeave();
        PlayAndLeave();
        var held = PlayAndLeave();
        for (var i = 0; i < 3; i++) PlayAndLeave();
        Assert.InRange(PlayAndLeave(), 0, held + Megabyte);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference Play() => new(TestBattle.Survival().Begin().Player);

    /// <summary>Gives the bytes that are held in the lobby.</summary>
    static long PlayAndLeave()
    {
        var battle = TestBattle.Survival(bots: 4).Begin();
        battle.Give(battle.Player, 10101001);
        battle.Run(seconds: 2);
        battle.Leave();
        GameWorld.Run(seconds: 4);
        // Scripts and game hold each other's objects, so one round does not free them all.
        for (var i = 0; i < 3; i++)
        {
            LuaManager.instance!.lua!.Run("collectgarbage()");
            GameWorld.RunFrames(2);
            GC.Collect();
        }
        return GC.GetTotalMemory(forceFullCollection: true);
    }
}
