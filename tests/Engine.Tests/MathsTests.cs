/*
 * Passes whatever the engine does, and so shows only that tests run.
 */
namespace Tavrin.Engine.Tests;

public class FirstTests
{
    [Fact]
    public void Runs() => Assert.True(true);
}
