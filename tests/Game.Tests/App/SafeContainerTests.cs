/*
 * Checks that SafeDictionary and SafeList can be filled from parallel loops without losing
 * entries, and that an exception inside a call leaves no lock held.
 */
using Tavrin.App;

namespace Tavrin.Game.Tests.App;

public sealed class SafeContainerTests
{
    [Fact]
    public void Threads_share_them()
    {
        var dictionary = new SafeDictionary<int, int>();
        var list = new SafeList<int>();
        Parallel.For(0, 2, thread =>
        {
            for (var i = 0; i < 1000; i++)
            {
                dictionary.Add(thread * 1000 + i, i);
                list.Add(i);
            }
        });
        Assert.Equal((2000, 2000), (dictionary.Count, list.Count));
    }

    [Fact]
    public async Task A_failure_leaves_the_lock_free()
    {
        var dictionary = new SafeDictionary<string, int> { { "a", 1 } };
        Assert.Throws<ArgumentException>(() => dictionary.Add("a", 2));
        // Read through the thread pool, since many locks readmit the thread that holds them.
        Assert.Equal(1, await Task.Run(() => dictionary["a"]).WaitAsync(TimeSpan.FromSeconds(10)));
    }
}
