using System.Reflection;
using Xunit.v3;

[assembly: FreshWorld]
[assembly: AssemblyFixture(typeof(FirstWorld))]
[assembly: Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Tavrin.Tests;

/// <summary>Gives each test a world of its own. It begins right after the test before, since test classes may fill it in their constructors.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class FreshWorldAttribute : BeforeAfterTestAttribute
{
    public override void After(MethodInfo methodUnderTest, IXunitTest test)
    {
        ScreenNotes.EndTest(test.TestDisplayName);
        GameWorld.Renew();
    }
}

public sealed class FirstWorld : IDisposable
{
    public FirstWorld() => GameWorld.Begin();

    public void Dispose() => GameWorld.End();
}
